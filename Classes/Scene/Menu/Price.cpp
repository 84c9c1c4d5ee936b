/*
 * Shows prices and marks those the player cannot pay. checkPrice also turns the button towards the
 * shop, showGemPrice leaves that to its caller, and showBuyPopup is a ready question built on
 * checkPrice.
 */
#include "Classes/Scene/Menu/Price.h"

#include <utility>

#include "Classes/Data/UserInfo.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/UILooks.h"

namespace RV {

constexpr Color kShort{255, 104, 92};

// Call it after the button has got its own action, or that action would replace the way to the
// shop. `screen` is held by reference and has to outlive the button.
void checkPrice(MainMenuScene& screen, Node* node, const PriceTag& tag, int resource, int price) {
    showReward(node, tag.icon, tag.amount, resource, price);
    if (user().isEnoughMoney(resource, price)) return;
    setChildColor(node, tag.amount, kShort);
    bindPresent(node, {{tag.button, [&screen, resource] { screen.showNotEnough(resource); }}});
}

bool showGemPrice(Node* popup, int price) {
    setTextOfChildNode(popup, "nl_Text_price", price);
    const bool isEnough = user().isEnoughMoney(Good::Gems, price);
    if (!isEnough) setChildColor(popup, "nl_Text_price", kShort);
    return isEnough;
}

Node* showBuyPopup(MainMenuScene& screen, const std::string& name, int resource, int price, Callback buy) {
    Node* popup = screen.openPopup({.layout = "Layer/s_pop_buy_confirm.csb", .name = "BuyPopup"});
    setTextOfChildNode(popup, "Text_ITEM_NAME", name);
    setTextWithUI(popup, " f_Text_BUY_CONFIRM\n", "Shop_Lang", "BUY_CONFIRM");
    setLabels(popup, "Common_Lang", {{"f_Text_CANCEL", "CANCEL"}, {"f_Text_BUY", "BUY"}});
    setCallbackOfUIButton(popup, "Button_buy", std::move(buy));
    // Comes after the buy action is set, so that a player who is short is asked about the shop
    // instead of buying.
    checkPrice(screen, popup, {"icon_gold_s_1", "nl_Text_price", "Button_buy"}, resource, price);
    return popup;
}

}  // namespace RV
