/*
 * Plays out the fall and return of hero 18 and the spread of his super skill on tiny boards. The
 * fixture gives him a lasting wound and a known maxHp, so one shared check covers both ways back.
 * They differ in whose turn it is: with side 2 to move he stays down until doPassivOnTeamReady()
 * runs for side 1, while with side 1 to move the passing of time is enough.
 */
#include "Classes/InGame/Block/Hero/18.Efreet/HeroEfreet.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

void kill() {
    hero().explode(nullptr, hero().getCell(), 9999, kPlainHit);
}

struct EfreetFalls : testing::Test {
    // Members are initialized in this order, and the initializer of efreet calls hero(), which
    // needs the battle to be set up.
    BattleTest battle{"H r E", withHero(18)};
    const Weak<BlockChar> efreet = &hero();

    void SetUp() override {
        hero().maxHp = 2350;
        hero().psvParam[0] = {0.35f, 1};
        static constexpr Wound kWound{};
        hero().addDOTDamage(kWound, 10, 3);
    }
    void expectRevived() {
        EXPECT_FALSE(efreet->untargetable);
        EXPECT_TRUE(efreet->attackable);
        // 2350 * 0.35 is 822.5, and the fraction is dropped.
        EXPECT_EQ(efreet->hp, 822);
        EXPECT_TRUE(efreet->dots.empty());
    }
};

TEST_F(EfreetFalls, AndComesBackWithTheTurnOfHisSideOnce) {
    teams().currentTeamId = 2;
    kill();
    // The second blow lands while he is down and must neither finish him nor spoil his return.
    kill();
    battle.pass(3);
    EXPECT_TRUE(efreet->untargetable);
    EXPECT_FALSE(efreet->attackable);
    EXPECT_FLOAT_EQ(efreet->doPassivOnTeamReady(), 0.3f);

    teams().currentTeamId = 1;
    EXPECT_FLOAT_EQ(efreet->doPassivOnTeamReady(), 1);
    expectRevived();
    kill();
    // The weak pointer may be empty by now, so it is tested before it is followed.
    EXPECT_FALSE(efreet && efreet->isLive());
}

TEST_F(EfreetFalls, AndIsSoonBackInHisOwnTurn) {
    teams().currentTeamId = 1;
    efreet->dots.front()->amount = 9999;
    const auto wound = efreet->dots.front();
    wound->update();
    EXPECT_TRUE(efreet->untargetable);
    battle.pass(0.6f);
    expectRevived();
}

TEST(Efreet, FireRunsAlongTheDiagonalsAndGoesOnBurning) {
    BattleTest battle(
        "E # r\n"
        "# r #\n"
        "H # E",
        withHero(18));
    const Units enemies = teams().getTeamInfo(2)->units;
    for (BlockBase* enemy : enemies) enemy->hp = 5000;
    hero().multiAtk = 0;
    hero().skParam = {2, 0.2f};
    hero().superSkSkill = std::make_shared<SkillEfreetSuperSkill>(&hero(), 1000);
    // Place 4 is the centre, so its diagonals end at both enemies, at a block and at Efreet
    // himself, who must not burn.
    use(SkillKind::SuperSkill, battle.cell(4));
    battle.settle();
    for (const BlockBase* enemy : enemies) {
        EXPECT_EQ(enemy->hp, 4000);
        ASSERT_EQ(enemy->dots.size(), 1);
        // 1000 * 0.2 gives 200 a turn, for the 2 turns in skParam.
        EXPECT_EQ((Places{enemy->dots[0]->amount, enemy->dots[0]->remainTurn}), (Places{200, 2}));
    }
    EXPECT_TRUE(hero().dots.empty());
    EXPECT_TRUE(battle.at(4)) << "the block below the fire is spared";
}

}  // namespace
