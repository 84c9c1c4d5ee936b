#pragma once

#include <string>

#include "Classes/Util/Timeline.h"

namespace kx {

/// Puts another layout in the place of a child and plays it. Null when the child or the layout is missing.
Node* swapLayout(Node* node, const Path& child, const std::string& layout, bool loop = true, const AtLast& atLast = {});

}  // namespace kx
