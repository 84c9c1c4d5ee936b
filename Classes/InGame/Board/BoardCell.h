#pragma once

#include <array>
#include <vector>

#include "Classes/InGame/Board/Dir.h"
#include "Classes/Util/Engine.h"
#include "engine/scene/Geometry.h"

namespace RV {

class Board;
class BlockBase;
class BoardCell;

using Cells = std::vector<BoardCell*>;
using Units = std::vector<BlockBase*>;

/// One square of a board. Cells never move; units move between them.
/// "Up", "down", "left" and "right" in the names of operations are turned with the board's gravity: blocks fall down.
class BoardCell {
 public:
    BoardCell(Board* board, int x, int y, Vec2 position) : x(x), y(y), position(position), board(board) {}

    const int x, y;       // as stored
    const Vec2 position;  // centre, in the board's space
    Board* const board;

    /// The unit standing here. A unit larger than one cell stands on each that it covers. Written by BlockBase alone.
    BlockBase* block = nullptr;
    /// Lies over the cell and takes a hit whenever an attack reaches it: ice.
    BlockBase* cover = nullptr;
    /// Comes to light when the cover breaks.
    BlockBase* hidden = nullptr;

    std::array<BoardCell*, 8> neighbours{};  // by Dir, null at the border

    /// What the room's map says of the cell. The flags count only where nothing can stand.
    bool isWall = false;
    bool hasMaker = false, hasDropbox = false, hasAttackable = false;

    bool hasBlock() const { return block != nullptr; }
    bool hasHero() const;
    bool hasGimmick() const;
    bool isNormalCell() const { return !isWall; }
    bool isEmptyBlock() const { return !isWall && !block; }
    bool isMaker() const { return isWall && hasMaker; }
    bool isDropBox() const { return isWall && hasDropbox; }
    bool isAttackable() const { return !isWall || hasAttackable; }
    /// Holds a single block that rests and may slide away.
    bool isMovable() const;
    /// A chain may lead here, colours aside.
    bool isChainable() const;
    /// The same for a chain of this unit, whoever is in play.
    bool isOpenTo(const BlockBase* walker) const;

    BoardCell* neighbour(Dir dir) const { return neighbours[dir]; }
    /// The neighbour in a direction that turns with gravity. Null at the border and under an unknown gravity.
    BoardCell* turned(Dir dir) const;
    BoardCell* upCell() const { return turned(Up); }
    BoardCell* downCell() const { return turned(Down); }
    BoardCell* leftCell() const { return turned(Left); }
    BoardCell* rightCell() const { return turned(Right); }
    BoardCell* upleftCell() const { return turned(UpLeft); }
    BoardCell* uprightCell() const { return turned(UpRight); }
    BoardCell* downleftCell() const { return turned(DownLeft); }
    BoardCell* downrightCell() const { return turned(DownRight); }
    BoardCell* bottomOfLine();
    /// This cell or the first one above that is a maker.
    BoardCell* findMaker();
    /// Column and row as gravity turns them.
    int indexX() const;
    int indexY() const;

    // In ring order; missing neighbours are left out.
    Cells getNeighbors() const;
    Cells getNeighborsNormalCell() const;
    Cells getChainables() const;

    /// The cell nearest to `target` that is free or holds a colour block: among the neighbours (distance 1) or the
    /// cells two steps away (distance 2). Null when there is none.
    BoardCell* getNearestNeighborCellChainableOrEmpty(Vec2 target, int distance) const;
};

}  // namespace RV
