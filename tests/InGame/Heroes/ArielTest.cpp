/*
 * Tests hero 24: the healing at the start of her side's turn, and the areas of effect that are
 * tied to her. The areas live in the current room's list, which the tests read directly.
 */
#include "Classes/InGame/Stage/Stage.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;
using namespace testing;

namespace {

constexpr const char* kBoard =
    "E r A\n"
    "A H r\n"
    "r r r";

BattleSetup withAlly() {
    BattleSetup setup = withHero(24);
    setup.letters['A'] = ours(1);
    return setup;
}

// H stands in the middle of kBoard, with one ally beside her and one on a diagonal.
BlockBase& ariel(const BattleTest& battle) {
    return *battle.at(4);
}

TEST(Ariel, HealsHerSideNextToHerWhenItsTurnBegins) {
    const BattleTest battle(kBoard, withAlly());
    BlockBase &beside = *battle.at(3), &diagonal = *battle.at(2);
    for (BlockBase* unit : {&beside, &diagonal}) {
        unit->maxHp = 3000;
        unit->hp = 1000;
    }
    ariel(battle).psvParam[0] = {0.1f};
    teams().currentTeamId = 2;
    EXPECT_EQ(ariel(battle).doPassivOnTeamReady(), 0);
    EXPECT_EQ(beside.hp, 1000);
    teams().currentTeamId = 1;
    // The passive returns the seconds to wait. The heal is 0.1 of the ally's maxHp, 300 of 3000,
    // and the diagonal ally gets none.
    EXPECT_EQ(ariel(battle).doPassivOnTeamReady(), 0.5f);
    EXPECT_EQ(beside.hp, 1300);
    EXPECT_EQ(diagonal.hp, 1000);
}

TEST(Ariel, HerAreaGoesWithHer) {
    const BattleTest battle(kBoard, withAlly());
    BlockBase& unit = ariel(battle);
    const auto& areas = stage().getCurrentRoom()->aodList;
    for (int i = 0; i < 2; ++i) unit.addAODEffect(AODInfo::Kind::Buff, 0.3f, 2, nullptr, nullptr, {battle.cell(4)});
    unit.explode(battle.at(3), battle.cell(4), unit.hp, kPlainHit);
    EXPECT_THAT(areas, SizeIs(2)) << "her own side does her no harm";
    // The shield is set again before each blow, as a blow may use it up. What ends an area is a
    // blow of at least her health, even when the shield absorbs it: one point less leaves both
    // areas, and the full amount removes a single one.
    unit.isShielded = true;
    unit.explode(battle.at(0), battle.cell(4), unit.hp - 1, kPlainHit);
    EXPECT_THAT(areas, SizeIs(2));
    unit.isShielded = true;
    unit.explode(battle.at(0), battle.cell(4), unit.hp, kPlainHit);
    EXPECT_THAT(areas, SizeIs(1)) << "one of them, though a shield takes the blow";
    EXPECT_TRUE(unit.isLive());
}

/// An area counts the turns of both sides.
TEST(Ariel, AreasLastIntoTheNextTurnOfTheirSide) {
    constexpr int kAriel = 24, kVampireX = 28;
    for (const int id : {kAriel, kVampireX}) {
        BattleTest battle("r r r\nr H r\nr r r", withHero(id));
        use(SkillKind::Skill);
        battle.settle();
        const auto& areas = stage().getCurrentRoom()->aodList;
        ASSERT_THAT(areas, SizeIs(1));
        // One update for each side's turn; the area must outlast both.
        for (int turn = 0; turn < 2; ++turn) areas.front()->update();
        EXPECT_THAT(areas, SizeIs(1)) << id;
    }
}

}  // namespace
