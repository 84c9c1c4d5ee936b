#pragma once

#include "host/art/Motion.h"

namespace art {

using Parts = std::vector<Part>;

/// Pictures that fly apart from a point and fade.
Parts scatter(std::string picture, Color color, int count, float radius, int frames, Vec2 from = {});

}  // namespace art
