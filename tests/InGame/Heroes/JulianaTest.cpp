/*
 * Covers the helpers of hero 27: how attacks call them, how they blow up, and how they are left
 * behind when she changes rooms. They are kept in the list minis with the newest last, and several
 * tests fill that list by hand instead of playing the attacks. Another test checks the skill
 * points she takes at the start of a turn. The room test needs a whole stage, because a single
 * board has nowhere to go.
 */
#include "Classes/InGame/Block/Hero/27.Juliana/HeroJuliana.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"
#include "tests/InGame/StagePlay.h"

using namespace RV;

namespace {

struct Juliana : testing::Test {
    BattleTest battle{". . . . .\n. . . . .\n. . . . .\n. . . . .\nH . . . E", withHero(27)};
    HeroJuliana& juliana = hero<HeroJuliana>();

    Juliana() {
        juliana.skParam = {0.3f, 0.5f, 0.6f, 0.7f};
        juliana.psvParam[0] = {0.1f, 3};
    }
};

TEST_F(Juliana, CallsThreeHelpersAndDrawsForAFourth) {
    // The fourth attack still makes its draw but leaves three helpers, with number 1007 as the
    // newest.
    for (const size_t helpers : {1, 2, 3, 3}) {
        const int draws = battle.draws();
        use(SkillKind::Attack);
        battle.pass(0.2f);
        EXPECT_EQ(battle.draws(), draws + 1);
        battle.pass(1);
        ASSERT_EQ(juliana.minis.size(), helpers);
        const HeroJulianaMini& mini = *juliana.minis.back();
        EXPECT_EQ(mini.typeId, 1004 + static_cast<int>(helpers));
        // The first helper gets 0.5 of her skAtk, the second 0.6 and the third 0.7.
        EXPECT_EQ(mini.atk, scaled(juliana.skAtk, juliana.skParam[helpers]));
        battle.settle();
    }
    // Copied because her death may change her own list while the old helpers are still to be
    // checked.
    const auto minis = juliana.minis;
    juliana.explode(nullptr, nullptr, juliana.maxHp, kPlainHit);
    for (const auto& mini : minis) EXPECT_FALSE(mini->isLive());
}

TEST_F(Juliana, HerHelpersBlowUpNewestFirst) {
    Probe::Log log;
    for (const auto& [id, place] : {std::pair{1005, 1}, {1006, 9}}) {
        auto* mini = static_cast<HeroJulianaMini*>(
            spawnUnit(battle.cell(place),
                      {.type = BlockCategory::Gimmick, .id = id, .team = 1, .controlType = BlockController::AI}));
        // With the id as its strength, the damage in the log tells which helper dealt it.
        mini->atk = id;
        juliana.minis.push_back(mini);
    }
    // Each probe stands next to one source: place 0 by helper 1005, place 4 by helper 1006 and
    // place 21 by Juliana, whose own blast comes last.
    Probe::put(battle.cell(0), log, "first");
    Probe::put(battle.cell(4), log, "second");
    Probe::put(battle.cell(21), log, "near her");
    use(SkillKind::SuperSkill);
    battle.settle();
    EXPECT_EQ(log,
              (Probe::Log{format("second %d of 0", raised(1006, 0.3f)), format("first %d of 0", raised(1005, 0.3f)),
                          format("near her %d of 0", raised(juliana.skAtk, 0.3f))}));
    EXPECT_EQ(battle.at(1), nullptr);
}

TEST_F(Juliana, TakesAShareOfTheEnemiesSkillPointsInHerTurns) {
    auto& enemy = static_cast<BlockChar&>(*battle.at(24));
    // A tenth of 59 is 5.9, and the fraction is dropped: 5 points change hands and 54 remain.
    enemy.spGauge = 59;
    EXPECT_EQ(juliana.doPassivOnTeamReady(), 2);
    battle.pass(1);
    EXPECT_EQ(juliana.spGauge, 5);
    EXPECT_EQ(enemy.spGauge, 54);
    teams().currentTeamId = 2;
    EXPECT_EQ(juliana.doPassivOnTeamReady(), 0);
}

TEST(JulianaOnHerWay, LeavesHerHelpersBehind) {
    StagePlay play(R"({"turn": 9, "team": {"count": 2}, "rooms": [
        {"info": {"width": 3, "height": 1, "gravity": 6, "slide": 2},
         "missionList": [{"type": 1, "typeid": 1, "value": 1}], "map": {
            "0": {"0": {"type": 2, "id": 27, "team": 1, "controlType": 1}},
            "1": {"0": {"type": 3, "id": 1005, "team": 1}}, "2": {"0": {"type": 1, "id": 2}}}},
        {"info": {"width": 5, "height": 5, "gravity": 6}, "missionType": 2, "map": {
            "0": {"0": {"type": 2, "id": 27, "team": 1}}}}]})");
    // This reference and the lambda below stay with the first room, so its cells can still be read
    // after the move to the second.
    const Room& first = *stage().rooms()[0];
    const auto at = [&first](int x) { return first.board.getCell(x, 0)->block; };
    // A cast to a reference throws if another unit stands here, so a wrong map stops the test at
    // once.
    auto& juliana = dynamic_cast<HeroJuliana&>(*at(0));
    juliana.psvParam[0] = {0.1f, 1};
    juliana.minis.push_back(dynamic_cast<HeroJulianaMini*>(at(1)));
    // The mission asks for a single count, so this meets it and lets the battle go on to the next
    // room.
    first.mission.subjects[0]->countOne();
    ASSERT_TRUE(first.board.logic->checkSubject());
    play.pass(8);
    ASSERT_EQ(juliana.getCell()->board, currentBoard());

    use(SkillKind::Skill);
    play.pass(5);
    // This block stands right beside the helper at x 1, where a blast would take it.
    EXPECT_TRUE(at(2)) << "nothing blows up in a room that she has left";
}

}  // namespace
