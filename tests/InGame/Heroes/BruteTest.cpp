/*
 * Tests hero 40, who swallows an enemy with his super skill and holds it off the board until his
 * side's next turn or his own death. The fixture's constructor does the swallowing, so each of its
 * tests starts with the prey inside him.
 */
#include "Classes/InGame/Block/Hero/40.Brute/HeroBrute.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

struct Brute : testing::Test {
    // Both members below are already initialized when this body runs, so battle and prey can be
    // used here.
    Brute() {
        prey.maxHp = prey.hp = 10000;
        hero().skParam = {0.5f};
        hero().superSkSkill = std::make_shared<SkillBruteSuperSkill>(&hero(), 1000);
        use(SkillKind::SuperSkill, battle.cell(2));
        battle.settle();
    }

    BattleTest battle{"H r E r", withHero(40)};
    BlockBase& prey = *battle.at(2);
};

TEST_F(Brute, SpitsOutWhomHeSwallowedWhenHisNextTurnBegins) {
    EXPECT_FALSE(prey.anchor);
    EXPECT_FALSE(prey.enabled);
    EXPECT_EQ(prey.hp, 10000);

    teams().currentTeamId = 2;
    EXPECT_EQ(hero().doPassivOnTeamReady(), 0);
    teams().currentTeamId = 1;
    // The passive only starts the spitting out, which takes more than a second. Afterwards the
    // prey has lost 1500, the 1000 raised by 0.5.
    EXPECT_GT(hero().doPassivOnTeamReady(), 1);
    battle.pass(1.2f);
    EXPECT_TRUE(prey.anchor);
    EXPECT_TRUE(prey.enabled);
    EXPECT_EQ(prey.hp, 8500);
    EXPECT_EQ(hero().doPassivOnTeamReady(), 0);
}

TEST_F(Brute, HisDeathSetsThePreyFree) {
    hero().explode(nullptr, nullptr, 1000000, kPlainHit);
    battle.pass(1);
    EXPECT_TRUE(prey.anchor);
    EXPECT_TRUE(prey.enabled);
    // Set free by his death, the prey takes no damage.
    EXPECT_EQ(prey.hp, 10000);
}

TEST(BruteAttack, CostsAnEnemyHeroSkillPoints) {
    BattleTest battle("H E", withHero(40));
    auto& prey = static_cast<BlockChar&>(*battle.at(1));
    // Enough health to outlive the attack, so that its gauge can still be read.
    prey.maxHp = prey.hp = 1000000;
    prey.spGauge = 30;
    hero().psvParam[0] = {10.5f};
    use(SkillKind::Attack);
    battle.settle();
    EXPECT_EQ(prey.spGauge, 20);
}

}  // namespace
