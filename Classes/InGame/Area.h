#pragma once

#include <functional>
#include <initializer_list>

#include "Classes/InGame/BoardCell.h"

namespace RV {

class BlockBase;

/// Where a skill may aim from a cell, or whence it reaches one. The order of the cells is part of the battle: the AI
/// draws among them. Cells that don't exist are left out.
using Area = std::function<Cells(BoardCell* from)>;

/// The neighbours in these directions.
Area near(std::initializer_list<Dir> dirs);
/// Every chainable cell up to the border in these directions; the others are passed over.
Area rays(std::initializer_list<Dir> dirs);
/// The chainable neighbours.
Area chainables();

// --- cells that a strike covers; they must not be empty entries ---

/// From the next cell in a direction up to the border.
Cells line(BoardCell* from, Dir dir);
Cells around(BoardCell* centre, const DirOrder& order);
/// The direction from one cell to another, by the signs of their difference.
Dir dirTo(const BoardCell* from, const BoardCell* to);
/// How an effect drawn to the right is turned, clockwise in degrees.
float degreesOf(Dir dir);

}  // namespace RV
