/*
 * Tests hero 16: an attack that is followed by a burst in the league, and skills that bomb the
 * enemies while they shield her side.
 */
#include "Classes/InGame/Block/Hero/16.DrJane/HeroDrJane.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(DrJane, InTheLeagueABurstFollows) {
    // The burst deals 0.3 of 1000 to all three probes, so the one that was aimed at is hit twice.
    // In adventures it is left out altogether.
    const struct {
        StageMode mode;
        Probe::Log log;
    } rows[]{
        {StageMode::Adventure, {"up 1000 of 0"}},
        {StageMode::League, {"up 1000 of 0", "up 300 of 300", "side 300 of 300", "corner 300 of 300"}},
    };
    for (const auto& row : rows) {
        BattleTest battle(". .\nH .", withHero(16));
        Probe::Log log;
        Probe::put(battle.cell(0), log, "up");
        Probe::put(battle.cell(1), log, "corner");
        Probe::put(battle.cell(3), log, "side");
        stage().mode = row.mode;
        hero().psvParam[0] = {0.3f};
        hero().attackSkill = std::make_shared<SkillDrJaneAttack>(&hero(), 1000);
        use(SkillKind::Attack, battle.cell(0));
        battle.settle();
        EXPECT_EQ(log, row.log);
        // The burst must not leave the attack marked as another kind of skill.
        EXPECT_EQ(hero().attackSkill->kind, SkillKind::Attack);
    }
}

TEST(DrJane, BombsEveryEnemyAndShieldsHerSide) {
    for (const auto kind : {SkillKind::Skill, SkillKind::SuperSkill}) {
        BattleSetup setup = withHero(16);
        setup.letters['A'] = ours(1);
        BattleTest battle("H # A # E # E", setup);
        // A copy of the list, so the checks still visit the same enemies after the skill.
        const Units enemies = teams().getTeamInfo(2)->units;
        for (BlockBase* enemy : enemies) enemy->hp = 5000;
        hero().skSkill = std::make_shared<SkillDrJaneSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillDrJaneSuperSkill>(&hero(), 1000);
        use(kind);
        battle.settle();
        for (const BlockBase* enemy : enemies) EXPECT_EQ(enemy->hp, 4000);
        EXPECT_TRUE(battle.at(2)->isShielded);
        // The ally is shielded by both skills, but she herself only by the super skill.
        EXPECT_EQ(hero().isShielded, kind == SkillKind::SuperSkill);
    }
}

}  // namespace
