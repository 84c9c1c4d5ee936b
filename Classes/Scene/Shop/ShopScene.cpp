/*
 * The frame of the shop: two tabs, each a scene of its own, whose list is built from what ShopInfo
 * holds. The sections are drawn by methods in other files, which share the helpers here for
 * titles, cells, popups and the way to the reward page. When offers change the whole list is built
 * anew at the same scroll position. Purchases leave for a reward page and come back through at(),
 * which scrolls to the section and asks for a fresh list.
 */
#include "Classes/Scene/Shop/ShopScene.h"

#include <filesystem>

#include "Classes/Data/ShopInfo.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/Price.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

bool isSaleOver() {
    const auto isOver = [](const char* sale, const char* end) {
        // A sale counts as over just while its list is still there; once the server has dropped
        // it, its old end time no longer matters.
        return !shopList(sale).IsNull() && hasCome(JSON::getStr(ShopInfo::getInstance()->list, end));
    };
    return isOver("GoldSale", "GoldSaleEndTime") || isOver("RuneBoxSale", "RuneBoxSaleEndTime");
}

}  // namespace

Scene* createShop() {
    return sceneOf<ShopScene>(ShopScene::Tab::Common);
}

// Gives a null value for a missing member, so callers can ask IsNull or IsArray without a check
// before. The reference points into ShopInfo's list and should not be kept beyond the call at
// hand.
const JSON::Value& shopList(const char* member) {
    static const JSON::Value kNone;
    const JSON::Value* value = JSON::find(ShopInfo::getInstance()->list, member);
    return value ? *value : kNone;
}

void ShopScene::init() {
    page_ = addScreen(tab_ == Tab::RuneBoxes ? "Scene/shop_2.csb" : "Scene/shop_1.csb", false);
    setLabels(page_, "Common_Lang", {{"f_Text_SHOP\n", "SHOP"}, {"Text_SHOP_1", "SHOP"}});
    setLabels(page_, "Shop_Lang", {{"f_Text_RUNE_BOX\n", "RUNE_BOX", 170}});
    const bool hasNews = UserInfo::getInstance()->shopBadge > 0;
    setChildVisible(page_, "FileNode_new", hasNews);
    if (hasNews) playChildCSNode(page_, "FileNode_new", "Node/icon_new.csb", true);
    bind(page_, {{"Button_close", [this] { close(); }},
                 {"Button_shop", [this] { openTab(Tab::Common); }},
                 {"Button_runebox", [this] { openTab(Tab::RuneBoxes); }},
                 {"Button_info", [this] {
                      Node* popup = openPopup({.layout = "Layer/s_pop_info_shop.csb", .name = "shopInfoPopup"});
                      setTextWithUI(popup, "Text_INFO_NAME_SHOP", "Common_Lang", "SHOP");
                      setTextWithUI(popup, "Text_DSC_INFO_SHOP", "Popup_Lang", "INFO_SHOP");
                  }}});
    drawList();
    initTopInfo();
}

void ShopScene::onShown() {
    playBgm("BGM/bgm_main.mp3");
    run(watchForAds(), "watchForAds");
    // A finished sale makes the client ask for a new list, and open offers are closed along with
    // it.
    run(askWhenDue(this, isSaleOver, Http::Req::Shop::list, [this] { replaceOffers(); }), "askWhenDue");
}

void ShopScene::openTab(Tab tab) {
    playFx("SE/btn_normal.mp3");
    // The tab is captured by value and not read from this scene, which is on its way out when the
    // next one is made.
    change([tab] { return sceneOf<ShopScene>(tab); });
}

void ShopScene::drawList() {
    auto* view = find<ScrollView>(page_, "ScrollView_1");
    if (!view) return;
    // The height of the content's top edge. Rows hang from the top, so this is kept when the
    // height changes: 1000 high at -400 gives 600, and with a new height of 1200 the view jumps to
    // -600, showing the same rows.
    const float fromTop = view->inner->position.y + view->inner->size.height;
    {
        // The block ends the RowFlow before the new height is read below.
        RowFlow list(view, 20);
        tab_ == Tab::RuneBoxes ? initTapRune(list) : initTapCommon(list);
    }
    view->jumpTo(fromTop - view->inner->size.height);
}

// The order of these calls is the order on the screen, from top to bottom.
void ShopScene::initTapCommon(RowFlow& list) {
    if (ShopInfo::getInstance()->commonSale)
        addBanner(list, "Node/bar_shop_sale_banner.csb", "Text_SALE_NOW", "SALE_NOW");
    drawAdReward(list);
    drawDirectPurchase(list);
    drawGemBox(list);
    drawGold(list);
}

void ShopScene::initTapRune(RowFlow& list) {
    if (ShopInfo::getInstance()->runeSale)
        addBanner(list, "Node/bar_shop_sale_banner.csb", "Text_SALE_NOW", "SALE_NOW");
    drawRuneBoxes(list);
    drawRuneGuides(list);
}

void ShopScene::renewList() {
    Http::Req::Shop::list(whileOnScreen(this, [this](int code, const JSON::Value&) {
        // On an error the old list stays as it is.
        if (code == 0) drawList();
    }));
}

void ShopScene::replaceOffers() {
    drawList();
    // These popups hold prices and ids of the old list, so a purchase from them would no longer
    // fit what is shown.
    for (const char* offer : {"BuyPopup", "buyconfirmPopup", "DirectBoxPopup"})
        closePopup(getChild(popupLayer, {offer, "popup"}), false, false);
}

Page ShopScene::at(Section section) {
    return [section](MainMenuScene& back) {
        // The cast is unchecked: such a page may be given just where the screen to return to is a
        // ShopScene.
        auto& shop = static_cast<ShopScene&>(back);
        // Scrolls in the list that is there already. When the new one arrives, drawList keeps that
        // position.
        shop.scrollTo(section);
        shop.renewList();
    };
}

void ShopScene::scrollTo(Section section) {
    constexpr float kAbove = 50;
    auto* view = find<ScrollView>(page_, "ScrollView_1");
    if (!view || section == Section::None) return;
    const Node* title = view->inner->childByTag(static_cast<int>(section));
    // In a view 800 high, a title at 500 gives 250, which puts it at 750, 50 below the upper edge.
    if (title) view->jumpTo(view->size.height - kAbove - title->position.y);
}

void ShopScene::addBanner(RowFlow& list, const char* layout, const char* label, const char* key) {
    Node* banner = playCSNode(layout, true);
    setTextWithUI(banner, label, "Shop_Lang", key);
    list.row(banner).gap(20);
}

void ShopScene::addTitle(RowFlow& list, const char* key, Section section) {
    Node* title = playCSNode("Node/bar_shop_title_1.csb", true);
    setLabels(title, "Shop_Lang", {{"Text_subtitle", key, 540, true}});
    list.row(title).gap(14);
    // scrollTo finds a section by this tag alone.
    if (title) title->tag = static_cast<int>(section);
}

void ShopScene::addCountdown(RowFlow& list, const char* key, const std::string& end) {
    Node* line = playCSNode("Node/text_shop_timer_1.csb");
    list.row(line).gap(10);
    // Nothing is called at the end; the line itself does not renew the list.
    countDown(line, "Text_timer", end, {}, localText("Shop_Lang", key) + ' ');
}

Button2* ShopScene::sellingCell(const std::string& layout, Callback onTap) {
    Node* cell = playCSNode(layout, true);
    // If the layout cannot be loaded an empty node takes its place, so callers still get a button
    // with a "cell" in it.
    if (!cell) cell = make();
    cell->name = "cell";
    Button2* button = tappable(cell, getChild(page_, "ScrollView_1"), std::move(onTap));
    // The folder and ending are cut off: "Node/thum_shop_gold.csb" becomes "thum_shop_gold". Cells
    // of one layout therefore share a name.
    button->name = std::filesystem::path(layout).stem();
    return button;
}

// Returns the open popup so that the caller can add to it, as the gold packs do with their amount.
Node* ShopScene::offer(const std::string& name, const std::string& picture, int resource, int price, Callback buy) {
    Node* popup = showBuyPopup(*this, name, resource, price, {});
    setChildTexture(popup, "rune_1_1", picture);
    // Here the shop would only lead back to itself: the server says what is missing.
    setCallbackOfUIButton(popup, "Button_buy", [popup = Weak<Node>(popup), buy = std::move(buy)] {
        closePopup(popup, false, false);
        buy();
    });
    return popup;
}

// Makes the answer to a purchase: the event, if there is one, goes out with the answer and not
// with the tap, then the reward page opens with the way back to `section`.
Http::ResponseCallback ShopScene::thenReward(Section section, const std::string& event) {
    return then([=, this] {
        if (!event.empty()) FireBase::sendEvent(event);
        goRewardScene(at(section));
    });
}

}  // namespace RV
