/*
 * Tests hero 11: water that runs along a line and, outside adventures, changes its damage from
 * target to target, and meteors that also drain the enemy's skill gauge. The rows expect exact
 * logs, so both the order of the hits and their amounts count.
 */
#include "Classes/InGame/Block/Hero/11.AryAndMory/HeroAryAndMory.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(AryAndMory, TheirWaterGrowsWithEveryTargetOutsideOfAdventures) {
    const struct {
        StageMode mode;
        Probe::Log log;
    } rows[]{
        {StageMode::League, {"first 1200 of 0", "between 1000 of 0", "second 1300 of 0", "behind 1300 of 0"}},
        {StageMode::Adventure, {"first 1100 of 0", "between 1100 of 0", "second 1100 of 0", "behind 1100 of 0"}},
    };
    for (const auto& row : rows) {
        BattleTest battle("H . . . . .", withHero(11));
        Probe::Log log;
        // Only these two probes are made attackable members of team 2. The other two are hit as
        // well, but they are no enemies.
        for (const auto& [place, name] : {std::pair{1, "first"}, {4, "second"}}) {
            Probe* enemy = Probe::put(battle.cell(place), log, name);
            enemy->category = BlockCategory::Gimmick;
            enemy->team = teams().getTeamInfo(2);
            enemy->attackable = true;
        }
        Probe::put(battle.cell(2), log, "between");
        Probe::put(battle.cell(5), log, "behind");
        stage().mode = row.mode;
        hero().multiAtk = 0.1f;
        hero().psvParam[0] = {0.1f, 2};
        hero().attackSkill = std::make_shared<SkillAryAndMoryAttack>(&hero(), 1000);
        // Aiming at the nearest cell is enough, as the water runs on to the end of the row.
        use(SkillKind::Attack, battle.cell(1));
        battle.settle();
        EXPECT_EQ(log, row.log);
    }
}

TEST(AryAndMory, MeteorsFallOnTheEnemyWhoThenLosesSkillPoints) {
    BattleTest battle("H r E", withHero(11));
    auto& enemy = static_cast<BlockChar&>(*battle.at(2));
    enemy.hp = enemy.maxHp = 10000;
    // An odd gauge shows the rounding: half of 41 is 20.5, and 21 points remain rather than 20.
    enemy.spGauge = 41;
    hero().skParam = {0.5f, 3};
    hero().skSkill = std::make_shared<SkillAryAndMorySkill>(&hero(), 1000);
    use(SkillKind::Skill);
    battle.settle();
    // Three meteors of 1000 each take 3000.
    EXPECT_EQ(enemy.hp, 7000);
    EXPECT_EQ(enemy.spGauge, 21);
    EXPECT_EQ(battle.draws(), 4);
}

}  // namespace
