#pragma once

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"

namespace RV {

/// Shows both players for a moment, before their battle begins.
void showMatchBanner(Node& layer);

/// Names both players on a page, with their guilds.
void drawPlayers(Node* page);

}  // namespace RV
