/*
 * Breaks items or lets them fall out of the board, and checks who gets the hp, the shield or the
 * points. Breaking has two steps: the item leaves its cell with the hit, and the hero is looked at
 * after some time has passed, wherever they stand by then. For what falls out, the hero taken up
 * on the board is the one who may gain.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "tests/InGame/TestHero.h"

using namespace RV;
using namespace testing;

namespace {

/// Breaks the item on the first place in the name of the hero behind it.
BlockChar& breakItem(const BattleTest& battle) {
    teams().getPlayerTeamInfo()->takesItems = true;
    // The cast throws if place 1 holds no BlockChar. Hp and gauge are set so that the tests know
    // where they start.
    auto& hero = dynamic_cast<BlockChar&>(*battle.at(1));
    hero.hp = 100;
    hero.spGauge = 0;
    battle.at(0)->explode(&hero, battle.cell(0), 9999, kPlainHit);
    return hero;
}

TEST(Pickup, RewardsWhoBrokeItWhereverItIs) {
    // The amount is a share of hp for 1 and plain points for 15, where 30.7 becomes 30.
    const struct {
        int id;
        float amount;
        bool heals, shields;
        int points;
    } rows[]{{1, 0.3f, true, false, 0}, {2, 0, false, true, 0}, {15, 30.7f, false, false, 30}};
    for (const auto& row : rows) {
        BattleTest battle(format("{%d} H .", row.id));
        battle.at(0)->skParam[0] = row.amount;
        BlockChar& hero = breakItem(battle);
        EXPECT_EQ(battle.at(0), nullptr) << "its cell is free at once";
        // Moves the hero between the hit and the reward.
        hero.setBoardCell(battle.cell(2));
        battle.pass(2);
        EXPECT_EQ(hero.hp, row.heals ? 100 + hero.hpShare(row.amount) : 100);
        EXPECT_EQ(hero.isShielded, row.shields);
        EXPECT_EQ(hero.spGauge, row.points);
    }
}

TEST(Pickup, TheDeadGetNothing) {
    for (const char* board : {"{1} H", "{2} H", "{15} H"}) {
        BattleTest battle(board);
        // The hero dies after breaking the item and before any time passes, so the reward finds
        // nobody alive.
        breakItem(battle).explode(nullptr, nullptr, 9999, kPlainHit);
        battle.pass(1);
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(battle.text(), ". .");
    }
}

TEST(Food, AChickenOutlivesAShock) {
    BattleTest battle("{4} . .");
    TestHero &hero = addHero(battle, 1, 1), &ally = addHero(battle, 2, 2);
    BlockBase& chicken = *battle.at(0);
    teams().addBlock(2, &chicken);
    // A hit from its own side changes nothing; each shock by the hero moves the chicken one form
    // on, from 4 to 5 to 6. One more shock breaks it and pays the points.
    const struct {
        BlockBase* attacker;
        int kind, form;
    } hits[]{{&ally, kPlainHit, 4}, {&hero, kShockHit, 5}, {&hero, kShockHit, 6}};
    for (const auto& hit : hits) {
        chicken.explode(hit.attacker, battle.cell(0), 100, hit.kind);
        EXPECT_EQ(chicken.typeId, hit.form);
    }
    chicken.explode(&hero, battle.cell(0), 100, kShockHit);
    EXPECT_EQ(hero.gainedSp, chicken.giveSkPoint);
    EXPECT_EQ(battle.at(0), nullptr);
}

TEST(Food, WhatFallsOutGoesToTheHeroInPlay) {
    for (const int id : {3, 22, 23, 31}) {
        BattleTest battle(format("v #\n{%d} .\nu #", id));
        TestHero& hero = addHero(battle, 3, 1);
        // Read beforehand, as the unit is gone once the board has realigned.
        const int points = battle.at(2)->giveSkPoint, score = battle.at(2)->score;
        battle.board.takeUp(hero);
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(battle.text(), "v #\nr ?\nu #");
        EXPECT_GT(points, 0);
        EXPECT_EQ(hero.gainedSp, points);
        EXPECT_EQ(stage().score, score);
    }
}

TEST(Gimmick, MostThatFallsOutIsNobodysMerit) {
    for (const int id : {1, 2, 9, 15}) {
        BattleTest battle(format("v #\n{%d} .\nu #", id));
        TestHero& hero = addHero(battle, 3, 1);
        BlockBase* unit = battle.at(2);
        // Gives it points, so that a wrong reward would show in gainedSp.
        unit->giveSkPoint = 10;
        unit->falls = true;
        unit->respawns = false;
        battle.board.droppableBlocks = {unit};
        battle.board.takeUp(hero);
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(battle.text(), "v #\nr ?\nu #");
        EXPECT_EQ(hero.gainedSp, 0) << id;
    }
}

}  // namespace
