/*
 * Follows hero 43 through his skill: first the blasts, then the spell as an orange, which ends
 * when his own side's turn begins. The fixture fixes all numbers, so the expected health can be
 * worked out by hand.
 */
#include "Classes/InGame/Block/Hero/43.AgentO/HeroAgentO.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

struct AgentO : testing::Test {
    // Must stay above the two references, since members are initialized in this order and both
    // look into the battle.
    BattleTest battle{
        "r r r r\n"
        "H E E r",
        withHero(43)};
    BlockBase &enemy = *battle.at(5), &other = *battle.at(6);

    void SetUp() override {
        hero().skParam = {0.5f, 0.3f, 0.8f, 0.6f};
        hero().psvParam[0] = {0.2f};
        hero().skAtk = 1000;
        hero().multiAtk = 0;
        for (BlockBase* unit : {&other, &enemy, static_cast<BlockBase*>(&hero())}) unit->hp = unit->maxHp = 5000;
        hero().skSkill = std::make_shared<SkillAgentOSkill>(&hero(), 1000);
    }
};

TEST_F(AgentO, BlastsAroundTheEnemyHeroesOnHisLine) {
    use(SkillKind::Skill, battle.cell(5));
    battle.settle();
    for (const BlockBase* unit : {&enemy, &other}) EXPECT_EQ(unit->hp, 3500) << "each by the blast around the other";
}

TEST_F(AgentO, AsAnOrangeHeIsSparedAndStrikesBackAndInTheEndPaysBack) {
    use(SkillKind::Skill, battle.cell(5));
    battle.settle();
    other.explode(nullptr, nullptr, 9999, kPlainHit);

    teams().currentTeamId = 2;
    enemy.hp = 5000;
    hero().explode(&enemy, battle.cell(4), 1000, kPlainHit);
    // He takes 1000 less a share of 0.3, so 700.
    EXPECT_EQ(hero().hp, 4300);
    battle.board.realign();
    battle.settle();
    EXPECT_EQ(enemy.hp, 4500);

    teams().currentTeamId = 1;
    EXPECT_EQ(hero().doPassivOnTeamReady(), 2);
    battle.pass(2);
    // 0.2 of the 1000 dealt is 200; of the 700 that he lost it would be 140.
    EXPECT_EQ(enemy.hp, 4300) << "a share of what he was dealt, not of what it took";
    EXPECT_EQ(hero().doPassivOnTeamReady(), 0);
    hero().explode(&enemy, battle.cell(4), 1000, kPlainHit);
    EXPECT_EQ(hero().hp, 3300) << "an agent again";
}

}  // namespace
