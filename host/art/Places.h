#pragma once

#include <optional>
#include <string_view>

#include "engine/scene/Geometry.h"

namespace art {

/// Where a layout has one of its best-known children.
std::optional<engine::Vec2> placeOf(std::string_view layout, std::string_view child);

}  // namespace art
