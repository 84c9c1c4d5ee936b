#pragma once

#include "Classes/Util/Widgets.h"

namespace RV {

/// Offers a player without hearts all of them for gems. `isAsked` tells that the player has asked for it, and was not
/// stopped on the way into a stage. Calls back once they are there, or when the gems are missing.
void offerHearts(Node& layer, bool isAsked, Callback onBought, Callback onShort);

}  // namespace RV
