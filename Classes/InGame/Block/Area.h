#pragma once

#include <functional>

#include "Classes/InGame/Board/BoardCell.h"

namespace RV {

/// Where a skill may aim from a cell, or whence it reaches one. The order of the cells is part of the battle: the AI
/// draws among them. Cells that don't exist are left out.
using Area = std::function<Cells(BoardCell* from)>;

/// The neighbours in these directions.
Area near(DirOrder dirs);
/// Every chainable cell up to the border in these directions; the others are passed over.
Area rays(DirOrder dirs);
/// The chainable neighbours.
Area chainables();
/// Two steps away in these directions.
Area second(DirOrder dirs);
/// One and two steps away, direction by direction.
Area reach2(DirOrder dirs);
/// The sixteen cells two steps around.
Area rim5();

using CellTest = std::function<bool(const BoardCell*)>;
using UnitTest = std::function<bool(const BlockBase&)>;
/// Every cell of the board that passes: `everywhere(&BoardCell::isChainable)`.
Area everywhere(CellTest test);
/// Every cell with a unit that may be aimed at and passes. A wide unit is offered on each of its cells.
Area targets(UnitTest test);

/// Its enemies among heroes and decoys, and every boss.
Area foesOf(const BlockBase& unit);

/// How all attacks of one class of heroes aim: where the player may, and whence the AI reaches a target.
struct Aims {
    Area area, aiArea;
};
extern const Aims kWarriorAims, kArcherAims, kWizardAims, kBomberAims, kFighterAims, kAssassinAims, kGunnerAims,
    kSupporterAims;

// --- cells that a strike covers ---

Cells around(const BoardCell* centre, const DirOrder& dirs);
/// From the next cell in a direction up to the border, whatever stands there.
Cells line(const BoardCell* from, Dir dir);
Cells lines(const BoardCell* from, const DirOrder& dirs);
/// The neighbours in reading order, then the middle.
Cells square(BoardCell* middle);

/// Where a wide unit covers this cell: four playable cells each, the lower left one on screen first.
std::vector<Cells> squaresWith(const BoardCell* cell);
/// The lower left cells of all squares where a wide unit fits and every cell passes.
Cells wideLandings(const Board& board, const CellTest& test);

/// Everyone on these cells once, by the first cell.
Units unitsOn(const Cells& cells);
/// In the order in which the board keeps them.
Cells cellsWhere(const Board& board, const CellTest& test);
bool holdsColor(const BoardCell* cell);
/// All eight neighbours are there, and playable.
bool isInside(const BoardCell* cell);

/// The direction from one cell to another, by the signs of their difference.
Dir dirTo(const BoardCell* from, const BoardCell* to);
/// How an effect drawn to the right is turned, clockwise in degrees.
float degreesOf(Dir dir);

}  // namespace RV
