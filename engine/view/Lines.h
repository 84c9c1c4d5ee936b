#pragma once

#include <string>
#include <vector>

#include "engine/view/Text.h"

namespace engine {

/// The lines in which a text is drawn. Blanks where a line breaks are left out.
std::vector<std::string> linesOf(const std::string& text, const TextStyle& style);

}  // namespace engine
