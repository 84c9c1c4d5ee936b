/*
 * Holds the basic colours as compile-time constants, which the drawing code shares by name.
 */
#pragma once

#include "host/art/Painter.h"

namespace art {

constexpr Color kRed = hex(0xf4505f), kBlue = hex(0x3d9bf5), kGreen = hex(0x55c846), kYellow = hex(0xffc928),
                kGold = hex(0xffc63a), kWood = hex(0xa9683a), kPurple = hex(0x9a62f0);

}  // namespace art
