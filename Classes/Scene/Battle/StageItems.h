#pragma once

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"

namespace RV {

/// The items that the stage allows, for the player to use now, or to buy.
void showItems(Node& layer);

}  // namespace RV
