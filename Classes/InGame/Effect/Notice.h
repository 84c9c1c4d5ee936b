#pragma once

#include <string>

namespace RV {

/// Tells the player why something can't be done: a text of "Ingame_Lang" in the middle of the screen. One at a time.
void showNotice(const std::string& key);

}  // namespace RV
