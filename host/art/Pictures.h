#pragma once

#include <optional>
#include <string>

#include "engine/view/Texture.h"

namespace art {

/// Draws the picture of a file name. Empty for names that speak of nothing known.
std::optional<engine::Picture> drawPicture(const std::string& name);
/// In points, without drawing it.
engine::Size sizeOfFile(const std::string& name);
/// The stand-in of a picture file: it always shows something.
std::optional<engine::Picture> drawFile(const std::string& name);

}  // namespace art
