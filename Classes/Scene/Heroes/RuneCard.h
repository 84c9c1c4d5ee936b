#pragma once

#include "Classes/Data/RuneInfo.h"
#include "Classes/Util/Widgets.h"

namespace RV {

/// A rune of the inventory: picture, grade and name.
Node* makeRuneCard(const RuneInfo& rune);

/// Fills a popup that tells all about a rune.
void showRune(Node* popup, const RuneInfo& rune);

/// Fills a popup that asks a question of "Popup_Lang" about a rune.
void askAboutRune(Node* popup, const RuneInfo& rune, const std::string& question);

}  // namespace RV
