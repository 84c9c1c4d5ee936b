/*
 * Checks a skill that strikes turns later and the hero's answer to attacks from close by. Turns
 * are begun by hand, by setting the side and calling doPassivOnTeamReady(), so that each stage of
 * the delayed strike can be seen. For the answers, explode() makes the draw at once, and the
 * damage is looked at after realign() and settle().
 */
#include "Classes/InGame/Block/Hero/46.Zard/HeroZard.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Zard, TheGenieStrikesWhenHerSideIsInTurnAgain) {
    for (const auto& [kind, damage] : {std::pair{SkillKind::Skill, 1500}, {SkillKind::SuperSkill, 1800}}) {
        BattleTest battle("H .", withHero(46));
        Probe::Log log;
        Probe::put(battle.cell(1), log, "side");
        // The skill strikes with 1000 * 1.5 and the super skill with 1000 * 1.8.
        hero().skParam = {0.5f, 0.2f, 0.8f};
        hero().skAtk = 1000;
        use(kind);
        battle.settle();
        // Begins a turn for one side and lets pass the seconds that the hero asks for, so that
        // what she started is over when the log is read.
        const auto begin = [&battle](int side) {
            teams().currentTeamId = side;
            const float seconds = hero().doPassivOnTeamReady();
            battle.pass(seconds);
            return seconds;
        };
        // Her own side's turn does nothing until the enemy's has come: the enemy's turn takes 2.5
        // seconds without a hit, and the next one of hers brings the strike.
        EXPECT_EQ(begin(1), 0) << "still a lamp";
        EXPECT_EQ(begin(2), 2.5f);
        EXPECT_EQ(log, Probe::Log{});
        EXPECT_EQ(begin(1), 1.5f);
        EXPECT_EQ(log, Probe::Log{kx::format("side %d of 0", damage)});
        EXPECT_EQ(begin(2), 0) << "herself again";
    }
}

TEST(Zard, MayAnswerTheAttackOfAHeroBesideHerInTheEnemysTurn) {
    using Class = BlockChar::ClassType;
    const struct {
        // The assassin's skill still costs a draw but is not struck back. The others without an
        // answer draw nothing: an archer, a turn of her own side, and a follow-up hit.
        Class from;
        int side, kind;
        bool isAttack;
        int draws, taken;
    } rows[]{{Class::Warrior, 2, kPlainHit, true, 1, 500},
             {Class::Assassin, 2, kPlainHit, false, 1, 0},
             {Class::Archer, 2, kPlainHit, true, 0, 0},
             {Class::Warrior, 1, kPlainHit, true, 0, 0},
             {Class::Warrior, 2, kFollowUpHit, true, 0, 0}};
    for (const auto& row : rows) {
        BattleTest battle("H E", withHero(46));
        auto& enemy = static_cast<BlockChar&>(*battle.at(1));
        enemy.hp = enemy.maxHp = hero().hp = hero().maxHp = 5000;
        enemy.classType = row.from;
        enemy.currentSkill = row.isAttack ? enemy.attackSkill : enemy.skSkill;
        // The answer deals half of her atk, 1000 * 0.5.
        hero().psvParam[0] = {1, 0.5f};
        hero().atk = 1000;
        teams().currentTeamId = row.side;
        hero().explode(&enemy, battle.cell(0), 100, row.kind);
        EXPECT_EQ(battle.draws(), row.draws);
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(enemy.hp, 5000 - row.taken);
    }
}

TEST(Zard, TwoOfThemAnswerAnAttackThatTheFirstAnswerEnds) {
    BattleTest battle("H E H", withHero(46));
    auto& enemy = static_cast<BlockChar&>(*battle.at(1));
    // The first answer of 500 fells the enemy, so the second one is left without its target.
    enemy.hp = 1;
    enemy.classType = BlockChar::ClassType::Warrior;
    enemy.currentSkill = enemy.attackSkill;
    teams().currentTeamId = 2;
    // Walks over a list built for this loop, not over the team's own.
    for (BlockBase* zard : Units(teams().getTeamInfo(1)->units)) {
        zard->hp = zard->maxHp = 5000;
        zard->psvParam[0] = {2, 0.5f};
        zard->atk = 1000;
        zard->explode(&enemy, zard->getCell(), 100, kPlainHit);
    }
    battle.board.realign();
    battle.settle();
    EXPECT_FALSE(battle.at(1));
}

}  // namespace
