/*
 * Tests hero 6, who strikes on his way out and again on his way back. The probes' log therefore
 * reads the same from either end.
 */
#include "Classes/InGame/Block/Hero/6.Assassin/HeroAssassin.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Assassin, SlashesOutAndBackAndHitsWideUnitsOnceAWay) {
    BattleTest battle(
        ". . . . .\n"
        ". . . . .\n"
        ". . H . .\n"
        ". . . . .\n"
        ". . . . .",
        withHero(6));
    Probe::Log log;
    Probe::put(battle.cell(0), log, "far");
    Probe::put(battle.cell(6), log, "near");
    // The wide probe spans more than one of the slashed cells, yet it may appear only once for
    // each way.
    Probe::put(battle.cell(23), log, "wide", 2);
    hero().skSkill = std::make_shared<SkillAssassinSkill>(&hero(), 1000);
    use(SkillKind::Skill);
    battle.settle();
    EXPECT_EQ(log, (Probe::Log{"near 1000 of 0", "wide 1000 of 0", "far 1000 of 0", "far 1000 of 0", "wide 1000 of 0",
                               "near 1000 of 0"}));
}

TEST(Assassin, RagesWhileHeIsWeakInTheLeague) {
    // The super skill turns 1000 into 1500 by the 0.5 in skParam. With 1 health left, the passive
    // adds 0.3 of that in the league, which makes 1950; in adventures it adds nothing.
    for (const auto& [mode, damage] : {std::pair{StageMode::League, 1950}, {StageMode::Adventure, 1500}}) {
        BattleTest battle("H .\n. .", withHero(6));
        Probe::Log log;
        Probe::put(battle.cell(1), log, "side");
        stage().mode = mode;
        hero().psvParam[0] = {0.3f, 0.3f};
        hero().skParam = {0.5f};
        hero().applyDamage(hero().maxHp - 1);
        hero().superSkSkill = std::make_shared<SkillAssassinSuperSkill>(&hero(), 1000);
        use(SkillKind::SuperSkill);
        battle.settle();
        // Two equal entries, one for each way.
        EXPECT_EQ(log, Probe::Log(2, kx::format("side %d of 0", damage)));
    }
}

}  // namespace
