#include "Classes/InGame/Board/BoardCell.h"

#include <cmath>

#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Board/Board.h"

namespace RV {

namespace {

/// Where each direction lies as stored, by Dir, when blocks fall this way.
using Turn = std::array<Dir, 8>;
constexpr Turn kFallLeft{Up, Down, Right, Left, UpRight, DownRight, UpLeft, DownLeft};
constexpr Turn kFallRight{Down, Up, Left, Right, DownLeft, UpLeft, DownRight, UpRight};
constexpr Turn kFallUp{Right, Left, Down, Up, DownRight, DownLeft, UpRight, UpLeft};
constexpr Turn kFallDown{Left, Right, Up, Down, UpLeft, UpRight, DownLeft, DownRight};

const Turn* turnOf(Gravity gravity) {
    switch (gravity) {
        case Gravity::Left:
            return &kFallLeft;
        case Gravity::Right:
            return &kFallRight;
        case Gravity::Up:
            return &kFallUp;
        case Gravity::Down:
            return &kFallDown;
    }
    return nullptr;
}

template <class Wanted>
Cells ring(const BoardCell& centre, Wanted wanted) {
    Cells cells;
    for (const Dir dir : kRing) {
        BoardCell* cell = centre.neighbour(dir);
        if (cell && wanted(*cell)) cells.push_back(cell);
    }
    return cells;
}

/// The sword of this hero opens the way for its own side only.
bool isSwordOf(const BlockBase* walker, const BlockBase& unit) {
    constexpr int kYuki = 33;
    return unit.typeId == kYukiSword && walker && walker->typeId == kYuki && walker->isAlly(&unit);
}

/// A step from one cell to the next that leads through playable cells only.
BoardCell* stepTo(const BoardCell* from, Dir dir) {
    BoardCell* cell = from ? from->neighbour(dir) : nullptr;
    return cell && cell->isNormalCell() ? cell : nullptr;
}

/// The sixteen cells around the neighbours: a straight one is followed by the two beside it.
Cells secondRing(const BoardCell& centre) {
    constexpr Dir kBeside[][2]{{Down, Up}, {Up, Down}, {Right, Left}, {Left, Right}};  // left, right, up, down
    Cells cells;
    for (const Dir dir : kRing) {
        BoardCell* cell = stepTo(stepTo(&centre, dir), dir);
        if (!cell) continue;
        cells.push_back(cell);
        if (dir > Down) continue;
        for (const Dir side : kBeside[dir]) {
            if (BoardCell* beside = stepTo(cell, side)) cells.push_back(beside);
        }
    }
    return cells;
}

}  // namespace

// --- who stands here ---

bool BoardCell::hasHero() const {
    return block && block->isHero();
}

bool BoardCell::hasGimmick() const {
    return block && block->isGimic();
}

bool BoardCell::isMovable() const {
    return block && block->state != BlockState::Falling && !block->isWideBlock() && !block->isStay();
}

bool BoardCell::isChainable() const {
    const Board* inPlay = currentBoard();
    return isOpenTo(inPlay ? inPlay->actingUnit() : nullptr);
}

bool BoardCell::isOpenTo(const BlockBase* walker) const {
    if (!block || block->addOn) return false;
    if (block->category == BlockCategory::Color) return !block->isStay();
    return isWayOut(*block) || (block->isGimic() && isSwordOf(walker, *block));
}

// --- directions ---

BoardCell* BoardCell::turned(Dir dir) const {
    const Turn* turn = turnOf(board->orientation);
    return turn ? neighbours[(*turn)[dir]] : nullptr;
}

BoardCell* BoardCell::bottomOfLine() {
    BoardCell* cell = this;
    while (BoardCell* next = cell->downCell()) cell = next;
    return cell;
}

BoardCell* BoardCell::findMaker() {
    BoardCell* cell = this;
    while (cell && !cell->isMaker()) cell = cell->upCell();
    return cell;
}

int BoardCell::indexX() const {
    return isSideways(board->orientation) ? y : x;
}

int BoardCell::indexY() const {
    return isSideways(board->orientation) ? x : y;
}

// --- neighbours ---

Cells BoardCell::getNeighbors() const {
    return ring(*this, [](const BoardCell&) { return true; });
}

Cells BoardCell::getNeighborsNormalCell() const {
    return ring(*this, [](const BoardCell& cell) { return cell.isNormalCell(); });
}

Cells BoardCell::getChainables() const {
    return ring(*this, [](const BoardCell& cell) { return cell.isChainable(); });
}

BoardCell* BoardCell::getNearestNeighborCellChainableOrEmpty(Vec2 target, int distance) const {
    Cells free = distance == 1 ? getNeighborsNormalCell() : secondRing(*this);
    std::erase_if(free,
                  [](const BoardCell* cell) { return cell->block && cell->block->category != BlockCategory::Color; });
    if (free.empty()) return nullptr;

    const auto wayTo = [target](const BoardCell* cell) {
        const double x = double{cell->position.x} - target.x, y = double{cell->position.y} - target.y;
        return std::sqrt(x * x + y * y);
    };
    // Both players must land on the same cell: among equals the later one wins, but never the last of all.
    BoardCell* nearest = free.back();
    free.pop_back();
    for (BoardCell* cell : free) {
        if (wayTo(cell) <= wayTo(nearest)) nearest = cell;
    }
    return nearest;
}

}  // namespace RV
