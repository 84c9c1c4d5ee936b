/*
 * Checks a punch that grows with the count of rounds, and a sweep whose order matters as much as
 * its damage. Both read the probes' log, which keeps the hits in sequence.
 */
#include "Classes/InGame/Block/Hero/9.Redbelt/HeroRedbelt.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Redbelt, EveryThirdRoundAStrongerPunchFollows) {
    BattleTest battle("H .", withHero(9));
    Probe::Log log;
    Probe::put(battle.cell(1), log, "side");
    hero().psvParam[0] = {3, 1.5f};
    hero().attackSkill = std::make_shared<SkillRedbeltAttack>(&hero(), 1000);
    const Probe::Log once{"side 1000 of 0"}, twice{"side 1000 of 0", "side 1500 of 0"};
    // Entry i is played after i rounds have begun, so the stronger punch, 1000 * 1.5, comes at 3
    // and 6 but not at 0.
    for (const Probe::Log& hits : {once, once, once, twice, once, once, twice}) {
        use(SkillKind::Attack);  // the first time before any round
        battle.settle();
        // Empties the log too, so each pass sees its own hits alone.
        EXPECT_EQ(std::exchange(log, {}), hits);
        hero().doPassivOnRoundBegin();
    }
}

TEST(Redbelt, SweepsColumnByColumnAroundTheBorder) {
    BattleTest battle(
        ". . . . .\n"
        ". . H . .\n"
        ". . . . .",
        withHero(9));
    Probe::Log log;
    for (const auto& [place, name] : {std::pair{5, "first"},
                                      {1, "upper left"},
                                      {11, "lower left"},
                                      {8, "right"},
                                      {3, "upper right"},
                                      {4, "last"},
                                      {12, "below"}}) {
        Probe::put(battle.cell(place), log, name);
    }
    hero().skParam = {0.5f};
    hero().superSkSkill = std::make_shared<SkillRedbeltSuperSkill>(&hero(), 1000);
    use(SkillKind::SuperSkill);
    battle.settle();
    Probe::Log hits;
    // The sweep starts in the column left of him, runs right to the border and wraps round to
    // column 0, so \"first\" is struck last. Each hit is 1000 * 1.5.
    for (const char* name : {"upper left", "lower left", "below", "right", "upper right", "last", "first"}) {
        hits.push_back(kx::format("%s 1500 of 0", name));
    }
    EXPECT_EQ(log, hits);
}

}  // namespace
