/*
 * Hits obstacles and items on small text boards, or lets the board realign, and compares what
 * becomes of them. A direct hit is judged at once; what falls, burns or opens needs realign() and
 * then settle() before the board is read. Places count from the top left, row by row.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "tests/InGame/TestHero.h"

using namespace RV;
using namespace testing;

namespace {

/// What a light hit has done.
std::string outcome(const BattleTest& battle, const BlockBase& unit, int id) {
    // The first answer that fits wins, so a unit that lost hp and changed its type as well is
    // "hurt". An empty answer means that none of this happened.
    if (!unit.isLive()) return "breaks";
    if (unit.hp < unit.maxHp) return "hurt";
    if (unit.typeId != id) return "turns";
    const Units& lit = battle.board.armedUnits;
    return std::find(lit.begin(), lit.end(), &unit) == lit.end() ? "" : "lit";
}

TEST(Gimmick, WhoseHitsItFeels) {
    const struct {
        int id;
        std::string hero, enemy, nobody;
        const char* what;
    } rows[]{
        {1, "hurt", "", "", "potion"},
        {2, "hurt", "", "", "shield"},
        {3, "breaks", "breaks", "breaks", "apple"},
        {4, "turns", "turns", "turns", "chicken"},
        {5, "breaks", "breaks", "breaks", "plucked chicken"},
        {6, "breaks", "breaks", "breaks", "shocked chicken"},
        {7, "hurt", "hurt", "hurt", "pig"},
        {14, "hurt", "hurt", "hurt", "stone brick"},
        {15, "hurt", "", "", "holy grail"},
        {16, "breaks", "breaks", "breaks", "colourless block"},
        {17, "", "", "", "iron plate"},
        {21, "lit", "", "", "bomb"},
        {22, "", "", "", "time poison"},
        {23, "", "", "", "key"},
        {26, "", "", "", "portal"},
        {28, "", "", "", "open door"},
        {29, "", "", "", "locked door"},
        {30, "lit", "lit", "lit", "random box"},
        {31, "", "", "", "ring"},
        {36, "", "", "", "fire"},
    };
    for (const auto& row : rows) {
        // Three of a kind for three attackers: each unit is hit once, so no result carries over to
        // the next.
        const std::string unit = format("{%d} ", row.id);
        BattleTest battle(unit + unit + unit + ". .");
        teams().getPlayerTeamInfo()->takesItems = true;
        TestHero &hero = addHero(battle, 3, 1), &enemy = addHero(battle, 4, 2);
        const auto hitBy = [&](BlockBase* attacker, int place) {
            BlockBase& target = *battle.at(place);
            target.explode(attacker, battle.cell(place), 100, kPlainHit);
            return outcome(battle, target, row.id);
        };
        EXPECT_EQ(hitBy(&hero, 0), row.hero) << row.what;
        EXPECT_EQ(hitBy(&enemy, 1), row.enemy) << row.what;
        EXPECT_EQ(hitBy(nullptr, 2), row.nobody) << row.what;
    }
}

// Only time passes here, without realign(): the death alone has to take the picture away.
TEST(Gimmick, WhatMakesRoomIsNotSeenAnyMore) {
    for (const char* board : {"{1}", "{26}", "{30}"}) {
        BattleTest battle(board);
        const Weak<Node> picture = battle.at(0)->node;
        battle.at(0)->die();
        battle.pass(1);
        EXPECT_FALSE(picture) << board;
    }
}

// Neither half is enough, even at 9999: not the landing without a boss, and not a boss's plain
// hit. Together they break the iron with a damage of 1.
TEST(Obstacle, OnlyABossThatLandsBreaksIron) {
    BattleTest battle("{17} .");
    TestHero& boss = addHero(battle, 1, 2);
    BlockBase& iron = *battle.at(0);
    iron.explode(&boss, battle.cell(0), 9999, kBossLanding);
    boss.category = BlockCategory::Boss;
    iron.explode(&boss, battle.cell(0), 9999, kPlainHit);
    EXPECT_TRUE(iron.isLive());
    iron.explode(&boss, battle.cell(0), 1, kBossLanding);
    EXPECT_FALSE(iron.isLive());
}

TEST(Obstacle, FireBurnsTheHeroAboveIt) {
    const struct {
        std::string before, after;
        bool burns;
    } rows[]{
        {"H\n.\n{36}", ".\n.\nH", true},
        {"H\nr\n{36}", "H\nr\n{36}", false},
        {".\n.\n{36}", ".\n.\n{36}", false},
    };
    for (const auto& row : rows) {
        BattleTest battle(row.before);
        // Null on the board without a hero, which skips the hp check. The other rows expect a loss
        // of hpShare(0.2f) when the hero comes down on the fire, and none while r lies between.
        const Weak<BlockBase> hero = battle.at(0);
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(battle.text(), row.after);
        if (hero) EXPECT_EQ(hero->hp, hero->maxHp - (row.burns ? hero->hpShare(0.2f) : 0));
    }
}

TEST(Obstacle, ABurntFireLeavesItsSide) {
    BattleTest battle("H\n.\nF", {.letters = {{'F', {.type = BlockCategory::Gimmick, .id = 36, .team = 2}}}});
    battle.board.realign();
    battle.settle();
    EXPECT_THAT(teams().getTeamInfo(2)->units, IsEmpty());
}

TEST(Obstacle, IceTakesAlongWhatItHides) {
    BattleTest battle("{19} r\nH b");
    BlockBase& ice = *battle.at(0);
    ice.setRemainLife(1);
    // Created without a cell and put into that of the ice by hand. After the throw the ice is on
    // place 1, and its last hit leaves the 7 there, so the hidden unit has travelled along.
    battle.cell(0)->hidden = BlockBase::create(nullptr, BlockCategory::Gimmick, 7);
    battle.board.throwOff(&ice, 1, 1);
    battle.board.realign();
    battle.settle();
    EXPECT_EQ(battle.text(), ". {19}\nH b");
    ice.explode(battle.at(2), battle.cell(1), 1, kPlainHit);
    battle.board.realign();
    battle.settle();
    EXPECT_EQ(battle.text(), ". {7}\nH b");
}

// --- ways out ---

TEST(Door, OpensToOneKeyOfEachColour) {
    // Rows of six: the keys lie on 6 to 8, the hero on 9, r on 10 and the doors on 11 and 17. The
    // second set has 23 twice and no 25, so the number of keys alone doesn't open anything.
    const struct {
        std::string keys;
        bool opens;
    } rows[]{{"{23} {24} {25}", true}, {"{23} {24} {23}", false}};
    for (const auto& row : rows) {
        BattleTest battle("v v v # # #\n" + row.keys +
                          " H r {29}\n"
                          "u u u # # {29}");
        EXPECT_THAT(battle.chainFrom(10), IsEmpty());
        battle.board.realign();
        battle.settle();
        for (const int door : {11, 17}) EXPECT_EQ(battle.at(door)->isGimic(kOpenDoor), row.opens);
        if (!row.opens) continue;

        const Weak<BlockBase> hero = battle.at(9);
        // The chain runs from the hero over r into the door.
        battle.drag({9, 10, 11});
        battle.settle();
        EXPECT_TRUE(hero->isEscaped);
        EXPECT_THAT(battle.chainFrom(11), IsEmpty());
    }
}

}  // namespace
