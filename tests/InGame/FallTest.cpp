/*
 * Sets a board's gravity going and checks who ends up where, and when. Boards are drawn as rows of
 * letters, with cells counted from 0, left to right and top to bottom. A test starts the movement
 * with align, spawn, realign or randomRespawn, lets time go by with pass or settle, then compares
 * text, positions, score or random draws. Cells change hands at once while the nodes travel after
 * them, so both are looked at.
 */
#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "engine/system/Settings.h"
#include "tests/InGame/TestHero.h"

using namespace RV;
using namespace testing;

namespace {

// Marks the stage score, so a unit that dropped for good (1000) can be told from one that came
// back (0), even once it is freed.
struct Dropper : TestHero {
    void drop(BlockBase*, BoardCell*) override { stage().score += 1000; }
};

/// A unit that drops out of the board, and may come back.
Dropper& addDropper(BattleTest& battle, int place, bool respawns) {
    auto& unit = addHero<Dropper>(battle, place, 1);
    unit.falls = true;
    unit.respawns = respawns;
    battle.board.droppableBlocks.push_back(&unit);
    return unit;
}

TEST(Fall, ALineClosesUpAndEachFallTakesItsTime) {
    // One cell takes 0.2 s and two take 0.3 s, but seven take only 0.6 s: the time does not grow
    // by 0.1 s for each further cell.
    const std::pair<std::string, float> cases[]{
        {"r\nb\ng\n.", 0.2f}, {"r\n.\n.", 0.3f}, {"r\n.\n.\n.\n.\n.\n.\n.", 0.6f}};
    for (const auto& [rows, expected] : cases) {
        BattleTest battle(rows);
        float longest = 0;
        battle.board.align(&longest);
        EXPECT_FLOAT_EQ(longest, expected) << rows;
        EXPECT_EQ(battle.at(0), nullptr);

        const int bottom = battle.board.height() - 1;
        BlockBase* lowest = battle.at(bottom);
        ASSERT_TRUE(lowest);
        battle.pass(expected - 0.1f);
        EXPECT_EQ(lowest->state, BlockState::Falling);
        battle.pass(0.15f);
        EXPECT_EQ(lowest->state, BlockState::Idle);
        battle.pass(0.3f);
        EXPECT_EQ(lowest->node->position, battle.cell(bottom)->position);
    }
}

TEST(Fall, WhoeverIsPutElsewhereStaysThere) {
    BattleTest battle("r .\n. .");
    BlockBase& unit = *battle.at(0);
    battle.board.align(nullptr);
    battle.pass(0.25f);  // it has landed, and bounces
    // The unit fell from cell 0 to cell 2; a bounce that is still running must not pull it back
    // there.
    unit.setPosition(battle.cell(1));
    battle.pass(1);
    EXPECT_EQ(unit.node->position, battle.cell(1)->position);
}

TEST(Fall, NewUnitsQueueUpBeyondTheirMaker) {
    BattleTest battle("v\n.\n.\n.", {.rail = "r g b"});
    float longest = 0;
    // The first of the rail gets the lowest cell and starts on the maker's own. The unit for place
    // 1 starts two cells above the maker, so all three fall three cells and land together after
    // 0.4 s.
    battle.board.spawn(&longest);
    EXPECT_EQ(battle.text(), "v\nb\ng\nr");
    EXPECT_FLOAT_EQ(longest, 0.4f);
    for (const int place : {3, 2, 1}) {
        const float beyond = static_cast<float>(3 - place) * kCell;
        EXPECT_EQ(battle.at(place)->node->position, battle.cell(0)->position + (Vec2{0, beyond}));
    }
}

TEST(Fall, ColumnFillsAndHandsBackOnce) {
    for (const bool isMuted : {false, true}) {
        Settings::main().set("FXPAUSE", isMuted);
        BattleTest battle("v\n.\n.\n.");
        battle.board.realign();
        // The referee hears of the filled column at 0.6 s: two ticks earlier there may be no call
        // yet, two ticks later exactly one.
        battle.pass(0.6f - 2 / kTicksPerSecond);
        EXPECT_EQ(battle.referee.updates, 0);
        battle.pass(4 / kTicksPerSecond);
        EXPECT_EQ(battle.referee.updates, 1);
        battle.settle();
        EXPECT_EQ(battle.text(), "v\nr\nr\nr");
        EXPECT_EQ(battle.draws(), 3) << "one for each landing, also when nobody hears it";
    }
    // The settings outlive the battle, so later tests would run with the changed value.
    Settings::main().set("FXPAUSE", false);
}

TEST(Fall, WhatGapsAreClosed) {
    struct Case {
        const char *before, *after;
        Gravity gravity = Gravity::Down;
    };
    // In the first case b slips diagonally under the caged R, and the left maker fills its place
    // with r. In the Left case g slides to the first column and the maker on the right adds r,
    // while the row above has no maker and keeps its gap.
    const Case cases[]{
        // a block in a cube stays: the gap below it is filled from the side
        {"v v\n"
         "b R\n"
         "g .",
         "v v\n"
         "r R\n"
         "g b"},
        // left before right
        {"v v v\n"
         "b R g\n"
         "b . g",
         "v v v\n"
         "r R g\n"
         "b b g"},
        // nothing gets past walls on both sides
        {"v v v\n"
         "# R #\n"
         "b . g",
         "v v v\n"
         "# R #\n"
         "b . g"},
        // without makers a board only closes up
        {"b . g\n"
         ". . .\n"
         "y # .",
         ". . .\n"
         "b . .\n"
         "y # g"},
        {"y b .\n"
         ". g v",
         "y b .\n"
         "g r v",
         Gravity::Left},
        {". . r\n"
         "b . .\n"
         "v v v",
         "b r r\n"
         "r r r\n"
         "v v v",
         Gravity::Up},
    };
    for (const Case& given : cases) {
        BattleTest battle(given.before, {.gravity = given.gravity});
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(battle.text(), given.after) << given.before;
    }
}

TEST(Fall, DropBoxesLetUnitsOutAndMakersBackIn) {
    struct Case {
        Gravity gravity;
        const char* before;
        int lowest;
        const char *left, *returned;
    };
    // In the first row the unit stands on cell 2, above the drop box. Once it is out, b falls from
    // 1 to 2, and cell 1 gets a new r or the returning unit, shown as ?.
    const Case cases[]{{Gravity::Down, "v\nb\n.\nu", 2, "v\nr\nb\nu", "v\n?\nb\nu"},
                       {Gravity::Up, "u\n.\nb\nv", 1, "u\nb\nr\nv", "u\nb\n?\nv"},
                       {Gravity::Left, "u . b v", 1, "u b r v", "u b ? v"},
                       {Gravity::Right, "v b . u", 2, "v r b u", "v ? b u"}};
    for (const Case& given : cases) {
        for (const bool respawns : {false, true}) {
            BattleTest battle(given.before, {.gravity = given.gravity});
            const Weak<BlockBase> unit = &addDropper(battle, given.lowest, respawns);
            battle.board.realign();
            battle.settle();
            EXPECT_EQ(battle.text(), respawns ? given.returned : given.left);
            EXPECT_EQ(static_cast<bool>(unit), respawns);
            EXPECT_EQ(stage().score, respawns ? 0 : 1000);
        }
    }
}

TEST(Fall, WhoeverWasKnockedOffComesBackOnARandomCell) {
    BattleTest battle(
        ". r\n"
        "r r\n"
        "b b");
    const std::array heroes{&addHero(battle, 0, 1), &addHero(battle, 0, 1), &addHero(battle, 0, 1)};
    for (TestHero* hero : heroes) {
        hero->clearBoardCell();
        battle.board.randomRespawnList.push_back(hero);
    }
    BlockBase* portal = battle.at(1);
    portal->category = BlockCategory::Gimmick;
    portal->typeId = kRedPortal;

    battle.board.run(battle.board.randomRespawn(Board::Return::Respawn));
    // They land one after another: one by 0.1 s, two by 0.5 s, the third by 1 s, with one draw for
    // each landing.
    battle.pass(0.1f);
    EXPECT_TRUE(heroes[2]->anchor && !heroes[1]->anchor) << "the last one first";
    battle.pass(0.4f);
    EXPECT_EQ(battle.draws(), 2);
    EXPECT_EQ(battle.text(), ". {26}\n? ?\nb b") << "neither the portal nor the lowest row is for landing";
    battle.pass(0.5f);
    EXPECT_TRUE(heroes[0]->anchor) << "as long as there is another place";
    EXPECT_EQ(battle.at(1), portal);
}

TEST(Fall, FrameRateChangesNothing) {
    const BattleSetup setup{.rail = "r b g y *"};
    BattleTest::atEveryFrameRate(
        "v v v v v\n"
        "r B . g y\n"
        ". . R r .\n"
        "b . . . G\n"
        "g . # . .\n"
        "y u . . u",
        setup, [](BattleTest& battle) {
            for (const int place : {20, 24}) addDropper(battle, place, place == 20);
            battle.board.realign();
            battle.settle();
        });
}

}  // namespace
