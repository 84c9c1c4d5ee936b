#pragma once

#include <string>

#include "Classes/InGame/Board/Board.h"

namespace RV {

// What gimmicks strike with.

/// Hits one cell after the other: whoever stands there when its turn comes.
void hitEach(BlockBase& attacker, const Cells& cells, int damage);
/// A share of the damage for the cells around, then all of it for the middle.
void hitAround(BlockBase& attacker, BoardCell* middle, int damage);

/// On ties the first. Null without any.
BlockBase* weakestOf(const Units& units);
BlockBase* nearestOf(const Units& units, const BoardCell& cell);

/// Plays a file below "animation/" once at a cell.
Node* showStrike(const std::string& file, const BoardCell& at, Layer layer = Layer::Fx);

}  // namespace RV
