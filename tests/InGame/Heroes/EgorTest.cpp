/*
 * Checks the attack, the bomb and the rockets of hero 53 by what reaches the cells around him.
 * Probes write the hits they take into a log, so the first two tests compare both the damage and
 * the order of hits. The rocket test reads the number of random draws early in the action and the
 * enemy's loss at its end.
 */
#include "Classes/InGame/Block/Hero/53.Egor/HeroEgor.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Egor, TheNearCellTakesLess) {
    BattleTest battle("H . . .", withHero(53));
    Probe::Log log;
    for (int place = 1; place <= 3; ++place) Probe::put(battle.cell(place), log, std::to_string(place));
    hero().attackSkill = std::make_shared<SkillEgorAttack>(&hero(), 1000);
    use(SkillKind::Attack);
    battle.settle();
    // Place 3 has a probe too, and its absence from the log shows that the attack ends after two
    // cells.
    EXPECT_EQ(log, (Probe::Log{"1 800 of 0", "2 1000 of 0"}));
}

TEST(Egor, LeavesABombWhereHeMovesFrom) {
    BattleTest battle(
        ". # #\n"
        "H r r",
        withHero(53));
    Probe::Log log;
    Probe::put(battle.cell(0), log, "beside it");
    hero().atk = 1000;
    hero().psvParam[0] = {0.5f};
    // The drag takes him from place 3 to place 4, so the bomb is looked for at 3, right below the
    // probe.
    battle.drag({3, 4});
    battle.pass(1);
    ASSERT_TRUE(battle.at(3));
    EXPECT_TRUE(battle.at(3)->isGimic(HeroEgor::kBombId));
    // Hitting the bomb only sets it off for later: the log stays empty until the next action has
    // run, and then shows 1000 * 0.5.
    battle.at(3)->explode(nullptr, nullptr, 1000, kPlainHit);
    EXPECT_EQ(log, Probe::Log{}) << "it waits for the end of the action";
    battle.aim(5);
    battle.settle();
    EXPECT_EQ(log, Probe::Log{"beside it 500 of 0"});
}

TEST(Egor, EachPadFiresAtAnEnemyHero) {
    const struct {
        SkillKind kind;
        float pads;
        // A count of 2.5 gives three rockets, and 9 gives four, as many as there are blocks in the
        // row. The super skill adds half to the damage: 1000 * 1.5 is 1500.
        int rockets, damage;
    } rows[]{{SkillKind::Skill, 2, 2, 1000}, {SkillKind::SuperSkill, 2.5f, 3, 1500}, {SkillKind::Skill, 9, 4, 1000}};
    for (const auto& row : rows) {
        BattleTest battle("H r r r r E", withHero(53));
        BlockBase& enemy = *battle.at(5);
        enemy.hp = enemy.maxHp = 10000;
        hero().multiAtk = 0;
        hero().skParam = {row.pads, 0.5f};
        hero().skSkill = std::make_shared<SkillEgorSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillEgorSuperSkill>(&hero(), 1000);
        use(row.kind, battle.cell(1));
        battle.pass(0.1f);
        EXPECT_EQ(battle.draws(), row.rockets);
        battle.settle();
        EXPECT_EQ(enemy.hp, 10000 - row.rockets * row.damage);
    }
}

}  // namespace
