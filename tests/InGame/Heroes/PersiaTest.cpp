/*
 * Checks an attack that swaps the hero with her target, and a skill with a fixed number of strikes
 * that moves on when a target falls. Damage is read from hp or from a probe's log.
 */
#include "Classes/InGame/Block/Hero/14.Persia/HeroPersia.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Persia, ChangesPlacesWithWhomSheStrikes) {
    for (const int chain : {4, 5}) {
        BattleTest battle(
            "r E\n"
            "H r",
            withHero(14));
        BlockBase& enemy = *battle.at(1);
        enemy.hp = enemy.maxHp = 10000;
        // Only the length of the path matters here, so one cell is repeated. Four links give 1000
        // damage; from psvParam's 5 on it is 1000 * 1.3.
        battle.board.path.assign(chain, battle.cell(2));
        hero().psvParam[0] = {5, 0.3f};
        hero().attackSkill = std::make_shared<SkillPersiaAttack>(&hero(), 1000);
        use(SkillKind::Attack, battle.cell(1));
        battle.settle();
        EXPECT_EQ(battle.text(), "r H\nE r");
        EXPECT_EQ(enemy.hp, chain < 5 ? 9000 : 8700);
    }
}

TEST(Persia, StrikesUntilHerRunsAreUsedUp) {
    const struct {
        const char* name;
        int hp, otherHp;
        Places left;
        int draws;
    } rows[]{
        {"it survives", 10000, 10000, {7000, 10000}, 8},
        {"the other one gets the rest", 1000, 10000, {0, 8000}, 10},
        {"nobody is left", 1000, 1000, {0, 0}, 10},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.name);
        BattleTest battle("H # E # E", withHero(14));
        BlockBase &enemy = *battle.at(2), &other = *battle.at(4);
        enemy.hp = row.hp;
        other.hp = row.otherHp;
        hero().skParam = {3, 5};
        hero().skSkill = std::make_shared<SkillPersiaSkill>(&hero(), 1000);
        use(SkillKind::Skill, battle.cell(2));
        battle.pass(2.4f);
        // Read before the board settles, while the fallen can still be looked at through these
        // references.
        EXPECT_EQ((Places{enemy.hp, other.hp}), row.left);
        EXPECT_EQ(battle.draws(), row.draws);
        battle.settle();
        // However many targets fell, she ends where she started.
        EXPECT_EQ(hero().getCell(), battle.cell(0));
        EXPECT_TRUE(hero().node->visible);
    }
}

TEST(Persia, StrikesABoss) {
    BattleTest battle("H . .", withHero(14));
    Probe::Log log;
    // The category is set after planting, before the skill looks for targets.
    Probe::put(battle.cell(2), log, "boss")->category = BlockCategory::Boss;
    hero().skParam = {2};
    hero().skSkill = std::make_shared<SkillPersiaSkill>(&hero(), 1000);
    use(SkillKind::Skill);
    battle.settle();
    EXPECT_EQ(log, (Probe::Log{"boss 1000 of 0", "boss 1000 of 0"}));
}

}  // namespace
