#pragma once

#include <array>

namespace RV {

/// The eight neighbours of a cell as the board stores them: right is x + 1, up is y + 1, whatever way blocks fall.
enum Dir { Left, Right, Up, Down, UpLeft, UpRight, DownLeft, DownRight };

struct Step {
    int x = 0, y = 0;
};
constexpr std::array<Step, 8> kSteps{{{-1, 0}, {1, 0}, {0, 1}, {0, -1}, {-1, 1}, {1, 1}, {-1, -1}, {1, -1}}};

// Orders in which neighbours are visited. Draws, ties and hits follow them, so they are never exchanged.
using DirOrder = std::array<Dir, 8>;
/// Neighbour lists, chains and landing cells.
constexpr DirOrder kRing{UpLeft, Left, DownLeft, Down, DownRight, Right, UpRight, Up};
/// Area attacks of gimmicks and blasts.
constexpr DirOrder kReading{UpLeft, Up, UpRight, Left, Right, DownLeft, Down, DownRight};
/// Where a gimmick of the stage's schedule looks for room.
constexpr DirOrder kPlacement{Left, UpLeft, Up, UpRight, Right, DownRight, Down, DownLeft};

/// Where the blocks of a room fall. The numbers stand in the stage files.
enum class Gravity { Left = 1, Right = 2, Up = 3, Down = 6 };

constexpr bool isSideways(Gravity gravity) {
    return gravity == Gravity::Left || gravity == Gravity::Right;
}

}  // namespace RV
