#pragma once

#include <string>

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"

namespace RV {

/// Asks whether to leave a battle, with a text of "Popup_Lang". The caller binds what leads on; every other button
/// closes it. Null without the layout.
Node* openLeavePopup(Node& layer, const std::string& layout, const std::string& text, const std::string& key);

}  // namespace RV
