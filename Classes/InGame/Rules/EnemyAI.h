#pragma once

#include "Classes/InGame/Board/BoardCell.h"

namespace RV {

/// The AI opponent: what it has in mind with each action, and the ways that its heroes find over the board.
/// A way is a chain of units, whoever walks it first.
struct EnemyAI {
    /// What an action is after. The numbers count in the waits before it, too.
    enum Move { kStrongest = 1, kEither = 2, kWeakest = 3, kEitherAtOnce = 4, kSurround = 5 };
    static inline Move currentMove = kWeakest;

    /// Another opponent: its actions start anew.
    static void setAIType(int type);
    /// Draws up the next action. They repeat in a fixed order that follows the player's tier and the opponent's type.
    static Move setNextMove();

    // From cell to cell. Empty when there is no way.
    static Units searchPathType1(BoardCell* from, BoardCell* to);  // short
    static Units searchPathType2(BoardCell* from, BoardCell* to);  // at random
    static Units searchPath(BoardCell* from, BoardCell* to);       // long

    /// To one of these cells, as the current move prefers. Empty when none can be reached.
    static Units getPathByAIType(BoardCell* from, const Cells& targets);
};

}  // namespace RV
