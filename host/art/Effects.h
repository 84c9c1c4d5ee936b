#pragma once

#include "host/art/Motion.h"

namespace art {

using Pieces = std::vector<Piece>;

/// Pictures that fly apart from a point and fade.
Pieces scatter(std::string picture, Color color, int count, float radius, int frames, Vec2 from = {});

}  // namespace art
