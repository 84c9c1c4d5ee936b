#pragma once

#include <string>

#include "engine/layout/Layout.h"

namespace engine {

/// Builds what the text of a layout file describes (see Resources/README.md), and what it shares with others by name.
/// Throws a std::runtime_error that names the reason when the text is broken.
Layout readLayout(const std::string& text, const std::string& looks);

}  // namespace engine
