/*
 * Tests hero 4: a blast that is weaker around its middle, an airplane that picks its targets at
 * random, and the health he regains when an enemy hero falls.
 */
#include "Classes/InGame/Block/Hero/4.Bomber/HeroBomber.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Bomber, AWideUnitInTheMiddleIsHitOnce) {
    BattleTest battle(
        ". . . .\n"
        ". . . .\n"
        "H . . .",
        withHero(4));
    Probe::Log log;
    // This unit covers the middle and also reaches into the ring around it. It must take the full
    // 1000 once, without another 300 from the ring.
    Probe::put(battle.cell(10), log, "wide", 2);
    Probe::put(battle.cell(9), log, "beside");
    hero().attackSkill = std::make_shared<SkillBomberAttack>(&hero(), 1000);
    use(SkillKind::Attack, battle.cell(10));
    battle.settle();
    EXPECT_EQ(log, (Probe::Log{"beside 300 of 0", "wide 1000 of 0"}));
}

TEST(Bomber, TheAirplaneAimsAtOneUnitAColumnOrARow) {
    const struct {
        SkillKind kind;
        std::array<float, 4> limits;
        int draws;
    } rows[]{
        {SkillKind::Skill, {2}, 3},          // which column is left out, then two targets
        {SkillKind::Skill, {3}, 2},          // the third column has nobody on a row of its own
        {SkillKind::SuperSkill, {0, 3}, 2},  // there are two rows
        {SkillKind::SuperSkill, {0, 1}, 1},
    };
    for (const auto& row : rows) {
        BattleTest battle(
            "{14} {14} {14}\n"
            "H g g",
            withHero(4));
        hero().skParam = row.limits;
        use(row.kind);
        // Long enough for the aiming but not for the rest of the skill, so that later random draws
        // do not enter the count. The battle is settled only after the check.
        battle.pass(0.1f);
        EXPECT_EQ(battle.draws(), row.draws) << row.limits[0] << " " << row.limits[1];
        battle.settle();
    }
}

TEST(Bomber, RecoversFromTheFallOfAnEnemyHeroInTheLeague) {
    // In the league he gains 0.2 of his maxHp, so 100 becomes 300; in adventures the kill gives
    // him nothing.
    for (const auto& [mode, hp] : {std::pair{StageMode::League, 300}, {StageMode::Adventure, 100}}) {
        BattleTest battle("H . E", withHero(4));
        hero().maxHp = 1000;
        hero().hp = 100;
        hero().psvParam[0] = {0.2f};
        stage().mode = mode;
        battle.at(2)->explode(&hero(), battle.cell(2), 1000000, kPlainHit);
        battle.pass(0.5f);
        EXPECT_EQ(hero().hp, hp);
    }
}

}  // namespace
