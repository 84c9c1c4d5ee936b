#pragma once

#include "engine/scene/Geometry.h"

/// Shows the game in a window until it ends. False when none can be opened.
bool playInWindow(engine::Size size);
