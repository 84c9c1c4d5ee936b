/*
 * Checks for three kinds of skill that the strike lands first and that the rocks after it hit a
 * quarter harder.
 */
#include "Classes/InGame/Block/Hero/51.Titan/HeroTitan.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Titan, RocksFollowEveryStrikeAndHitHarder) {
    const struct {
        SkillKind kind;
        float seconds;  // until the last rock has fallen
        int rocks;
        const char *strike, *rock;
    } rows[]{{SkillKind::Attack, 1.5f, 3, "side 1000 of 0", "side 1250 of 0"},
             {SkillKind::Skill, 4.3f, 5, "side 1000 of 0", "side 1250 of 0"},
             {SkillKind::SuperSkill, 4.9f, 7, "side 1500 of 0", "side 1875 of 0"}};
    for (const auto& row : rows) {
        BattleTest battle("H . r", withHero(51));
        Probe::Log log;
        Probe::put(battle.cell(1), log, "side");
        // Raises the super skill's strike to 1000 * 1.5. Its rocks build on that: 1500 * 1.25 =
        // 1875.
        hero().skParam = {0.5f};
        hero().psvParam[0] = {0.25f};
        hero().attackSkill = std::make_shared<SkillTitanAttack>(&hero(), 1000);
        hero().skSkill = std::make_shared<SkillTitanSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillTitanSuperSkill>(&hero(), 1000);
        use(row.kind);
        battle.pass(row.seconds);
        // One draw per rock, counted at the row's own time, before settle() lets the battle run
        // on.
        EXPECT_EQ(battle.draws(), row.rocks);
        battle.settle();
        // Guards the last comparison, which would also hold between two empty logs if no rock had
        // hit the probe.
        ASSERT_GT(log.size(), 1u);
        EXPECT_EQ(log[0], row.strike);
        EXPECT_EQ(Probe::Log(log.begin() + 1, log.end()), Probe::Log(log.size() - 1, row.rock));
    }
}

}  // namespace
