#pragma once

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"

namespace RV {

/// The player's level, gold and gems, at the upper edge of a screen or of a popup. Replaces what was shown there. Null
/// without the layout.
Node* drawTopMenu(Node& parent, Vec2 middle);

}  // namespace RV
