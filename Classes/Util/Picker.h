#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"

namespace kx {

/// A popup with a list of texts to choose from. `choose` gets the place of the one tapped, counted from 0; the popup
/// stays until the caller closes it or changes the scene. Numbers of trophies have a sign of their own.
Node* showPicker(Node* parent, const std::string& name, const std::vector<std::string>& texts,
                 const std::function<void(int)>& choose, bool areTrophies = false);

}  // namespace kx
