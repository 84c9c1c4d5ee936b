/*
 * Checks the areas that a hero lays on the board: damage done inside is echoed once, and his
 * side's areas vanish when he falls. The blows are dealt by calling explode() directly, and the
 * echo is looked for after a realign() has settled. A rival of the same kind on the other side
 * shows that the two sides are kept apart.
 */
#include "tests/InGame/HeroPlay.h"

using namespace RV;
using namespace testing;

namespace {

/// V is a second one, on the other side; he stands first, and so sends the bats.
BattleSetup withRival() {
    BattleSetup setup = withHero(28);
    setup.letters['V'] = theirs(28);
    return setup;
}

TEST(VampireX, WhatHisSideDealsInHisAreaStrikesAgainOnce) {
    for (const char* row : {"r E H r", "V E H r"}) {
        BattleTest battle(row, withRival());
        BlockBase& enemy = *battle.at(1);
        hero().addAODEffect(AODInfo::Kind::Debuff, 0.4f, 2, nullptr, nullptr, {battle.cell(1)});
        enemy.hp = 2000;
        for (const int damage : {300, 450}) enemy.explode(&hero(), battle.cell(1), damage, kPlainHit);
        battle.board.realign();
        battle.settle();
        // The echo is 0.4 of both blows together: 0.4 * 750 = 300.
        EXPECT_EQ(enemy.hp, 2000 - 750 - 300) << row;
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(enemy.hp, 2000 - 750 - 300) << "an echo has none of its own";
    }
}

TEST(VampireX, EveryAreaOfHisSideGoesWithHim) {
    const BattleTest battle("V E H r", withRival());
    const auto& areas = stage().getCurrentRoom()->aodList;
    // One area from the rival and two from the hero, all on the same cell.
    for (BlockBase* unit : {battle.at(0), battle.at(2), battle.at(2)}) {
        unit->addAODEffect(AODInfo::Kind::Debuff, 0.4f, 2, nullptr, nullptr, {battle.cell(1)});
    }
    hero().explode(&hero(), battle.cell(2), hero().hp, kPlainHit);
    EXPECT_THAT(areas, SizeIs(3)) << "his own side does him no harm";
    // The blow from his own side took nothing, so hero().hp is still full and this one is deadly.
    // It takes his two areas and leaves the rival's.
    hero().explode(battle.at(1), battle.cell(2), hero().hp, kPlainHit);
    ASSERT_THAT(areas, SizeIs(1));
    EXPECT_EQ(areas.front()->teamId, 2);
}

TEST(VampireX, GainsSkillPointsWhenHisSideIsAttacked) {
    BattleTest battle("H E r", withHero(28));
    auto& enemy = static_cast<BlockChar&>(*battle.at(1));
    hero().psvParam[0] = {4};
    hero().spGauge = 0;
    // The skill comes first, while the gauge is still 0, so the 4 points can only be from the
    // attack.
    for (const auto& [skill, points] : {std::pair{enemy.skSkill, 0}, {enemy.attackSkill, 4}}) {
        enemy.currentSkill = skill;
        hero().explode(&enemy, battle.cell(0), 1, kPlainHit);
        EXPECT_EQ(hero().spGauge, points);
    }
}

}  // namespace
