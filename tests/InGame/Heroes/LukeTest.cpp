/*
 * Tests the random light of hero 10, its effect on friend and foe, and the skill points that his
 * arrows steal. The first test pins down how draws are matched to units, so it breaks if the order
 * of the units or the number of draws changes. The other two compare gauges and HP after one
 * action.
 */
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

BlockChar& heroAt(const BattleTest& battle, int place) {
    // The cast is unchecked, so the place must hold a unit that really is a BlockChar.
    return static_cast<BlockChar&>(*battle.at(place));
}

TEST(Luke, LightStrikesInTheOrderOfTheDraws) {
    BattleTest battle("H . . .\n. . . .", withHero(10));
    Probe::Log log;
    // Column by column, each from below; Luke himself is the second of the seven.
    for (const auto& [name, place] : {std::pair{"1", 4}, {"3", 5}, {"4", 1}, {"5", 6}, {"6", 2}, {"7", 7}}) {
        Probe::put(battle.cell(place), log, name);
    }
    hero().skParam = {3};
    // The seed is set once the probes are in place, so the three draws counted below belong to the
    // skill.
    setSeed(1);
    use(SkillKind::Skill);
    battle.pass(0.1f);
    EXPECT_EQ(battle.draws(), 3);
    battle.settle();
    const std::string damage = format(" %d of 0", hero().skAtk);
    // The log must keep the order of the draws, 4, 7, 5, and not that of the board.
    EXPECT_EQ(log, (Probe::Log{"4" + damage, "7" + damage, "5" + damage}));
}

TEST(Luke, HisLightGivesAlliesSkillPointsAndHurtsTheOthers) {
    const BattleSetup setup{.letters = {{'H', ours(10)}, {'A', ours(1)}}};
    for (const auto& [kind, gained] : {std::pair{SkillKind::Skill, 10}, {SkillKind::SuperSkill, 13}}) {
        BattleTest battle("H A E", setup);
        const BlockChar &ally = heroAt(battle, 1), &enemy = heroAt(battle, 2);
        // A count of 9 is more than the three units on the board, so none is missed. The super
        // skill gives 10 * 1.3, which is 13.
        hero().skParam = {9, 10, 9, 0.3f};
        use(kind);
        battle.settle();
        EXPECT_EQ(ally.spGauge, gained);
        EXPECT_EQ(ally.hp, ally.maxHp);
        EXPECT_LT(enemy.hp, enemy.maxHp);
    }
}

TEST(Luke, HisArrowsStealSkillPointsInTheLeague) {
    for (const auto& [mode, stolen] : {std::pair{StageMode::League, 5}, {StageMode::Adventure, 0}}) {
        BattleTest battle(". . E\n. E .\nH . .", withHero(10));
        BlockChar &near = heroAt(battle, 4), &far = heroAt(battle, 2);
        near.spGauge = 3;
        far.spGauge = 50;
        hero().psvParam[0] = {5};
        stage().mode = mode;
        use(SkillKind::Attack);
        battle.settle();
        // Each arrow brings him 5 points, though the near enemy has only 3 to lose and stops at
        // zero.
        EXPECT_EQ(hero().spGauge, 2 * stolen) << "all of it, even where there is less to take";
        EXPECT_EQ(near.spGauge, stolen ? 0 : 3);
        EXPECT_EQ(far.spGauge, 50 - stolen);
    }
}

}  // namespace
