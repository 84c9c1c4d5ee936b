#pragma once

#include <optional>
#include <string_view>

#include "engine/system/Audio.h"

namespace art {

/// The music of this name, which loops. Empty when it isn't music.
std::optional<engine::Samples> playTune(std::string_view name);

}  // namespace art
