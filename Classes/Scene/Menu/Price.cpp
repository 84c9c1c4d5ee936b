#include "Classes/Scene/Menu/Price.h"

#include "Classes/Data/UserInfo.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Util/UILooks.h"

namespace RV {

void checkPrice(MainMenuScene& screen, Node* node, const PriceTag& tag, int resource, int price) {
    showReward(node, tag.icon, tag.amount, resource, price);
    const UserInfo& user = *UserInfo::getInstance();
    const bool isShort =
        (resource == UISupport::Gold && user.gold < price) || (resource == UISupport::Gem && user.cash < price);
    if (!isShort) return;
    setChildColor(node, tag.amount, kRed);
    setCallbackOfUIButton(node, tag.button, [&screen, resource] { screen.showNotEnough(resource); });
}

}  // namespace RV
