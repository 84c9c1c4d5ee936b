/*
 * Finds the cells around a starting cell, either at once or through a function that holds its
 * directions until a cell is given. The walks go from neighbour to neighbour until one is null, so
 * results come direction by direction, in the order given. The last two functions go the other
 * way, from two cells to a direction and from a direction to an angle.
 */
#include "Classes/InGame/Area.h"

#include <algorithm>

#include "Classes/Util/kxMath.h"

namespace RV {

Area near(DirOrder dirs) {
    return [dirs = std::move(dirs)](BoardCell* from) { return around(from, dirs); };
}

Area rays(DirOrder dirs) {
    return [dirs = std::move(dirs)](BoardCell* from) {
        Cells cells = lines(from, dirs);
        // A cell that fails the test doesn't end the ray: those behind it stay.
        std::erase_if(cells, [](const BoardCell* cell) { return !cell->isChainable(); });
        return cells;
    };
}

Area chainables() {
    return [](BoardCell* from) { return from->getChainables(); };
}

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

Dir dirTo(const BoardCell* from, const BoardCell* to) {
    const auto sign = [](int value) { return (value > 0) - (value < 0); };
    const Step step{sign(to->x - from->x), sign(to->y - from->y)};
    const auto found = std::find(kSteps.begin(), kSteps.end(), step);
    return found == kSteps.end() ? Right : static_cast<Dir>(found - kSteps.begin());
}

float degreesOf(Dir dir) {
    return getDegreeOfVector({static_cast<float>(kSteps[dir].x), static_cast<float>(kSteps[dir].y)});
}

}  // namespace RV
