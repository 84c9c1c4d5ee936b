#pragma once

#include <string>

#include "Classes/Util/Widgets.h"

/// Popups of the battle that slide across the dimmed screen.
namespace RV {

/// From one screen to the left to where the node is now, with a small bounce.
Act slideIn(Weak<Node> node, float pause);

/// Empties the layer and dims it, then slides a layout in. `onTap` hears of taps beside its buttons.
/// Null without the layout.
Node* showSlide(Node& layer, const std::string& layout, float pause, Callback onTap = {});

/// For the back key: taps what closes the popup on show, if anything does. False when there is none.
bool closeSlide(const Node& layer);

/// Slides what was shown out to the right, empties the layer and goes on.
void endSlide(Node& layer, Callback next);

}  // namespace RV
