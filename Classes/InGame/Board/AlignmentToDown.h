#pragma once

#include "Classes/InGame/Board/BoardCell.h"

namespace RV {

/// The act of a unit that bounces where it has landed.
constexpr const char* kBounce = "bounce";

/// Brings units onto a board through its makers. Each falls from beyond the maker of its line, behind those that enter
/// below it. `longest` is raised to the longest fall.
struct AlignmentToDown {
    /// After some have left through drop boxes: brings back who comes back, and fills every line with new units.
    static void respawn(Board& board, float* longest);
    /// Puts new units on the free cells from this one up to the maker.
    static void fillLine(BoardCell* lowest, BoardCell* maker, float* longest);
    static void respawnBlock(BoardCell* cell, BlockBase* unit, float* longest);
    /// The last free cell straight below a maker; the maker itself when there is none.
    static BoardCell* lowestFreeCell(BoardCell* maker, int width = 1);
};

}  // namespace RV
