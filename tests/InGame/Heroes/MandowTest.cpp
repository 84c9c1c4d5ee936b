/*
 * Covers the totems of hero 48 and the guards that save him from death. The totem test uses the
 * super skill in rounds of three and checks the sums after each round, so the order within a round
 * does not matter. The guard tests read the number of guards and the HP floor from the hero's own
 * passive, and then strike him with his full HP.
 */
#include "Classes/InGame/Block/Hero/48.Mandow/HeroMandow.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

TEST(Mandow, EveryTotemComesOnceBeforeAnyComesAgain) {
    BattleSetup setup = withHero(48);
    setup.letters['A'] = ours(1);
    BattleTest battle(
        "H v E\n"
        "# r A",
        setup);
    auto& ally = static_cast<BlockChar&>(*battle.at(5));
    BlockBase& enemy = *battle.at(2);
    enemy.hp = enemy.maxHp = ally.maxHp = 1000000;
    ally.hp = 1000;
    // The cost and the ally's maxHp are set far above what two rounds can give, so that no gain is
    // cut off.
    ally.superSkillCost = 1000;
    hero().multiAtk = 0;
    hero().skAtk = 1000;
    hero().skParam = {0.5f, 0.125f, 10, 0.5f};
    hero().superSkSkill = std::make_shared<SkillMandowSuperSkill>(&hero(), 1000);
    for (int round = 1; round <= 2; ++round) {
        for (int i = 0; i < 3; ++i) {
            use(SkillKind::SuperSkill, battle.cell(4));
            battle.settle();
        }
        // The totem's own 2250 is 1000 * 1.5 * 1.5. A round costs the enemy 5250, so after two
        // rounds 989500 is left.
        EXPECT_EQ(enemy.hp, 1000000 - round * (3 * 1000 + 2250)) << "three landings and one totem";
        // A million * 0.125 * 1.5 heals 187500, and 10 * 1.5 gives the 15 skill points below.
        EXPECT_EQ(ally.hp, 1000 + round * 187500);
        EXPECT_EQ(ally.spGauge, round * 15);
    }
}

TEST(Mandow, NoTotemFallsOnACage) {
    const BattleTest battle("H r R", withHero(48));
    EXPECT_EQ(battle.places(hero().skSkill->getAttackArea(battle.cell(0))), cells({1}));
}

TEST(Mandow, HisGuardsKeepHimOnHisFeet) {
    const BattleTest battle("H E", withHero(48));
    const int full = hero().hp;
    const int guards = static_cast<int>(hero().psv(1, 1)), floor = hero().hpShare(hero().psv(1, 2));
    // With no guards the loop would check nothing.
    ASSERT_GT(guards, 0);
    for (int i = 0; i < guards; ++i) {
        hero().explode(battle.at(1), battle.cell(0), full, kPlainHit);
        EXPECT_EQ(hero().hp, floor);
    }
    hero().explode(battle.at(1), battle.cell(0), full, kPlainHit);
    EXPECT_FALSE(hero().isLive());
}

TEST(Mandow, NoGuardIsSpentOnAHitThatCannotHurtHim) {
    BattleSetup setup = withHero(48);
    setup.letters['A'] = ours(1);
    const BattleTest battle("H A E", setup);
    const int full = hero().hp, floor = hero().hpShare(hero().psv(1, 2));
    hero().explode(battle.at(1), battle.cell(0), full, kPlainHit);
    hero().isShielded = true;
    hero().explode(battle.at(2), battle.cell(0), full, kPlainHit);
    // An ally's hit and a hit on the shield have both cost nothing. The next blow uses up a guard,
    // which shows that the shield is gone and the guard was still there.
    EXPECT_EQ(hero().hp, full);
    hero().explode(battle.at(2), battle.cell(0), full, kPlainHit);
    EXPECT_EQ(hero().hp, floor);
}

}  // namespace
