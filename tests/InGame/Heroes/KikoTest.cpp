/*
 * Checks how the cubes of hero 52 gain strength when they fly together, and what he gets when an
 * ally dies. A single probe in the middle logs the cubes that pass, and the number of draws shows
 * how many random choices the skill has made.
 */
#include "Classes/InGame/Block/Hero/52.Kiko/HeroKiko.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Kiko, CubesFlyTogetherAndHitHarder) {
    const struct {
        SkillKind kind;
        int draws;
        Probe::Log hits;
    } rows[]{
        {SkillKind::Skill, 2, {"middle 1000 of 0", "middle 1500 of 0"}},
        {SkillKind::SuperSkill, 4, {"middle 1250 of 0", "middle 1875 of 0", "middle 1875 of 0", "middle 2500 of 0"}}};
    for (const auto& row : rows) {
        // One cell has room for a cube, and whatever cell is drawn for the rest reaches it.
        BattleTest battle(
            ". . .\n"
            ". . .\n"
            "H . .",
            withHero(52));
        Probe::Log log;
        Probe::put(battle.cell(4), log, "middle");
        hero().skParam = {0, 0.25f, 0.5f, 1};
        hero().skSkill = std::make_shared<SkillKikoSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillKikoSuperSkill>(&hero(), 1000);
        use(row.kind);
        battle.pass(5);
        EXPECT_EQ(battle.draws(), row.draws);
        battle.settle();
        EXPECT_EQ(log, row.hits);
    }
}

TEST(Kiko, GainsSkillPointsFromTheDeathOfAnAlly) {
    BattleSetup setup = withHero(52);
    setup.letters['A'] = ours(1);
    const BattleTest battle("H A", setup);
    // The cost is kept well above the 30 points that he ends with.
    hero().superSkillCost = 100;
    hero().spGauge = 10;
    // Only the whole part of 20.5 counts, so 10 becomes 30.
    hero().psvParam[0] = {20.5f};
    battle.at(1)->explode(nullptr, nullptr, 1000000, kPlainHit);
    EXPECT_EQ(hero().spGauge, 30);
}

}  // namespace
