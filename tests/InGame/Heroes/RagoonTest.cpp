/*
 * Covers a skill that turns the hero into a wide block for some turns and drops him on the weakest
 * enemy. The tests follow the change from start to end: choice of target, price in hp, immunity,
 * turning back, and finding room for those he pushes away. Most use kBoard; the others change
 * gravity or who stands on it.
 */
#include "Classes/InGame/Block/Hero/20.Ragoon/HeroRagoon.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;
using namespace testing;

namespace {

constexpr const char* kBoard =
    "v v v v v v\n"
    "r b g r E r\n"
    "b g r b g b\n"
    "g r b g r E\n"
    "H b g r b g";

TEST(Ragoon, LandsOnTheWeakestAndIsADragonForSomeTurns) {
    for (const SkillKind kind : {SkillKind::Skill, SkillKind::SuperSkill}) {
        BattleTest battle(kBoard, withHero(20));
        BlockBase &strong = *battle.at(10), &weak = *battle.at(23);
        // One point is enough to make the other enemy the weakest.
        strong.hp = weak.hp + 1;
        const int hp = weak.hp;
        hero().skParam = {3, 0.3f, 0.2f, 0.1f};
        hero().maxHp = hero().hp = 1000;
        use(kind);
        battle.settle();
        EXPECT_LT(weak.hp, hp);
        EXPECT_TRUE(weak.anchor) << "he comes back\n" << battle.text();
        EXPECT_TRUE(hero().isWideBlock());
        hero().updateAttackTimes();
        EXPECT_EQ(hero().attackTimes, 0);
        // 0.2 of 1000 maxHp.
        EXPECT_EQ(hero().hp, 800) << "it costs some of his own";
        hero().explode(&weak, hero().getCell(), 500, kPlainHit);
        EXPECT_EQ(hero().hp, 800) << "nothing harms a dragon";

        // skParam grants 3 turns, the one he changes in included: still a dragon at the first
        // call, himself again at the second. The third has nothing left to do and returns 0.
        EXPECT_EQ(hero().doPassivOnTeamReady(), 1);
        EXPECT_TRUE(hero().isWideBlock());
        EXPECT_EQ(hero().doPassivOnTeamReady(), 1);
        EXPECT_FALSE(hero().isWideBlock() || hero().untargetable);
        EXPECT_EQ(hero().doPassivOnTeamReady(), 0);
        // He was changed back by direct calls, so the board has to close up before this battle
        // ends.
        battle.board.realign();
        battle.settle();
    }
}

TEST(Ragoon, IsSeenOnHisCellsWhicheverWayBlocksFall) {
    for (const Gravity gravity : {Gravity::Down, Gravity::Right, Gravity::Up}) {
        BattleSetup setup = withHero(20);
        setup.gravity = gravity;
        BattleTest battle("H r b E\nb g r b", setup);
        use(SkillKind::Skill);
        battle.settle();
        ASSERT_TRUE(hero().isWideBlock());
        // A wide block covers several cells, and its node must still sit on the anchor whichever
        // way gravity points.
        EXPECT_LT((hero().node->position - hero().anchor->position).length(), 1) << battle.text();
    }
}

TEST(Ragoon, IsABabyInTheNextRoomEvenIfHeWasOffTheBoard) {
    const BattleTest battle(kBoard, withHero(20));
    // Without a cell, both changes have to work with no place on the board.
    hero().clearBoardCell();
    hero().transform();
    hero().unTransform();
    EXPECT_FALSE(hero().isWideBlock());
}

TEST(Ragoon, HisFlightNeverCostsHisLastHp) {
    // The price is 200, but it never takes him below 0.1 of maxHp: 500 gives 300, 250 stops at
    // 100. Starting below that floor, 80 is lifted to 100.
    for (const auto& [before, after] : {std::pair{500, 300}, {250, 100}, {80, 100}}) {
        BattleTest battle(kBoard, withHero(20));
        hero().skParam = {3, 0.3f, 0.2f, 0.1f};
        hero().maxHp = 1000;
        hero().hp = before;
        use(SkillKind::Skill);
        battle.pass(0.1f);
        EXPECT_EQ(hero().hp, after);
    }
}

TEST(Ragoon, LandsOnMinionsWhereNobodyLeadsThem) {
    // The boards differ only in the enemy at cell 10. With it there, the minion at 19 is left
    // alone despite its single hp.
    for (const bool isLed : {false, true}) {
        BattleSetup setup = withHero(20);
        setup.letters['M'] = theirs(9, BlockCategory::Gimmick);
        BattleTest battle(isLed ? "v v v v v v\n"
                                  "r b g r E r\n"
                                  "b g r b g b\n"
                                  "g M b g r b\n"
                                  "H b g r b g"
                                : "v v v v v v\n"
                                  "r b g r b r\n"
                                  "b g r b g b\n"
                                  "g M b g r b\n"
                                  "H b g r b g",
                          setup);
        battle.at(19)->hp = 1;
        const Weak<BlockBase> minion = battle.at(19);
        use(SkillKind::Skill);
        battle.pass(3);
        EXPECT_TRUE(hero().isWideBlock());
        // Beaten means destroyed or merely off the board, so the weak pointer is tested before its
        // anchor.
        EXPECT_EQ(!minion || !minion->anchor, !isLed);
    }
}

TEST(Ragoon, WideSurvivorsComeBackWhole) {
    BattleSetup setup = withHero(20);
    setup.letters['T'] = theirs(3, BlockCategory::Boss);
    BattleTest battle(
        "v v v v v v\n"
        "r b - - g r\n"
        "b g T - r b\n"
        "g r b g r b\n"
        "H b g r b g",
        setup);
    // T marks the boss's lower left cell; the dashes are the rest of its 2 by 2 square. It has to
    // find a whole square again next to a hero who is wide himself.
    const BlockBase& boss = *battle.at(14);
    const int hp = boss.hp;
    use(SkillKind::Skill);
    battle.settle();
    EXPECT_LT(boss.hp, hp);
    EXPECT_TRUE(boss.anchor) << battle.text();
    EXPECT_TRUE(hero().isWideBlock());
}

}  // namespace
