/*
 * Runs battles on small text boards to check that kills raise the hero's attack and that a strike
 * far off leaves her where she began. Both tests start a skill with use() and look at the result
 * once settle() has let it finish.
 */
#include "Classes/InGame/Block/Hero/22.Shangrila/HeroShangrila.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Shangrila, GrowsWithEveryEnemyHeroThatSheKills) {
    BattleTest battle(
        ". . E E E\n"
        ". . # # #\n"
        "H . # # #",
        withHero(22));
    Probe::Log log;
    Probe::put(battle.cell(6), log, "target");
    hero().psvParam[0] = {0.1f, 2};
    hero().attackSkill = std::make_shared<SkillShangrilaAttack>(&hero(), 1000);
    // Three kills are reported, but psvParam[0] lets two count at 0.1 apiece, so the attack of
    // 1000 becomes 1200 and not 1300.
    for (const int place : {2, 3, 4}) battle.at(place)->explode(&hero(), battle.cell(place), 100000, kPlainHit);
    use(SkillKind::Attack);
    battle.settle();
    EXPECT_EQ(log, Probe::Log{"target 1200 of 0"}) << "twice at most";
}

TEST(Shangrila, StrikesFarAwayAndIsBackOnHerCell) {
    BattleTest battle("H r b g r E", withHero(22));
    hero().skParam = {20};
    const BlockBase& enemy = *battle.at(5);
    const int hp = enemy.hp;
    use(SkillKind::SuperSkill, battle.cell(4));
    battle.settle();
    EXPECT_EQ(enemy.hp, hp - hero().skAtk);
    EXPECT_EQ(hero().getCell(), battle.cell(0));
    EXPECT_EQ(hero().node->position, battle.cell(0)->position);
    EXPECT_TRUE(hero().node->visible);
    EXPECT_EQ(hero().spGauge, 20) << "some of the points come back";
}

}  // namespace
