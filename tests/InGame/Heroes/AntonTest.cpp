/*
 * Tests hero 45, whose skill also whirls around his allies and who grows stronger when one of them
 * falls.
 */
#include "Classes/InGame/Block/Hero/45.Anton/HeroAnton.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Anton, WhirlsWithHisAlliesAndGrowsWithEveryLoss) {
    BattleSetup setup = withHero(45);
    setup.letters['A'] = ours(1);
    BattleTest battle("H . # A . # A .", setup);
    Probe::Log log;
    Probe::put(battle.cell(1), log, "beside him");
    Probe::put(battle.cell(4), log, "beside an ally");
    hero().skParam = {2, 3};
    hero().psvParam[0] = {0.2f};
    hero().skSkill = std::make_shared<SkillAntonSkill>(&hero(), 1000);
    // The ally has to fall before the skill is used: that one loss raises 1000 by 0.2 to the 1200
    // expected in both rounds.
    battle.at(6)->explode(nullptr, nullptr, 99999, kPlainHit);
    ASSERT_EQ(hero().blockBonuses.size(), 1u);

    use(SkillKind::Skill);
    battle.settle();
    const Probe::Log round{"beside him 1200 of 0", "beside an ally 1200 of 0"};
    EXPECT_EQ(log, (Probe::Log{round[0], round[1], round[0], round[1]}));
    EXPECT_TRUE(hero<HeroAnton>().minis.empty());
}

}  // namespace
