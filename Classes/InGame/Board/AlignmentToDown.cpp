/*
 * Refills the lines of a board from above. respawn() splits the units that come back by whether
 * their line still holds anything, places them, and lets fillLine() put new units from the room's
 * rail on the cells left over. Both place through respawnBlock(), which starts a unit far enough
 * beyond the maker that those of one line fall one behind the other. Each placement takes up room
 * that the next search must see, so the order of the steps matters.
 */
#include "Classes/InGame/Board/AlignmentToDown.h"

#include <algorithm>
#include <utility>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Stage/Room.h"
#include "Classes/Util/Lists.h"

namespace RV {

namespace {

/// The last cell that a maker fills.
BoardCell* lineEnd(BoardCell* maker) {
    BoardCell* end = maker;
    while (end->downCell() && !end->downCell()->isDropBox()) end = end->downCell();
    return end;
}

bool isEmptyLine(BoardCell* maker) {
    const BoardCell* cell = lineEnd(maker);
    while (cell != maker && !cell->block) cell = cell->upCell();
    return cell == maker;
}

/// The makers whose lines hold nothing. All lines of a wide unit count as one.
Cells findEmptyLines(const Board& board) {
    Cells empty;
    std::copy_if(board.makers.begin(), board.makers.end(), std::back_inserter(empty), isEmptyLine);
    for (const BlockBase* wide : board.wideBlocks) {
        Cells lines;
        BoardCell* cell = wide->getCellOrPrevCell();
        for (int i = 0; i < wide->getWidth() && cell; ++i, cell = cell->rightCell()) lines.push_back(cell->findMaker());
        // A unit two cells wide over an empty line and a filled one takes the empty one out of the
        // result. A cell without a maker gives null, which is not in `empty` and has the same
        // effect.
        const auto isEmpty = [&empty](const BoardCell* maker) { return contains(empty, maker); };
        if (std::all_of(lines.begin(), lines.end(), isEmpty)) continue;
        std::erase_if(empty, [&lines](const BoardCell* maker) { return contains(lines, maker); });
    }
    return empty;
}

BoardCell* makerOf(const BlockBase& unit) {
    BoardCell* left = unit.getPrevCell();
    return left ? left->findMaker() : nullptr;
}

/// How far below its maker a unit stood.
int depth(const BlockBase& unit) {
    return std::abs(makerOf(unit)->indexY() - unit.getPrevCell()->indexY());
}

/// Free for a unit of this width.
bool hasRoom(const BoardCell* cell, int width) {
    while (width > 0 && cell && cell->isEmptyBlock()) {
        cell = cell->rightCell();
        --width;
    }
    return width == 0;
}

/// Where a unit comes back to a line without any: at its top, since new units fill the line below.
BoardCell* highestPlace(BoardCell* maker, const BlockBase& unit) {
    BoardCell* cell = maker->downCell();
    while (cell && !hasRoom(cell, unit.getWidth())) cell = cell->downCell();
    // The unit is placed by its lowest row: with height 2 and room in the first row below the
    // maker, it is set on the second.
    for (int i = 1; i < unit.getHeight() && cell; ++i) cell = cell->downCell();
    return cell;
}

}  // namespace

BoardCell* AlignmentToDown::lowestFreeCell(BoardCell* maker, int width) {
    BoardCell* cell = maker;
    while (hasRoom(cell->downCell(), width)) cell = cell->downCell();
    return cell;
}

void AlignmentToDown::respawnBlock(BoardCell* cell, BlockBase* unit, float* longest) {
    const BoardCell* maker = cell->findMaker();
    int way = std::abs(maker->indexY() - cell->indexY());
    // Returning units below, and gaps still to be filled, lengthen the way. Landing 5 cells below
    // the maker with 3 such cells underneath gives 5 + 3 = 8, so the unit starts 3 beyond the
    // maker.
    for (const BoardCell* below = cell->downCell(); below && below->isNormalCell(); below = below->downCell()) {
        if (below->block && !below->block->isReturning) break;
        ++way;
    }
    unit->setBoardCell(cell);
    // Without this the count for the next unit above would stop here, and both would start from
    // the same point.
    unit->isReturning = true;
    unit->addToSpawningLayer();
    unit->node->visible = true;
    const Vec2 up = maker->position - maker->downCell()->position;
    unit->node->position = unit->anchor->position + up * static_cast<float>(way);
    cell->board->fallInto(unit, way, longest);
}

void AlignmentToDown::fillLine(BoardCell* lowest, BoardCell* maker, float* longest) {
    // `lowest` must lie in the maker's line, or the walk up does not meet the maker.
    for (BoardCell* cell = lowest; cell != maker; cell = cell->upCell()) {
        if (!cell->isEmptyBlock()) continue;
        BlockBase* unit = cell->board->room->getOneFromRail(cell);
        if (!unit) return;
        unit->idle();
        respawnBlock(cell, unit, longest);
    }
}

void AlignmentToDown::respawn(Board& board, float* longest) {
    const Cells emptyLines = findEmptyLines(board);
    Units toFilled, toEmpty;
    for (BlockBase* unit : std::exchange(board.makerRespawnList, {})) {
        const BoardCell* maker = makerOf(*unit);
        Units& group = contains(emptyLines, maker) ? toEmpty : toFilled;
        (maker ? group : board.randomRespawnList).push_back(unit);
    }
    // depth() needs a maker, which both groups have by now. The deepest goes first to the lowest
    // free cell, so units of one line keep their order.
    std::stable_sort(toFilled.begin(), toFilled.end(), [](auto* a, auto* b) { return depth(*a) > depth(*b); });
    std::stable_sort(toEmpty.begin(), toEmpty.end(), [](auto* a, auto* b) { return depth(*a) < depth(*b); });
    const auto comeBack = [&](BlockBase* unit, BoardCell* cell) {
        if (cell && cell->isNormalCell()) {
            respawnBlock(cell, unit, longest);
        } else {
            board.randomRespawnList.push_back(unit);
        }
    };

    for (BlockBase* unit : toFilled) comeBack(unit, lowestFreeCell(makerOf(*unit), unit->getWidth()));
    for (BoardCell* maker : board.makers) {
        if (!contains(emptyLines, maker)) fillLine(lowestFreeCell(maker), maker, longest);
    }
    // These take their places before fillLine() runs, or new units would hold the whole line.
    for (BlockBase* unit : toEmpty) comeBack(unit, highestPlace(makerOf(*unit), *unit));
    for (BoardCell* maker : emptyLines) fillLine(lineEnd(maker), maker, longest);
}

}  // namespace RV
