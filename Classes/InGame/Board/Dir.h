#pragma once

#include <array>
#include <vector>

namespace RV {

/// The eight neighbours of a cell as the board stores them: right is x + 1, up is y + 1, whatever way blocks fall.
enum Dir { Left, Right, Up, Down, UpLeft, UpRight, DownLeft, DownRight };

struct Step {
    int x = 0, y = 0;
    bool operator==(const Step&) const = default;
};
constexpr std::array<Step, 8> kSteps{{{-1, 0}, {1, 0}, {0, 1}, {0, -1}, {-1, 1}, {1, 1}, {-1, -1}, {1, -1}}};

// Orders in which neighbours are visited. Draws, ties and hits follow them, so they are never exchanged.
using DirOrder = std::vector<Dir>;
/// Neighbour lists, chains and landing cells.
inline const DirOrder kRing{UpLeft, Left, DownLeft, Down, DownRight, Right, UpRight, Up};
/// Area attacks of gimmicks and blasts.
inline const DirOrder kReading{UpLeft, Up, UpRight, Left, Right, DownLeft, Down, DownRight};
/// Swings of heroes.
inline const DirOrder kCrossFirst{Up, Down, Left, Right, UpLeft, UpRight, DownLeft, DownRight};
/// Where a blow may be aimed.
inline const DirOrder kClockwise{UpLeft, Up, UpRight, Right, DownRight, Down, DownLeft, Left};
/// Where a gimmick of the stage's schedule looks for room.
inline const DirOrder kPlacement{Left, UpLeft, Up, UpRight, Right, DownRight, Down, DownLeft};

/// Where the blocks of a room fall. The numbers stand in the stage files.
enum class Gravity { Left = 1, Right = 2, Up = 3, Down = 6 };

constexpr bool isSideways(Gravity gravity) {
    return gravity == Gravity::Left || gravity == Gravity::Right;
}

}  // namespace RV
