/*
 * Sells a full charge of hearts for gems in a popup. Pressing buy either reports missing gems at
 * once or sends the request, and the popup closes only when the answer is good.
 */
#include "Classes/Scene/Adventure/HeartOffer.h"

#include "Classes/Data/ShopInfo.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Menu/Price.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/UILooks.h"
#include "Classes/Util/UIPopups.h"

namespace RV {

void offerHearts(Node& layer, bool isAsked, Callback onBought, Callback onShort) {
    Node* popup = openPopup(&layer, {.layout = isAsked ? "Layer/s_pop_buy_heart_1.csb" : "Layer/s_pop_buy_heart_2.csb",
                                     .name = "showBuyHeartPopup"});
    setLabels(popup, "Popup_Lang",
              {{"Text_DSC_1_HEART", isAsked ? "DSC_HEART_BUY_2" : "NOT_ENOUGH_HEART_1"},
               {"Text_DSC_2_HEART", "DSC_HEART_BUY_1"}});
    setLabels(popup, "Common_Lang",
              {{"f_Text_BUY", "BUY"}, {"f_Text_CANCEL", "CANCEL"}, {"f_Text_CANCEL_0", "CANCEL"}});
    // Read once, so the price shown is also the one that the button tests.
    const int price = Prices::getInstance()->heart;
    showGemPrice(popup, price);
    const auto thank = [=, &layer, popup = Weak<Node>(popup)](int code, const JSON::Value&) {
        // On a failure the popup stays open for another try.
        if (code != 0) return;
        // Closed first, so that whatever `onBought` opens and the thanks do not lie under it.
        closePopup(popup, false, true);
        if (onBought) onBought();
        UISupport::showMsgPopup(&layer, localText("Shop_Lang", "BUY_CONFIRM_2"), {}, true);
    };
    bind(popup, {{"Button_sell", [=, &layer] {
                      // Without enough gems nothing is sent. `onShort` is called unchecked, so
                      // unlike `onBought` it must not be empty.
                      if (!UserInfo::getInstance()->isEnoughMoney(Good::Gems, price)) return onShort();
                      Http::Req::Account::heartFullCharge(whileLoading(&layer, thank));
                  }}});
}

}  // namespace RV
