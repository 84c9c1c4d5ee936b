/*
 * Checks how a cell finds its neighbours and how a landing cell near a target is picked, on small
 * boards drawn as text. Places count row by row from 0 at the top left, and found cells are turned
 * back into such places to be compared. The directions depend on the board's orientation, which a
 * test may change between two lookups.
 */
#include "tests/InGame/BattleTest.h"

using namespace RV;

namespace {

const std::string kEmpty3x3 = ". . .\n. . .\n. . .";

TEST(Cell, DirectionsTurnWithGravity) {
    struct Case {
        int gravity;
        Places upDownLeftRight, diagonals;  // of the cell in the middle
    };
    // 0 1 2
    // 3 4 5
    // 6 7 8
    const Case cases[]{{6, {1, 7, 3, 5}, {0, 2, 6, 8}},
                       {3, {7, 1, 5, 3}, {8, 6, 2, 0}},
                       {1, {5, 3, 1, 7}, {2, 8, 0, 6}},
                       {2, {3, 5, 7, 1}, {6, 0, 8, 2}}};
    // The middle of a 3x3 board has a neighbour on each side, so no valid direction runs off the
    // edge.
    BattleTest battle(kEmpty3x3);
    const BoardCell& middle = *battle.cell(4);
    for (const auto& [gravity, straight, diagonal] : cases) {
        battle.board.orientation = static_cast<Gravity>(gravity);
        EXPECT_EQ(battle.places({middle.upCell(), middle.downCell(), middle.leftCell(), middle.rightCell()}), straight);
        EXPECT_EQ(
            battle.places({middle.upleftCell(), middle.uprightCell(), middle.downleftCell(), middle.downrightCell()}),
            diagonal);
        // Here the middle's diagonal neighbours are also the corners of the board, so both lookups
        // must turn alike.
        EXPECT_EQ(battle.board.getCellLeftTop(), middle.upleftCell());
        EXPECT_EQ(battle.board.getCellLeftBottom(), middle.downleftCell());
    }
    // An orientation outside the four in the table gives no neighbour.
    battle.board.orientation = static_cast<Gravity>(5);
    EXPECT_EQ(middle.upCell(), nullptr);
}

TEST(Cell, NeighboursComeInRingOrder) {
    BattleTest battle(
        ". . .\n"
        ". . #\n"
        ". . .");
    // The ring runs from the upper left down the left side, along the bottom and back up the
    // right. The wall at 5 is a neighbour, but not a normal cell.
    EXPECT_EQ(battle.places(battle.cell(4)->getNeighbors()), cells({0, 3, 6, 7, 8, 5, 2, 1}));
    EXPECT_EQ(battle.places(battle.cell(4)->getNeighborsNormalCell()), cells({0, 3, 6, 7, 8, 2, 1}));
    EXPECT_EQ(battle.places(battle.cell(6)->getNeighbors()), cells({7, 4, 3}));
    EXPECT_EQ(battle.cell(4)->getNearestNeighborCellChainableOrEmpty({}, 2), nullptr) << "nothing lies that far";
}

TEST(Cell, LandsNearestToTheTarget) {
    BattleTest battle(
        ". . . . .\n"
        ". r {14} . .\n"
        ". {14} . . .\n"
        ". . # . .\n"
        ". . . . .");
    const auto landing = [&](int from, int towards, int distance) {
        BoardCell* cell =
            battle.cell(from)->getNearestNeighborCellChainableOrEmpty(battle.cell(towards)->position, distance);
        return cell ? battle.places({cell}).front() : -1;
    };
    EXPECT_EQ(landing(12, 0, 1), 6) << "colour blocks make way";
    EXPECT_EQ(landing(12, 22, 1), 18) << "16 is as near: the later one wins";
    EXPECT_EQ(landing(12, 2, 1), 6) << "8 is as near, but the last one never wins a tie";
    EXPECT_EQ(landing(12, 20, 2), 20);
    // Place 23 is free and nearer to 22, yet 24 is expected: it lies two diagonal steps from 12,
    // by way of 18.
    EXPECT_EQ(landing(12, 22, 2), 24) << "nothing leads through the wall";
}

}  // namespace
