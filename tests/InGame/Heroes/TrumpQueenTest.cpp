/*
 * Checks the cards and soldiers that the hero puts on the board, and the revenge for her death.
 * They are found by their gimmick ids while the battle is stopped partway, and must be gone once
 * it has settled. Enemies are given a great deal of health, so that the damage can be read as a
 * loss instead of ending in a death.
 */
#include "Classes/InGame/Block/Hero/39.TrumpQueen/HeroTrumpQueen.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

Units cards(BattleTest& battle, int id) {
    return battle.board.getBlocks([id](const BlockBase* unit) { return unit->isGimic(id); });
}

/// Somebody who can take much.
BlockBase& harden(BlockBase& unit) {
    unit.maxHp = unit.hp = 1000000;
    return unit;
}

// Counts from maxHp, so it gives the damage taken only if the unit began full, as harden() leaves
// it.
int lossOf(const BlockBase& unit) {
    return unit.maxHp - unit.hp;
}

TEST(TrumpQueen, HerCardStrikesAlongItsRowAndColumn) {
    BattleTest battle(
        "E # # E\n"
        "H r # E",
        withHero(39));
    const BlockBase &above = harden(*battle.at(0)), &aside = harden(*battle.at(7));
    hero().atk = 1000;
    // Two enemies are struck together; the bonus for several targets would otherwise come on top
    // of 1000 * 0.3.
    hero().multiAtk = 0;
    hero().psvParam[1] = {0.3f};
    // Cells 0 and 7 share a column and a row with cell 4, which she leaves here, so a card in that
    // cell reaches both.
    battle.drag({4, 5});
    battle.pass(1);
    ASSERT_EQ(cards(battle, 1010).size(), 1u);
    battle.aim(3);
    battle.settle();
    EXPECT_TRUE(cards(battle, 1010).empty());
    EXPECT_EQ(lossOf(above), 300);
    EXPECT_EQ(lossOf(aside), 300);
}

TEST(TrumpQueen, SoldiersRiseAlongHerWay) {
    for (const auto& [kind, lance, arrow] :
         {std::tuple{SkillKind::Skill, 1000, 400}, {SkillKind::SuperSkill, 1500, 600}}) {
        BattleTest battle("E . . . . H E", withHero(39));
        BlockBase &prey = harden(*battle.at(0)), &other = harden(*battle.at(6));
        // maxHp follows hp down, so that lossOf() still starts from 0.
        prey.maxHp = --prey.hp;  // the weaker one
        hero().multiAtk = 0;
        hero().skParam = {2, 0.4f, 1, 0.5f};
        hero().skSkill = std::make_shared<SkillTrumpQueenSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillTrumpQueenSuperSkill>(&hero(), 1000);
        // No chain is dragged in this test, so the way she came is filled in by hand.
        for (const int place : {1, 2, 3, 4}) battle.board.path.push_back(battle.cell(place));
        use(kind);
        battle.pass(1.2f);
        EXPECT_EQ(cards(battle, 1013).size(), 1u);
        EXPECT_EQ(cards(battle, 1012).size(), 2u);
        battle.settle();
        // One lance and two arrows all go to the weaker enemy: 1000 + 2 * 400 = 1800, or 1500 + 2
        // * 600 = 2700. An arrow is 0.4 of the lance.
        EXPECT_EQ(lossOf(prey), lance + 2 * arrow);
        EXPECT_EQ(lossOf(other), 0);
        EXPECT_EQ(battle.text(), "E . . . . H E");
    }
}

TEST(TrumpQueen, IsAvengedWhileHerSideFightsOn) {
    for (const bool hasAlly : {true, false}) {
        BattleSetup setup = withHero(39);
        setup.letters['A'] = ours(1);
        BattleTest battle(hasAlly ? "H r E A" : "H r E r", setup);
        BlockBase& enemy = harden(*battle.at(2));
        hero().atk = 1000;
        hero().psvParam[0] = {0.8f};
        // Far more than her health, so she falls at once; with an ally left, the enemy then pays
        // 1000 * 0.8.
        hero().explode(&enemy, battle.cell(0), 1000000, kPlainHit);
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(lossOf(enemy), hasAlly ? 800 : 0);
    }
}

}  // namespace
