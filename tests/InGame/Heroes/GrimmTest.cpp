/*
 * Checks that hero 31 hits at full strength through a shield, that a weaker bolt goes on to the
 * next enemy, and that his skill reaches an enemy hero early whatever is drawn.
 */
#include "Classes/InGame/Block/Hero/31.Grimm/HeroGrimm.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

int lossOf(const BlockBase* unit) {
    return unit->maxHp - unit->hp;
}

TEST(Grimm, StrikesThroughShieldsAndABoltSpringsOn) {
    BattleTest battle("H . E E", withHero(31));
    battle.at(2)->shieldOn(nullptr);
    hero().psvParam[0] = {0.35f};
    hero().attackSkill = std::make_shared<SkillGrimmAttack>(&hero(), 1000);
    use(SkillKind::Attack);
    battle.settle();
    EXPECT_EQ(lossOf(battle.at(2)), 1000);
    // The second enemy is not aimed at and gets 1000 * 0.35.
    EXPECT_EQ(lossOf(battle.at(3)), 350);
}

TEST(Grimm, TheFirstBoltFindsTheEnemyInTheSquare) {
    // Several seeds are tried because the first hit must not depend on luck.
    for (const int seed : {1, 2, 3, 4, 5}) {
        BattleTest battle(
            "r b r\n"
            "b g E\n"
            "r b r\n"
            "H r b",
            withHero(31));
        BlockBase* enemy = battle.at(5);
        enemy->hp = enemy->maxHp = 1000000;
        hero().skParam = {2.5f};
        hero().skSkill = std::make_shared<SkillGrimmSkill>(&hero(), 1000);
        // Seeded right before the skill, so that setting up the board cannot use up draws.
        setSeed(seed);
        use(SkillKind::Skill, battle.cell(4));
        battle.pass(0.1f);
        EXPECT_EQ(battle.draws(), 3);
        // At 1.2 seconds in all just one bolt has come down, and the enemy must be the one it hit.
        battle.pass(1.1f);
        EXPECT_EQ(lossOf(enemy), 1000) << "seed " << seed;
        battle.settle();
    }
}

}  // namespace
