#pragma once

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"

namespace RV {

/// The player's level, gold and gems, over a screen or a popup that has its middle there. Null without the layout.
Node* drawTopMenu(Node& parent, Vec2 middle);

}  // namespace RV
