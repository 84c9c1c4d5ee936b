/*
 * Plays out falling on a copy of the board's cells, leaving the real units where they are. The
 * constructor copies cells and units, and align() closes the gaps and tells who fell from where to
 * where. To look ahead, simulate() settles the copy, then lets units drop out, settles it again
 * and brings some of them back, until nobody leaves or somebody finds no room. Of the real board
 * it changes only the lists of who drops out and who respawns.
 */
#include "Classes/InGame/Rules/SimulBoard.h"

#include <algorithm>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/Util/Lists.h"

namespace RV {

// Sideways gravity swaps the sides: a board 7 wide and 9 high becomes 9 columns of 7 cells.
SimulBoard::SimulBoard(const Board& board)
    : SimulBoard(board.getCellLeftBottom(), isSideways(board.orientation) ? board.height() : board.width(),
                 isSideways(board.orientation) ? board.width() : board.height()) {}

SimulBoard::SimulBoard(BoardCell* corner, int width, int height)
    : board_(*corner->board), width_(width), height_(height), cells_(static_cast<size_t>(width * height)) {
    // No cell starts more than one unit, so this is room enough for all of them.
    blocks_.reserve(cells_.size());
    for (int x = 0; x < width; ++x, corner = corner->rightCell()) {
        BoardCell* source = corner;
        for (int y = 0; y < height; ++y, source = source->upCell()) {
            cell(x, y)->source = source;
            BlockBase* unit = source->block;
            // A wide unit is met first in its lower left cell.
            if (!unit || getBlock(x, y)) continue;
            // A held unit neither falls nor drops out here, and whatever is above it rests on it.
            const bool isHeld = unit->isStay() || unit->state == BlockState::Falling;
            place(blocks_.emplace_back(SimulBlock{unit, unit->width, x, y, isHeld}), x, y);
        }
    }
}

// --- cells ---

SimulBoard::Cell* SimulBoard::cell(int x, int y) {
    // Anything outside gives null, which the callers treat as not free, so a search along a column
    // ends at the edge. With 9 rows, cell (2, 3) has index 21.
    const bool isInside = x >= 0 && x < width_ && y >= 0 && y < height_;
    return isInside ? &cells_[static_cast<size_t>(x * height_ + y)] : nullptr;
}

SimulBlock* SimulBoard::getBlock(int x, int y) {
    const Cell* found = cell(x, y);
    return found ? found->block : nullptr;
}

bool SimulBoard::isFree(int x, int y) {
    const Cell* found = cell(x, y);
    return found && found->source->isNormalCell() && !found->block;
}

// Looks at the rows from `from` up to but not including `to`; an empty range counts as free.
bool SimulBoard::isFreeColumn(int x, int from, int to) {
    while (from < to && isFree(x, from)) ++from;
    return from >= to;
}

void SimulBoard::place(SimulBlock& block, int x, int y) {
    block.x = x;
    block.y = y;
    cover(block, &block);
}

// `place` only tells the area, and `block` is what gets written there, null to clear it. Cells
// beyond the edge are skipped, as a wide unit may stick out of a strip.
void SimulBoard::cover(const SimulBlock& place, SimulBlock* block) {
    for (int x = place.x; x < place.x + place.size; ++x) {
        for (int y = place.y; y < place.y + place.size; ++y) {
            if (Cell* covered = cell(x, y)) covered->block = block;
        }
    }
}

// --- falling ---

std::vector<SimulBoard::Fall> SimulBoard::align() {
    std::vector<Fall> falls;
    // What lies under a wide unit makes way for it first.
    for (const SimulBlock& wide : blocks_) {
        // A unit that has dropped out keeps its last position, so its cell is asked whether it is
        // still there.
        if (wide.size == 1 || getBlock(wide.x, wide.y) != &wide) continue;
        for (int x = wide.x; x < wide.x + wide.size; ++x) {
            for (int y = 0; y < wide.y; ++y) closeGap(x, y, 1, falls);
        }
    }
    // Going from the lowest row up lets each unit land on what has already settled.
    for (int y = 0; y < height_; ++y) {
        for (int x = 0; x < width_; ++x) closeGap(x, y, 2, falls);
    }
    return falls;
}

/// Moves the next unit above down into a free cell, unless it is larger than `largest`.
void SimulBoard::closeGap(int x, int y, int largest, std::vector<Fall>& falls) {
    // With rows 0 and 1 free and a unit in row 2, the call for row 0 moves it down by two at once.
    int above = y;
    while (isFree(x, above)) ++above;
    SimulBlock* block = getBlock(x, above);
    // A wide unit is moved from its left column only.
    if (above == y || !block || block->isHeld || block->size > largest || block->x != x) return;
    // Its other columns must be free just as far down. If a unit two cells wide in row 2 has rows
    // 0 and 1 free on its left but only row 1 on its right, it is passed over for row 0 and falls
    // to row 1 in the next one.
    for (int next = 1; next < block->size; ++next) {
        if (!isFreeColumn(x + next, y, above)) return;
    }
    BoardCell* from = cell(x, above)->source;
    // Whoever falls twice falls once, further.
    const auto earlier =
        std::find_if(falls.begin(), falls.end(), [block](const Fall& fall) { return fall.unit == block->source; });
    // A fall from row 5 to 3 and then to 1 becomes one from 5 to 1.
    if (earlier != falls.end()) {
        from = earlier->from;
        falls.erase(earlier);
    }
    falls.push_back({block->source, from, cell(x, y)->source});
    // The old cells are cleared first, because they overlap the new ones when a wide unit falls by
    // a single row.
    cover(*block, nullptr);
    place(*block, x, y);
}

// --- dropping out ---

void SimulBoard::singleLineDrop(BlockBase* unit) {
    BoardCell *maker = unit->getCell(), *dropbox = maker;
    while (maker && !maker->isMaker()) maker = maker->upCell();
    while (dropbox && !dropbox->isDropBox()) dropbox = dropbox->downCell();
    if (!maker || !dropbox) return;
    // Both ends belong to the strip: a maker in row 8 and a drop box in row 0 make 9 rows.
    const int height = std::abs(maker->indexY() - dropbox->indexY()) + 1;
    SimulBoard strip(dropbox, unit->getWidth(), height);
    if (!strip.checkFullCharOrMinion()) strip.simulate();
}

void SimulBoard::lineDropTest(Board& board) {
    if (board.orientation != Gravity::Down) return;
    SimulBoard(board).simulate();
}

/// Where everybody comes back nothing would ever change.
bool SimulBoard::checkFullCharOrMinion() const {
    // A single normal cell that is free, or whose unit does not respawn, is enough to make the
    // look-ahead worthwhile.
    return std::all_of(cells_.begin(), cells_.end(), [](const Cell& cell) {
        return !cell.source->isNormalCell() || (cell.block && cell.block->source->respawns);
    });
}

void SimulBoard::simulate() {
    align();
    while (drop()) {
        align();
        if (!respawn()) return;
    }
}

/// True when somebody has dropped out.
bool SimulBoard::drop() {
    bool hasDropped = false;
    for (int x = 0; x < width_; ++x) {
        // The drop boxes lie in row 0, so whoever stands in row 1 above one leaves. Clearing all
        // cells of a wide unit keeps it from being met again in its next column.
        SimulBlock* block = getBlock(x, 1);
        if (!cell(x, 0)->source->isDropBox() || !block || block->isHeld || !block->source->falls) continue;
        const Units& leaving = board_.dropOutList;
        // Whoever is already listed does not leave a second time. Without this, a column of
        // respawning units would go round for ever.
        if (contains(leaving, block->source)) break;
        cover(*block, nullptr);
        // Units that respawn wait in a list of their own until respawn() has found room for them;
        // the others are entered for the real board at once.
        if (block->source->respawns) {
            respawnList_.push_back(block);
        } else {
            board_.dropOutList.push_back(block->source);
        }
        hasDropped = true;
    }
    return hasDropped;
}

/// Brings back whoever comes back. Without room for all of them nobody leaves the real board.
bool SimulBoard::respawn() {
    // Each unit is placed before the next is checked, so two of them cannot claim the same cells.
    for (SimulBlock* block : respawnList_) {
        if (!comesBack(*block)) return false;
    }
    for (const SimulBlock* block : respawnList_) {
        board_.dropOutList.push_back(block->source);
        board_.makerRespawnList.push_back(block->source);
    }
    respawnList_.clear();
    return true;
}

bool SimulBoard::comesBack(SimulBlock& block) {
    const auto isMaker = [this](int x, int y) {
        const Cell* found = cell(x, y);
        return found && found->source->isMaker();
    };
    // Finds the highest maker in the column where the unit left. Every column of the unit needs a
    // maker in that row and free cells below it: with the maker in row 8, a unit of size 2 needs
    // rows 6 and 7 and is placed at row 6. Without a maker the row ends at -1, and the check below
    // fails.
    int maker = height_ - 1;
    while (maker >= 0 && !isMaker(block.x, maker)) --maker;
    for (int x = block.x; x < block.x + block.size; ++x) {
        if (!isMaker(x, maker) || !isFreeColumn(x, maker - block.size, maker)) return false;
    }
    place(block, block.x, maker - block.size);
    return true;
}

}  // namespace RV
