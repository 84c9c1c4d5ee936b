/*
 * Tests hero 19, whose skills turn him into a bomb that goes off through the passive, and only
 * when his own side's turn begins.
 */
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

TEST(D3000, IsABombUntilHisSidesNextTurn) {
    for (const auto& [kind, damage] : {std::pair{SkillKind::Skill, 1000}, {SkillKind::SuperSkill, 1500}}) {
        BattleTest battle("H r b E", withHero(19));
        BlockBase& enemy = *battle.at(3);
        hero().skAtk = 1000;
        hero().skParam = {0.5f};
        EXPECT_EQ(hero().doPassivOnTeamReady(), 0) << "he is none yet";
        use(kind);
        battle.settle();

        teams().currentTeamId = 2;
        EXPECT_EQ(hero().doPassivOnTeamReady(), 0) << "not in the others' turn";
        teams().currentTeamId = 1;
        // Read only now, so that just the explosion is measured: 1000 for the skill, and 1500 with
        // the 0.5 of the super skill.
        const int hp = enemy.hp;
        const float seconds = hero().doPassivOnTeamReady();
        battle.pass(seconds);
        EXPECT_EQ(enemy.hp, hp - damage);
        EXPECT_EQ(hero().doPassivOnTeamReady(), 0) << "he is himself again";
    }
}

}  // namespace
