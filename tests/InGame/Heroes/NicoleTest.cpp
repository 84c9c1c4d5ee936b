/*
 * Checks how points move from an enemy's gauge to the hero's, and how the damage of her two skills
 * adds up before a seal is left on the target.
 */
#include "Classes/InGame/Block/Hero/30.Nicole/HeroNicole.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

BlockChar& harden(BlockBase* enemy) {
    // High enough to survive every hit, and equal to maxHp so that the difference is the loss.
    enemy->hp = enemy->maxHp = 1000000;
    return static_cast<BlockChar&>(*enemy);
}

TEST(Nicole, HerSpeakerTakesSkillPointsFromTheEnemiesAroundIt) {
    BattleTest battle(
        "E # # #\n"
        "H r r E",
        withHero(30));
    BlockChar &near = harden(battle.at(0)), &far = harden(battle.at(7));
    near.spGauge = far.spGauge = 37;
    hero().psvParam[0] = {0.3f};
    battle.drag({4, 5});
    battle.aim(0);
    battle.pass(1.2f);
    // Read after the drag has played, so that only points gained from here on count.
    const int before = hero().spGauge;
    battle.settle();
    // 0.3 of 37 is 11.1, which counts as 11: 37 - 11 = 26, and she gains those 11.
    EXPECT_EQ(near.spGauge, 26);
    EXPECT_EQ(far.spGauge, 37);
    EXPECT_EQ(hero().spGauge, before + 11);
}

TEST(Nicole, FourBoltsComeBeforeTheFinalBlowAndTheSeal) {
    // Four bolts of 0.15 * 1000 and a blow of 1000 make 1600; the super skill raises that by 0.4
    // to 2240.
    for (const auto& [kind, loss] : {std::pair{SkillKind::Skill, 1600}, {SkillKind::SuperSkill, 2240}}) {
        BattleTest battle("H E", withHero(30));
        const BlockChar& enemy = harden(battle.at(1));
        hero().skParam = {2, 0.2f, 0.4f, 0.15f};
        hero().skSkill = std::make_shared<SkillNicoleSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillNicoleSuperSkill>(&hero(), 1000);
        use(kind);
        battle.settle();
        EXPECT_EQ(battle.draws(), 1) << "for the guitar";
        EXPECT_EQ(enemy.maxHp - enemy.hp, loss);
        ASSERT_EQ(enemy.seals.size(), 1u);
        EXPECT_EQ(enemy.seals.front()->remainTurn, 2);
    }
}

}  // namespace
