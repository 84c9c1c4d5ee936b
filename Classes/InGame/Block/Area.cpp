/*
 * Answers what lies where in relation to a cell: which cells an attack may aim at or cover, which
 * units stand there, and where a wide unit fits. The builders of an Area wrap the walks and
 * searches further down in functions that run once a cell is given, and the Aims constants pair
 * two of them for each class of heroes. Walks keep the order of their directions, searches that of
 * the board; changing either can change a battle even if the set of cells stays the same.
 */
#include "Classes/InGame/Block/Area.h"

#include <algorithm>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/kxMath.h"

namespace RV {

Area near(DirOrder dirs) {
    return [dirs = std::move(dirs)](BoardCell* from) { return around(from, dirs); };
}

Area rays(DirOrder dirs) {
    return [dirs = std::move(dirs)](BoardCell* from) {
        Cells cells = lines(from, dirs);
        std::erase_if(cells, [](const BoardCell* cell) { return !cell->isChainable(); });
        return cells;
    };
}

Area chainables() {
    return [](BoardCell* from) { return from->getChainables(); };
}

Area second(DirOrder dirs) {
    return [dirs = std::move(dirs)](BoardCell* from) {
        Cells cells;
        for (const Dir dir : dirs) {
            const BoardCell* next = from->neighbour(dir);
            // The cell between has to exist, but whatever stands on it doesn't block the way.
            if (next && next->neighbour(dir)) cells.push_back(next->neighbour(dir));
        }
        return cells;
    };
}

Area reach2(DirOrder dirs) {
    return [dirs = std::move(dirs)](BoardCell* from) {
        Cells cells;
        for (const Dir dir : dirs) {
            const Cells way = line(from, dir);
            // Near the border the way may hold one cell or none, and the limit keeps the iterator
            // within it.
            cells.insert(cells.end(), way.begin(), way.begin() + std::min<long>(2, std::ssize(way)));
        }
        return cells;
    };
}

// Diagonal neighbours lead to three cells each and straight ones to one: 4 * 3 + 4 * 1 = 16, none
// of them twice. Where a neighbour is missing, the cells beyond it are left out too.
Area rim5() {
    // Each neighbour, and the ways on from it.
    static const std::pair<Dir, DirOrder> kWays[]{{UpLeft, {UpLeft, Up, Left}},
                                                  {Up, {Up}},
                                                  {UpRight, {UpRight, Up, Right}},
                                                  {Left, {Left}},
                                                  {Right, {Right}},
                                                  {DownLeft, {DownLeft, Down, Left}},
                                                  {Down, {Down}},
                                                  {DownRight, {DownRight, Down, Right}}};
    return [](const BoardCell* from) {
        Cells cells;
        for (const auto& [dir, ways] : kWays) {
            const BoardCell* next = from->neighbour(dir);
            const Cells beyond = next ? around(next, ways) : Cells{};
            cells.insert(cells.end(), beyond.begin(), beyond.end());
        }
        return cells;
    };
}

Area everywhere(CellTest test) {
    return [test = std::move(test)](BoardCell* from) { return cellsWhere(*from->board, test); };
}

Area targets(UnitTest test) {
    return everywhere([test = std::move(test)](const BoardCell* cell) {
        return cell->isNormalCell() && cell->block && cell->block->isPossibleTarget() && test(*cell->block);
    });
}

// The result refers to the unit without owning it, so it must not be called once the unit is gone.
Area foesOf(const BlockBase& unit) {
    return targets([&unit](const BlockBase& other) {
        // This comes before the test for allies, so a boss passes whichever side it is on.
        if (other.isBoss()) return true;
        return !unit.isAlly(&other) && (other.isHero() ? other.attackable : other.isGimic() && other.isDecoy);
    });
}

// These are built while the program starts, so static initialisers in other source files can't
// count on finding them ready.
const Aims kWarriorAims{near(kClockwise), chainables()};
const Aims kArcherAims{near(kReadingDiagonals), rays(kReadingDiagonals)};
const Aims kWizardAims{near(kClockwiseCross), rays(kReadingCross)};
const Aims kBomberAims{second(kClockwiseCross), second({Left, Right, Up, Down})};
// The two differ in reach: the first offers the cells right beside, the second also those two
// steps away, beginning on the left.
const Aims kFighterAims{near({Right, Left}), reach2({Left, Right})};
const Aims kAssassinAims{near(kCounterClockwiseDiagonals), near(kCounterClockwiseDiagonals)};
const Aims kGunnerAims{rim5(), rim5()};
const Aims kSupporterAims{near(kCounterClockwiseCross), near(kCounterClockwiseCross)};

Cells around(const BoardCell* centre, const DirOrder& dirs) {
    Cells cells;
    for (const Dir dir : dirs) {
        if (BoardCell* cell = centre->neighbour(dir)) cells.push_back(cell);
    }
    return cells;
}

Cells line(const BoardCell* from, Dir dir) {
    return lines(from, {dir});
}

Cells lines(const BoardCell* from, const DirOrder& dirs) {
    Cells cells;
    for (const Dir dir : dirs) {
        for (BoardCell* cell = from->neighbour(dir); cell; cell = cell->neighbour(dir)) cells.push_back(cell);
    }
    return cells;
}

// At the border there are fewer than nine cells, so the middle is found at the back and not at a
// fixed index.
Cells square(BoardCell* middle) {
    Cells cells = around(middle, kReading);
    cells.push_back(middle);
    return cells;
}

std::vector<Cells> squaresWith(const BoardCell* cell) {
    BoardCell* at = cell->board->getCell(cell->x, cell->y);
    std::vector<Cells> squares{{at->leftCell(), at->upleftCell(), at->upCell(), at},
                               {at, at->upCell(), at->rightCell(), at->uprightCell()},
                               {at->downleftCell(), at->leftCell(), at->downCell(), at},
                               {at->downCell(), at->downrightCell(), at->rightCell(), at}};
    // Missing neighbours are null up to here; afterwards each entry may be dereferenced. A cell in
    // a corner of the board keeps one square of the four at most.
    std::erase_if(squares, [](const Cells& square) {
        return !std::all_of(square.begin(), square.end(), [](auto* cell) { return cell && cell->isNormalCell(); });
    });
    return squares;
}

Cells wideLandings(const Board& board, const CellTest& test) {
    return cellsWhere(board, [&test](const BoardCell* corner) {
        const std::vector<Cells> squares = squaresWith(corner);
        return std::any_of(squares.begin(), squares.end(), [&](const Cells& square) {
            // Of the squares around a corner only the one to its upper right begins with it, so
            // each landing is listed once.
            return square.front() == corner && std::all_of(square.begin(), square.end(), test);
        });
    });
}

Units unitsOn(const Cells& cells) {
    Units units;
    for (const BoardCell* cell : cells) {
        const bool isNew = cell->block && !contains(units, cell->block);
        if (isNew) units.push_back(cell->block);
    }
    return units;
}

Cells cellsWhere(const Board& board, const CellTest& test) {
    Cells cells;
    for (const auto& cell : board.cells()) {
        if (test(cell.get())) cells.push_back(cell.get());
    }
    return cells;
}

bool holdsColor(const BoardCell* cell) {
    return cell->isNormalCell() && cell->block && cell->block->category == BlockCategory::Color;
}

bool isInside(const BoardCell* cell) {
    return cell->getNeighborsNormalCell().size() == kSteps.size();
}

Dir dirTo(const BoardCell* from, const BoardCell* to) {
    const auto sign = [](int value) { return (value > 0) - (value < 0); };
    const Step step{sign(to->x - from->x), sign(to->y - from->y)};
    // The place in kSteps is taken as the Dir, so both must keep the same order. From (2, 3) to
    // (5, 4) the signs are (1, 1), a diagonal, although the cells don't lie on one. A pair that
    // the table lacks gives Right.
    const auto found = std::find(kSteps.begin(), kSteps.end(), step);
    return found == kSteps.end() ? Right : static_cast<Dir>(found - kSteps.begin());
}

float degreesOf(Dir dir) {
    return getDegreeOfVector({static_cast<float>(kSteps[dir].x), static_cast<float>(kSteps[dir].y)});
}

}  // namespace RV
