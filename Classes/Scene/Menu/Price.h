#pragma once

#include "Classes/Scene/Menu/MainMenuScene.h"

namespace RV {

/// Where a node shows what a tap on its button costs. In a layout icon and amount stand in a `row` with a gap of 6.
struct PriceTag {
    Path icon, amount;
    std::string button;
};

/// Shows the price. Who has less sees it in red, and the button leads to the shop instead of what it did.
void checkPrice(MainMenuScene& screen, Node* node, const PriceTag& tag, int resource, int price);

/// Shows what a popup costs in gems, in red to whoever has less. Answers whether the player has them.
bool showGemPrice(Node* popup, int price);

/// Asks before something of this name is bought. Its picture goes to "rune_1_1".
Node* showBuyPopup(MainMenuScene& screen, const std::string& name, int resource, int price, Callback buy);

}  // namespace RV
