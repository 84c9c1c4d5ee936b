#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Geometry.h"

namespace engine {

/// A frame as a sheet's property list describes it: its size upright, its place in the picture from the upper left.
/// A turned one lies there on its right side.
struct SheetEntry {
    std::string name;
    Rect region;
    bool turned = false;
};

std::vector<SheetEntry> readSheet(std::string_view propertyList);

}  // namespace engine
