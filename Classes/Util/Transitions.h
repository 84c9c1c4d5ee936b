#pragma once

#include "Classes/Util/Engine.h"
#include "engine/scene/Scene.h"

namespace kx {

/// The new scene slides in from the left and bounces.
Transition TransitionMoveInAndBounceL(float seconds);
// The old scene slides out over the new one.
Transition TransitionMoveOutL(float seconds);
Transition TransitionMoveOutR(float seconds);

}  // namespace kx
