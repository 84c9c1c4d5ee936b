#pragma once

#include <functional>
#include <optional>

#include "Classes/Util/Engine.h"
#include "Classes/Util/TimeFormat.h"
#include "engine/scene/Scene.h"

namespace RV {

/// Makes the screen and the files ready, then shows the scene that `firstScene` makes, if it does.
void launch(const std::function<Scene*()>& firstScene);

// The game goes out of sight and comes back.
void enterBackground();
void enterForeground();
/// Since when a player with an account has been away.
extern std::optional<TimeFormat> awaySince;

}  // namespace RV
