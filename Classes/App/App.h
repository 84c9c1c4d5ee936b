#pragma once

#include <functional>

#include "Classes/Util/Engine.h"
#include "engine/scene/Scene.h"

namespace RV {

/// What players see and servers are told.
constexpr const char* kAppVersion = "1.0.0";

/// Makes the screen and the files ready, then shows the scene that `firstScene` makes, if it does.
void launch(const std::function<Scene*()>& firstScene);

}  // namespace RV
