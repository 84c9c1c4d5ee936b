#pragma once

#include "engine/scene/Node.h"

namespace RV {

/// Asks how the player stands in the league until the server has answered well. After an error they read it first.
engine::Act askForLeague(engine::Weak<engine::Node> screen);

}  // namespace RV
