#pragma once

#include <optional>
#include <string>

#include "engine/system/Audio.h"

namespace art {

/// The sound that a file name speaks of: a hit, a coin, a tune. There is something for every name.
std::optional<engine::Samples> makeSound(const std::string& name);

}  // namespace art
