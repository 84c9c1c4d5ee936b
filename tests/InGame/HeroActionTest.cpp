/*
 * Takes heroes through their turns: using a skill, joining a combo and acting for the AI. The
 * player's heroes are moved with drag() and aim(), and some states are set by hand to reach a
 * certain moment. Afterwards the skill gauge, the enemy's HP and the combo queue show what was
 * really done.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

BlockChar& heroAt(const BattleTest& battle, int place) {
    return dynamic_cast<BlockChar&>(*battle.at(place));
}

TEST(HeroSkill, TheBestOneThatTheGaugePaysFor) {
    // A skill costs 50 points and the super skill 100. With 99 only the smaller one can be paid,
    // which leaves 49; with 100 the super skill is taken and nothing is left.
    const struct {
        int points, left;
        bool acts;
    } rows[]{{49, 49, false}, {50, 0, true}, {99, 49, true}, {100, 0, true}};
    for (const auto& row : rows) {
        BattleTest battle(
            "H r b\n"
            "b E g");
        BlockChar& hero = heroAt(battle, 0);
        battle.drag({0, 1});
        hero.spGauge = row.points;
        hero.skill();
        EXPECT_EQ(hero.spGauge, row.points) << "not on its way";
        battle.pass(2);
        hero.skill();
        EXPECT_EQ(hero.spGauge, row.left);
        EXPECT_EQ(hero.state == BlockState::Attacking, row.acts);
        // A hero whose skill was refused still owes its attack, so the turn has to be finished by
        // aiming at the enemy on cell 4.
        if (!row.acts) battle.aim(4);
        battle.settle();
    }
}

TEST(HeroSkill, NothingToAimAtCostsNothing) {
    BattleTest battle("H r", {.letters = {{'H', ours(2)}}});
    BlockChar& archer = heroAt(battle, 0);
    archer.state = BlockState::AimAttack;
    battle.board.waitFor(Board::Play::Aim);
    archer.spGauge = archer.skillCost;
    struct NeedsTarget : Skill {
        using Skill::Skill;
        Act act(BoardCell*) override { co_return; }
    };
    archer.skSkill = std::make_shared<NeedsTarget>(&archer, 100, SkillKind::Skill);
    // The notice is added to the ui node, so the test lends it a layer whose children can be
    // counted after two attempts.
    battle.board.sceneNodes.ui = battle.board.layer(Layer::Fx);
    archer.skill();
    archer.skill();
    EXPECT_EQ(battle.board.sceneNodes.ui->children().size(), 1u) << "one notice at a time";
    EXPECT_EQ(archer.state, BlockState::AimAttack);
    EXPECT_EQ(archer.spGauge, archer.skillCost);
    EXPECT_EQ(archer.attackTimes, 1);
}

TEST(HeroCombo, WhoWaitsJoinsTheStrikeOfATeammate) {
    BattleTest battle(
        "H r H #\n"
        "# # E H");
    BlockChar &striker = heroAt(battle, 0), &first = heroAt(battle, 2), &second = heroAt(battle, 7);
    const BlockChar& enemy = heroAt(battle, 6);
    const int hp = enemy.hp;
    for (BlockChar* hero : {&first, &second}) hero->comboReady();
    // The two bonuses add up: 1 + 0.5 + 0.25 is the 7/4 expected below. The second hero strikes
    // with its plain comboAtk, and the striker's own blow has no part in the enemy's loss.
    first.addIncreaseComboAtk(1, 0.5f, 1);
    first.addIncreaseComboAtk(2, 0.25f, 1);

    battle.drag({0, 1});
    battle.aim(2);
    battle.settle();
    EXPECT_EQ(enemy.hp, hp - first.comboAtk * 7 / 4 - second.comboAtk);
    EXPECT_EQ(battle.board.comboCount, 2) << "the second joined the first one's blow";
    EXPECT_FALSE(first.comboReadyFlag || second.comboReadyFlag);
    EXPECT_TRUE(striker.comboReadyFlag) << "others may still strike";
}

TEST(HeroCombo, WhoJoinsAComboStrikesAfterThoseWhoWait) {
    BattleTest battle("H A # B", {.letters = {{'A', ours(3)}, {'B', ours(7)}}});
    heroAt(battle, 1).comboReady();
    battle.board.comboQueue = {battle.at(0), battle.at(3)};
    battle.board.realign();
    // Short steps stop the clock soon after the waiting hero has joined, before the queue moves
    // on. By then the hero on cell 0 has left it, and the one who joined stands behind the hero
    // from cell 3.
    for (int i = 0; i < 100 && heroAt(battle, 1).comboReadyFlag; ++i) battle.pass(0.02f);
    EXPECT_THAT(battle.board.comboQueue, ElementsAre(battle.at(3), battle.at(1)));
    battle.settle();
}

// --- played by the AI ---

TEST(HeroOfTheAI, WalksItsPathAndStrikes) {
    const struct {
        const char* what;
        int hero, points, left;
        bool hits;
    } rows[]{
        {"a blow", 1, 0, 0, true},
        {"the best skill", 1, 100, 0, true},
        {"nothing to aim at in a single row", 2, 100, 100, false},
    };
    for (const auto& row : rows) {
        BattleTest battle("A r r H", {.letters = {{'A', theirs(row.hero)}}});
        BlockChar &hero = heroAt(battle, 0), &target = heroAt(battle, 3);
        hero.spGauge = row.points;
        // The path begins with the hero itself and ends on cell 2, next to the target. In the last
        // row the hero still walks there, but keeps its 100 points and hurts nobody.
        hero.pathBlocks = {&hero, battle.at(1), battle.at(2)};
        hero.aiTargetCell = target.getCell();
        battle.board.takeUp(hero);
        hero.showPath();
        battle.settle();
        EXPECT_EQ(battle.at(2), &hero) << row.what;
        EXPECT_EQ(hero.spGauge, row.left) << row.what;
        EXPECT_EQ(target.hp < target.maxHp, row.hits) << row.what;
    }
}

}  // namespace
