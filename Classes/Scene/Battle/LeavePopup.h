#pragma once

#include <string>

#include "Classes/Util/Widgets.h"
#include "engine/scene/Node.h"

namespace RV {

/// Asks whether to leave a battle, with a text of "Popup_Lang". The caller binds what leads on; every other button
/// closes it. Null without the layout.
Node* openLeavePopup(Node& layer, const std::string& layout, const std::string& text, const std::string& key);

/// The server does not know the result of a battle yet. Asks, once the player has read what is wrong, whether to try
/// again. Whoever leaves loses nothing: it is sent before anything else is asked for.
void offerResultAgain(Node& layer, const Callback& again, const Callback& leave);

}  // namespace RV
