/*
 * Follows the chain of shots of hero 7: a first shot that fells a hero puts him back into an
 * aiming state, and a second target is then chosen. The fixture leaves the enemy at place 0 with 1
 * HP so that the first shot is sure to earn the second. Tests of a player's hero must pass enough
 * time, check the state and call choose(), while the hero run by the AI needs none of this.
 */
#include "Classes/InGame/Block/Hero/7.Gunner/HeroGunner.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

struct Gunner : testing::Test {
    BattleTest battle{
        "E r E\n"
        "E r E\n"
        "r r H",
        withHero(7)};

    void SetUp() override {
        hero().skParam = {0.4f, 0.6f};
        for (const int place : {0, 2, 3, 5}) battle.at(place)->hp = battle.at(place)->maxHp = 5000;
        // Must follow the loop above, which gives this enemy 5000 as well.
        battle.at(0)->hp = 1;
        hero().skSkill = std::make_shared<SkillGunnerSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillGunnerSuperSkill>(&hero(), 1000);
    }
};

TEST_F(Gunner, AFallenHeroEarnsASecondShot) {
    const Weak<BlockBase> second = battle.at(2), third = battle.at(5);
    // The second shot deals 1000 * 0.6, so 600 HP is just enough for it to kill.
    second->hp = 600;
    third->isShielded = true;
    use(SkillKind::Skill, battle.cell(0));
    battle.pass(3);
    ASSERT_EQ(hero().state, BlockState::AimSkill);
    choose(battle.cell(2));
    battle.settle();
    EXPECT_FALSE(second) << "but there is no third one";

    // A new use starts over at the full 1000, which takes the shielded enemy from 5000 to 4000.
    use(SkillKind::Skill, battle.cell(5));
    battle.settle();
    EXPECT_EQ(third->hp, 4000) << "in full again, and through the shield";
}

TEST_F(Gunner, TheFirstSuperShotBursts) {
    BlockBase *beside = battle.at(3), *other = battle.at(2);
    use(SkillKind::SuperSkill, battle.cell(0));
    battle.pass(4);
    // The burst costs the neighbour 1000 * 0.4.
    EXPECT_EQ(beside->hp, 4600);
    ASSERT_EQ(hero().state, BlockState::AimSuperSkill);
    choose(battle.cell(2));
    battle.settle();
    EXPECT_EQ(other->hp, 4400);
    EXPECT_EQ(beside->hp, 4600);
}

TEST(GunnerAI, ShootsAgainByItself) {
    BattleTest battle("E r E\nr r H", withHero(7));
    BlockBase *first = battle.at(0), *second = battle.at(2);
    second->hp = second->maxHp = 5000;
    first->hp = 1;
    hero().initAsAI();
    hero().skParam = {0.4f, 0.6f};
    hero().skSkill = std::make_shared<SkillGunnerSkill>(&hero(), 1000);
    use(SkillKind::Skill, battle.cell(0));
    battle.settle();
    // The loss of 600 shows that the weaker second shot was fired without a call to choose().
    EXPECT_EQ(second->hp, 4400);
}

}  // namespace
