#pragma once

#include "Classes/Util/Widgets.h"

namespace RV {

/// Lets a button open the list of what players can say to each other. It rests after each message.
void bindChatButton(Widget* button, Node& layer);

}  // namespace RV
