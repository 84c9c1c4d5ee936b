/*
 * Plays a stage of two rooms to the end of the first and looks at what arrives in the second. The
 * change is set off by fulfilling the first mission and calling checkSubject(); passing time then
 * carries it out step by step, so the tests let enough of it pass before they look. An hp of 17
 * marks a hero, to tell the same unit from a fresh one of its kind.
 */
#include "Classes/InGame/Block/Hero/56.MrGreen/HeroMrGreen.h"
#include "Classes/InGame/Rules/StageLogic.h"
#include "engine/system/Settings.h"
#include "engine/view/Clip.h"
#include "tests/InGame/StagePlay.h"

using namespace RV;
using namespace testing;

namespace {

/// Two heroes and a bomb of theirs; behind the door wait a brick, an apple of theirs and places for three.
std::string twoRooms(int firstHero = 1) {
    // The outer key of a map is the column, the inner one the row. The same firstHero stands in
    // column 0 of both rooms, so the second has a place for the one who comes over.
    return format(R"({"turn": 9, "team": {"count": 2}, "rooms": [
    {"info": {"width": 4, "height": 1, "gravity": 6, "slide": 2},
     "missionList": [{"type": 1, "typeid": 1, "value": 1}], "map": {
        "0": {"0": {"type": 2, "id": %d, "team": 1, "controlType": 1}},
        "1": {"0": {"type": 2, "id": 2, "team": 1, "controlType": 1}},
        "2": {"0": {"type": 3, "id": 21, "team": 1}}, "3": {"0": {"type": 3, "id": 21, "team": 2}}}},
    {"info": {"width": 5, "height": 1, "gravity": 6, "popupId": 7}, "missionType": 2, "map": {
        "0": {"0": {"type": 2, "id": %d, "team": 1}}, "1": {"0": {"type": 2, "id": 2, "team": 1}},
        "2": {"0": {"type": 2, "id": 3, "team": 1}}, "3": {"0": {"type": 3, "id": 14, "team": 2}},
        "4": {"0": {"type": 3, "id": 3, "team": 1}}}}]})",
                  firstHero, firstHero);
}

TEST(RoomChange, TheHeroesGoOn) {
    StagePlay play(twoRooms());
    Room &first = *stage().rooms()[0], &second = *stage().rooms()[1];
    const auto at = [&second](int x) { return second.board.getCell(x, 0)->block; };
    BlockBase &hero = *first.board.getCell(0, 0)->block, &victim = *first.board.getCell(1, 0)->block;
    // The units of the second room join their side only when it is entered, so the brick is not
    // yet among those of side 2.
    BlockBase* const waiting = at(3);
    EXPECT_THAT(teams().getTeamInfo(2)->units, Not(Contains(waiting)));

    victim.explode(nullptr, nullptr, victim.maxHp, kPlainHit);
    first.board.maskOn();
    hero.hp = 17;
    // One count fulfils the mission, whose value is 1.
    first.mission.subjects[0]->countOne();
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(first.board.logic->checkSubject());

    // Early in the change the second room is already the current one, but still closed to play and
    // without its story.
    play.pass(3);
    EXPECT_EQ(stage().getCurrentRoom(), &second) << "it was asked twice, but only one room lies behind";
    EXPECT_THAT(teams().getTeamInfo(2)->units, ElementsAre(waiting));
    EXPECT_EQ(second.board.play(), Board::Play::Closed);
    EXPECT_EQ(play.seen(), "");

    play.pass(5);
    EXPECT_EQ(play.seen(), "story7 ");
    EXPECT_EQ(at(0), &hero);
    EXPECT_EQ(hero.hp, 17);
    EXPECT_TRUE(at(1) && at(1)->isColorBlock()) << "in place of the dead";
    ASSERT_TRUE(at(2) && at(2)->isHero()) << "one who was not there before";
    EXPECT_THAT(teams().getPlayerTeamUnits(), UnorderedElementsAre(&hero, at(2), at(4)))
        << "the bomb stays behind, and the apple is theirs from now on";
    // Two, for the hero who came over and the newcomer; the dead one no longer counts.
    EXPECT_EQ(second.mission.subjects[0]->target, 2);
    EXPECT_EQ(play.boards->position.x, -Director::main().visibleArea().size.width);
    for (const Node* node : play.boards->children()) {
        EXPECT_FALSE(dynamic_cast<const StencilNode*>(node) && node->visible) << "scenery over the new room";
    }

    // The new room is played, and those who died before it don't count.
    EXPECT_EQ(second.board.play(), Board::Play::Pick);
    EXPECT_EQ(hero.attackTimes, 1);
    EXPECT_FALSE(second.board.logic->checkDefeat());
    // Taken off the list without dying, which is no defeat, and put back for the last check, where
    // one real death is.
    hero.team->removeUnit(&hero);
    EXPECT_FALSE(second.board.logic->checkDefeat()) << "in a cube, not dead";
    hero.team->units.push_back(&hero);
    at(2)->explode(nullptr, nullptr, at(2)->maxHp, kPlainHit);
    EXPECT_TRUE(second.board.logic->checkDefeat());
}

/// The first tutorial goes on with the same heroes, the later ones bring their own.
TEST(RoomChange, LaterTutorialsBringFreshHeroes) {
    for (const int step : {1, 2}) {
        // Written before the stage is built, and removed after the loop so that the step doesn't
        // reach later tests.
        engine::Settings::main().set("TUTORIALSTEP", step);
        StagePlay play(twoRooms(), 1, 60, StageMode::Tutorial);
        const Room &first = *stage().rooms()[0], &second = *stage().rooms()[1];
        BlockBase& hero = *first.board.getCell(0, 0)->block;
        hero.hp = 17;
        first.mission.subjects[0]->countOne();
        EXPECT_TRUE(first.board.logic->checkSubject());
        play.pass(8);
        const BlockBase* entered = second.board.getCell(0, 0)->block;
        EXPECT_EQ(entered == &hero, step == 1);
        EXPECT_EQ(entered->hp == 17, step == 1);
        EXPECT_TRUE(entered->isUser());
        // Nobody died this time, so all three heroes count.
        EXPECT_EQ(second.mission.subjects[0]->target, 3);
        second.board.logic->teamAttackReady();
        EXPECT_EQ(entered->attackTimes, 1);
    }
    engine::Settings::main().remove("TUTORIALSTEP");
}

TEST(RoomChange, NobodyStaysBehindInAGreenCube) {
    StagePlay play(twoRooms(56));
    // The cast is unchecked and holds only because twoRooms(56) puts this hero in column 0.
    auto& green = static_cast<HeroMrGreen&>(*currentBoard()->getCell(0, 0)->block);
    auto& ally = static_cast<BlockChar&>(*currentBoard()->getCell(1, 0)->block);
    ally.hp = 17;
    ally.spGauge = 30;
    // The ally is still in the cube when the mission is fulfilled. After the change they stand in
    // column 1 again, healed by the share of 0.1 that is passed here.
    green.box(ally, 0.1f);
    stage().rooms()[0]->mission.subjects[0]->countOne();
    EXPECT_TRUE(currentBoard()->logic->checkSubject());
    play.pass(12);
    EXPECT_EQ(currentBoard()->getCell(0, 0)->block, &green);
    ASSERT_EQ(currentBoard()->getCell(1, 0)->block, &ally);
    EXPECT_EQ(ally.hp, 17 + ally.hpShare(0.1f));
    EXPECT_GE(ally.spGauge, 30);
    EXPECT_EQ(ally.attackTimes, 1);
}

}  // namespace
