/*
 * Checks a skill that moves on to another enemy and brings an ally near, and the hero's answer to
 * attacks from afar. For the answers, explode() decides whether a draw is made, and the enemy's
 * health is compared after realign() and settle(). The rows change one condition at a time against
 * the first, so each shows what alone prevents an answer.
 */
#include "Classes/InGame/Block/Hero/44.Zeus/HeroZeus.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

BattleSetup withAlly() {
    BattleSetup setup = withHero(44);
    setup.letters['A'] = ours(1);
    return setup;
}

TEST(Zeus, StrikesOnAtTheNextHeroAndCallsHisAllies) {
    BattleTest battle(
        "H r r r E\n"
        "r r r r r\n"
        "E r r r A",
        withAlly());
    // Weak handles, because the first enemy is gone by the end and is still asked about.
    const Weak<BlockBase> first = battle.at(10), second = battle.at(4), ally = battle.at(14);
    first->hp = 1000;
    second->hp = second->maxHp = 5000;
    hero().skParam = {3};
    hero().skSkill = std::make_shared<SkillZeusSkill>(&hero(), 1000);
    use(SkillKind::Skill, battle.cell(10));
    battle.settle();
    EXPECT_FALSE(first);
    // Of the three strikes of 1000, one fells the first enemy and the other two land here.
    EXPECT_EQ(second->hp, 3000);
    // The ally has come from the far corner to the cell diagonally next to the hero.
    EXPECT_EQ(battle.at(6), ally);
}

TEST(Zeus, MayAnswerTheAttackOfAHeroFromAfar) {
    using Class = BlockChar::ClassType;
    // The answer takes 1000 * 0.5. The last row has none because 5000 is all the health he has.
    const struct {
        Class from;
        int damage, kind;
        bool isAttack;
        int draws, taken;
    } rows[]{{Class::Archer, 100, kPlainHit, true, 1, 500},
             {Class::Warrior, 100, kPlainHit, true, 0, 0},
             {Class::Archer, 100, kPlainHit, false, 0, 0},
             {Class::Archer, 100, kComboHit, true, 0, 0},
             {Class::Archer, 5000, kPlainHit, true, 0, 0}};
    for (const auto& row : rows) {
        BattleTest battle("H r E", withHero(44));
        auto& enemy = static_cast<BlockChar&>(*battle.at(2));
        enemy.hp = enemy.maxHp = hero().hp = hero().maxHp = 5000;
        enemy.classType = row.from;
        enemy.currentSkill = row.isAttack ? enemy.attackSkill : enemy.skSkill;
        hero().psvParam[0] = {1.1f, 0.5f};
        hero().atk = 1000;
        hero().explode(&enemy, battle.cell(0), row.damage, row.kind);
        EXPECT_EQ(battle.draws(), row.draws);
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(enemy.hp, 5000 - row.taken);
    }
}

}  // namespace
