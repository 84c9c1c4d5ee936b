/*
 * Tests hero 36, who leaves a block behind when he jumps and recolours a square of the board with
 * his skills.
 */
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

TEST(DrNox, LeavesARainbowBlockWhereHeJumpsFrom) {
    BattleTest battle("H r r", withHero(36));
    battle.drag({0, 1});
    battle.pass(1);
    EXPECT_EQ(battle.text(), "* H r");
    EXPECT_TRUE(battle.at(0)->node->visible);
}

TEST(DrNox, PaintsTheSquareAndPoisonsWithTheSuperSkill) {
    for (const auto& [kind, poisons] : {std::pair{SkillKind::Skill, 0u}, {SkillKind::SuperSkill, 1u}}) {
        BattleTest battle(
            "b g . y\n"
            "E Y r y\n"
            "# H y y",
            withHero(36));
        // The enemy has to outlive the skill, as its dots are counted afterwards.
        battle.at(4)->maxHp = battle.at(4)->hp = 1000000;
        hero().skParam = {2, 0.2f};
        use(kind, battle.cell(5));
        battle.pass(1.3f);
        // The square is the three by three around place 5. Its coloured blocks turn to r and its
        // empty cell is filled, but enemy, wall and hero stay; the last column lies outside.
        EXPECT_EQ(battle.text(),
                  "r r r y\n"
                  "E r r y\n"
                  "# H r y");
        EXPECT_EQ(battle.at(4)->dots.size(), poisons);
        battle.settle();
    }
}

}  // namespace
