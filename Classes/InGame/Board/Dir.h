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
inline const DirOrder kClockwiseFromTop{Up, UpRight, Right, DownRight, Down, DownLeft, Left, UpLeft};
/// The straight ways alone, and the diagonal ones.
inline const DirOrder kReadingCross{Up, Left, Right, Down};
inline const DirOrder kClockwiseCross{Up, Right, Down, Left};
inline const DirOrder kCounterClockwiseCross{Up, Left, Down, Right};
inline const DirOrder kColumnThenRow{Up, Down, Left, Right};
inline const DirOrder kReadingDiagonals{UpLeft, UpRight, DownLeft, DownRight};
inline const DirOrder kCounterClockwiseDiagonals{UpRight, UpLeft, DownLeft, DownRight};
/// Where a gimmick of the stage's schedule looks for room.
inline const DirOrder kPlacement{Left, UpLeft, Up, UpRight, Right, DownRight, Down, DownLeft};

/// The cells around a wide unit, from its anchor.
inline constexpr std::array<Step, 12> kRowRing{
    {{0, -1}, {-1, -1}, {1, -1}, {-1, 0}, {2, -1}, {-1, 1}, {2, 0}, {-1, 2}, {2, 1}, {0, 2}, {2, 2}, {1, 2}}};
inline constexpr std::array<Step, 12> kCounterClockwiseRing{
    {{2, -1}, {2, 0}, {2, 1}, {2, 2}, {1, 2}, {0, 2}, {-1, 2}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}}};

/// Where the blocks of a room fall. The numbers stand in the stage files.
enum class Gravity { Left = 1, Right = 2, Up = 3, Down = 6 };

constexpr bool isSideways(Gravity gravity) {
    return gravity == Gravity::Left || gravity == Gravity::Right;
}

}  // namespace RV
