#pragma once

#include <string>

#include "Classes/Util/Timeline.h"

namespace RV {

/// Tells the player why something can't be done: a text of "Ingame_Lang" in the middle of the screen. One at a time.
void showNotice(const std::string& key);

/// Plays a text across the middle of the screen, as large as fits: a layout of "Ingame_Scene/".
Node* showBanner(Node* layer, const std::string& layout, const std::string& text, const AtLast& atLast = {});
/// Draws the eye to something that waits for a tap.
Act pulse(Weak<Node> node);

}  // namespace RV
