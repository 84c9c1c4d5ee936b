/*
 * Follows the mummies of hero 34, which rise where he has been or along a set path and then pick
 * their victims by HP. Both tests start two enemies at full but unequal HP, so the loss of each
 * one tells which mummies chose it.
 */
#include "Classes/InGame/Block/Hero/34.Gogoing/HeroGogoing.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

/// Gives an enemy so much HP.
BlockBase& enemyOf(const BattleTest& battle, int place, int hp) {
    // HP and maxHp are set together, because lossOf() measures from maxHp.
    BlockBase& enemy = *battle.at(place);
    enemy.hp = enemy.maxHp = hp;
    return enemy;
}

int lossOf(const BlockBase& unit) {
    return unit.maxHp - unit.hp;
}

TEST(Gogoing, TheMummyHeLeavesRunsAtTheWeakestEnemy) {
    BattleTest battle(
        "E E #\n"
        "r # #\n"
        "H r r",
        withHero(34));
    const BlockBase &strong = enemyOf(battle, 0, 5000), &weak = enemyOf(battle, 1, 4000);
    hero().atk = 1000;
    hero().psvParam[0] = {0.3f};
    battle.drag({6, 7});
    battle.aim(3);
    battle.settle();
    EXPECT_EQ(lossOf(strong), 0);
    EXPECT_EQ(lossOf(weak), 300);
    // The strong enemy started at the top of this column. It comes down two cells once the mummy
    // at 6 and the block at 3 are gone.
    EXPECT_EQ(battle.at(6), &strong) << "who falls into the gap";
}

TEST(Gogoing, MummiesRiseAlongHisWay) {
    for (const auto& [kind, big, small] :
         {std::tuple{SkillKind::Skill, 1000, 300}, {SkillKind::SuperSkill, 1400, 420}}) {
        BattleTest battle("E H r r r r E", withHero(34));
        // The two are so far apart that no hit changes which is the weaker, and neither can fall.
        const BlockBase &strong = enemyOf(battle, 0, 2000000), &weak = enemyOf(battle, 6, 1000000);
        battle.board.path = {battle.cell(2), battle.cell(3), battle.cell(4), battle.cell(5)};
        // A small mummy deals 1000 * 0.3, and the super skill raises both sizes by 0.4: 1400 and
        // 420. The strong enemy takes one big hit, the weak one two small hits.
        hero().skParam = {1, 1.5f, 0.3f, 0.4f};
        hero().skSkill = std::make_shared<SkillGogoingSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillGogoingSuperSkill>(&hero(), 1000);
        use(kind);
        battle.settle();
        EXPECT_EQ(lossOf(strong), big);
        EXPECT_EQ(lossOf(weak), 2 * small);
        EXPECT_EQ(battle.text(), "E H . r r r E") << "only a big one takes the place of a block";
    }
}

}  // namespace
