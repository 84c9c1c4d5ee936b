/*
 * Checks the hero's rage: how she gets it from her sword, how it ends, and what it adds to her
 * skills. doPassivOnGameBegin() puts the sword on the board, and a chain through it takes it away
 * until she has struck. The damage test skips the sword and calls setRage() itself.
 */
#include "Classes/InGame/Block/Hero/33.Yuki/HeroYuki.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

TEST(Yuki, AChainThroughHerSwordMakesHerRageForOneStrike) {
    BattleTest battle(
        "r r E\n"
        "H b b",
        withHero(33));
    auto& yuki = hero<HeroYuki>();
    yuki.doPassivOnGameBegin();
    BlockBase* sword = battle.at(0);
    ASSERT_TRUE(sword->isGimic(kYukiSword));
    // An enemy's blow must not break the sword: the same object is still in its cell.
    sword->explode(battle.at(2), battle.cell(0), 1000, kPlainHit);
    EXPECT_EQ(battle.at(0), sword);

    // Cell 0 holds the sword, so this chain leads through it.
    battle.drag({3, 0, 1});
    battle.pass(2);
    EXPECT_TRUE(yuki.isRaging());
    EXPECT_FALSE(sword->anchor);
    battle.aim(2);
    battle.settle();
    EXPECT_FALSE(yuki.isRaging());
    EXPECT_TRUE(sword->anchor && sword->node->visible);
}

TEST(Yuki, IsCalmInTheNextRoom) {
    BattleTest battle(
        "r r E\n"
        "H b b",
        withHero(33));
    auto& yuki = hero<HeroYuki>();
    // Readied before the room begins, to show that doPassivOnGameBegin() clears what was left from
    // the room before.
    yuki.setRageReady();
    yuki.doPassivOnGameBegin();
    EXPECT_EQ(yuki.doPassivOnJumpDone(), 0) << "the sword of this room has not been touched";
}

TEST(Yuki, IsStrongerUnhurtAndInRage) {
    const struct {
        SkillKind kind;
        bool rages;
        int hurt, loss;
    } rows[]{{SkillKind::Attack, false, 1, 1000},       {SkillKind::Attack, false, 0, 1150},
             {SkillKind::Attack, true, 0, 1450},        {SkillKind::Skill, false, 0, 3 * 1150},
             {SkillKind::Skill, true, 0, 3 * 1550},     {SkillKind::SuperSkill, false, 0, 3 * 1350},
             {SkillKind::SuperSkill, true, 0, 3 * 1750}};
    for (const auto& row : rows) {
        BattleTest battle("H E", withHero(33));
        auto& yuki = hero<HeroYuki>();
        BlockBase* enemy = battle.at(1);
        enemy->hp = enemy->maxHp = 1000000;
        // A single lost point is enough to cost her the bonus for being unhurt.
        yuki.hp -= row.hurt;
        yuki.psvParam = {{{0.15f}, {0.3f}}};
        // The rates are added, not multiplied. Unhurt gives 0.15, and rage adds 0.3 to an attack,
        // 1000 * 1.45, but 0.4 to a skill, 1000 * 1.55. The super skill has 0.2 when calm and 0.6
        // in rage, and both skills hit three times.
        yuki.skParam = {0.4f, 0.2f, 0.6f};
        yuki.attackSkill = std::make_shared<SkillYukiAttack>(&yuki, 1000);
        yuki.skSkill = std::make_shared<SkillYukiSkill>(&yuki, 1000);
        yuki.superSkSkill = std::make_shared<SkillYukiSuperSkill>(&yuki, 1000);
        if (row.rages) yuki.setRage();
        use(row.kind);
        battle.settle();
        EXPECT_EQ(enemy->maxHp - enemy->hp, row.loss);
    }
}

}  // namespace
