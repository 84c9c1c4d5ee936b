/*
 * Draws the shop's row for the ad reward and carries a tap on it through to the request. A paying
 * user claims at once; others watch an ad first, and its outcome decides whether the reward is
 * asked for. Apart from that, a loop that runs while the shop is shown plays ads the host asks for
 * through two entries in the settings.
 */
#include "Classes/Data/ShopInfo.h"
#include "Classes/Data/ShopLimits.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Shop/ShopScene.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"
#include "engine/system/Host.h"
#include "engine/system/Settings.h"

/// A small reward for watching an ad. Whoever has paid gets it as it is.
namespace RV {

namespace {

constexpr Color kAsleep{77, 77, 77};

int rowLayout(bool isReady, int type) {
    // Waiting comes before the type: a gem reward that is not due yet still gets layout 3.
    if (!isReady) return 3;
    return type == Good::Gems ? 1 : 2;
}

}  // namespace

void ShopScene::drawAdReward(RowFlow& list) {
    const ShopInfo::AdReward& reward = ShopInfo::getInstance()->nextAdReward;
    if (!ShopInfo::getInstance()->adReward || shopList("adreward").IsNull()) return;
    const bool isReady = hasCome(reward.updateTime), hasPaid = UserInfo::getInstance()->payingUser;
    // Without a way to play ads the row is of use to paying users alone.
    if (!hasPaid && !Host::main().playAd) return;
    Node* row = playCSNode(format("Node/bar_shop_free_ad_%d.csb", rowLayout(isReady, reward.type)), true);
    setLabels(row, "Shop_Lang",
              {{"Text_AD_DSC", "DSC_INAPP_NOAD", 599},
               {"Text_free_get", "FREE", 90},
               {"Text_FREE_AD_1",
                !isReady                    ? "DSC_AD_3"
                : reward.type == Good::Gold ? "DSC_AD_2"
                                            : "DSC_AD_1",
                328}});
    setChildVisible(row, "free_ad_play_1", !hasPaid);
    setChildVisible(row, "Text_free_get", hasPaid);
    if (isReady) {
        showReward(row, "icon_gem_s_9", "nl_Text_how_much", reward.type, reward.value);
        bind(row, {{"Button_PLAY", [this] { onAdReward(); }}});
    } else {
        setChildDisabled(row, "Button_PLAY");
        for (const char* sign : {"free_ad_play_1", "Text_free_get"}) setChildColor(row, sign, kAsleep);
        // When the time is up the whole list is drawn again, because the ready row is another
        // layout with a working button.
        countDown(row, "Text_TIME_REMAIN", reward.updateTime, [this] { drawList(); });
    }
    list.row(row).gap(20);
}

void ShopScene::onAdReward() {
    // This check stands before both ways to the reward, so neither an ad nor a request starts when
    // it says no.
    if (!UISupport::checkResLimit(popupLayer, {"gold", "gem"})) return;
    if (UserInfo::getInstance()->payingUser) return claimAdReward();
    if (!Native::Heyzap::isAvailable()) return showMsgPopup(localText("Error_popup_Lang", "NO_RESPOND_AD_1"), {});
    showLoadingBar();
    // The lambda holds no `this`, since an ad can outlast the scene. It gets the shop as a weak
    // reference and turns to the bare request when that is gone.
    const auto goOn = [](bool isWatched, const Weak<Node>& shop) {
        resumeBgm();
        hideLoadingBar();
        // It was earned, even if the player has left meanwhile.
        if (auto* screen = dynamic_cast<ShopScene*>(shop.get())) {
            if (isWatched) screen->claimAdReward();
        } else if (isWatched) {
            Http::Req::Shop::getADReward({});
        }
    };
    const Weak<Node> shop = this;
    Native::Heyzap::playAds([=] { goOn(true, shop); }, [=] { goOn(false, shop); });
    pauseBgm();
}

void ShopScene::claimAdReward() {
    Http::Req::Shop::getADReward(thenReward(Section::None));
}

/// The host may have asked for an ad that was not loaded yet. It plays once it is there, or is given up.
Act ShopScene::watchForAds() {
    constexpr const char *kWaits = "checkAndroidAdsTimer", *kSince = "saveAndroidAdsTime";
    constexpr int kPatience = 9;
    // A wish left in the settings by an earlier run must not start an ad now.
    Settings::main().set(kWaits, false);
    // The wait is the loop's step, so `continue` passes through it too and the settings are read
    // four times a second.
    for (;; co_await wait(0.25f)) {
        if (!Settings::main().getBool(kWaits)) continue;
        const auto waited = std::time(nullptr) - static_cast<std::time_t>(Settings::main().getDouble(kSince));
        const bool isThere = Native::Heyzap::isAvailable();
        // After 9 seconds without an ad it goes on waiting, after 10 it gives up.
        if (!isThere && waited % 60 <= kPatience) continue;
        // Cleared before acting, so that one wish is answered once, by an ad or by the message.
        Settings::main().set(kWaits, false);
        if (isThere) {
            Native::Heyzap::playAds();
        } else {
            hideLoadingBar();
            showMsgPopup(localText("Error_popup_Lang", "NO_RESPOND_AD_1"), {});
        }
    }
}

}  // namespace RV
