/*
 * Sells pieces of three heroes out of the server's "directBox" list. The list is the one state: an
 * offer is read from it anew for drawing, for the popup and after a purchase, and nothing of it is
 * kept between. A hero not owned yet is sold as a first bundle for gems, an owned one for gold, by
 * the piece or all at once. Single pieces keep the player in the shop, the other two ways lead to
 * the reward page.
 */
#include <algorithm>

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Heroes/HeroCard.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/Price.h"
#include "Classes/Scene/Shop/ShopScene.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/UILooks.h"

/// Pieces of three heroes, for a limited time.
namespace RV {

namespace {

/// How an offer is bought, as the server numbers it.
enum Option { FirstBundle = 1, AllThatIsLeft = 2, OnePiece = 3 };

/// As the list says it now: every purchase changes it.
struct HeroOffer {
    // The list is flat, with the offer's number at the end of each name: offer 2 reads "value2",
    // "PRICE2" and so on.
    explicit HeroOffer(int number) {
        const auto read = [number](const char* name) {
            return JSON::getInt(shopList("directBox"), format("%s%d", name, number).c_str());
        };
        heroId = read("value");
        // With 10 for sale and 4 bought, 6 are left. A count above the limit gives 0, which is
        // what marks an offer as sold out.
        left = std::max(read("SELL_NUM") - read("count"), 0);
        price = read("PRICE");
        restPrice = read("REMAIN_PRICE");
        firstCount = read("NUM_FIRST");
        firstPrice = read("PRICE_FIRST");
        // With another type `hero` stays null. The cell is then hidden and a tap does nothing.
        if (read("type") == Good::HeroPieces) hero = HeroInfoList::getInstance()->get(heroId);
    }
    // False for a missing hero too, so check `hero` before taking this as "owned".
    bool isFirst() const { return hero && !hero->owned; }

    int heroId, left, price, restPrice, firstCount, firstPrice;
    const HeroInfo* hero = nullptr;
};

// Offers count from 1 but the names from 0: offer 1 is btnDirectBox0.
std::string buttonOf(int offer) {
    return format("btnDirectBox%d", offer - 1);
}

void drawHero(Node* node, const HeroInfo& hero) {
    setHeroThum(hero, node, "hero_001_2", ThumSize::Large, true);
    showHeroClass(node, "class_1_1", hero.heroId);
    setTextOfChildNode(node, "f_Text_HERO_NAME", hero.getName());
    setTextWithUI(node, "nl_Text_sell_num", "Shop_Lang", "BUY_ITEM_NUM_1");
    UISupport::setPieceGauge(node, "Piece_gauge", hero.curPiece, hero.neededPiece, hero.isMaxLevel());
    setChildZOrder(node, "Piece_gauge", 1);
}

}  // namespace

void ShopScene::drawDirectPurchase(RowFlow& list) {
    if (!shopList("directBox").IsObject()) return;
    addTitle(list, "LIMITED_TIME_OFFER", Section::Offers);
    addCountdown(list, "TIMER_NEW_OFFER", JSON::getStr(shopList("directBox"), "timeEnd"));
    std::vector<Node*> cells;
    for (int offer = 1; offer <= 3; ++offer) {
        Button2* button = sellingCell("Node/thum_hero_direct_sell.csb", [=, this] { onDirectBox(offer); });
        // sellingCell names a button after its layout, which is the same for all three. drawOffer
        // needs a name of its own for each to find it again.
        button->name = buttonOf(offer);
        cells.push_back(button);
    }
    list.cells(cells, 3).gap(20);
    // Drawn after the cells are in the list, because drawOffer looks its button up below the
    // scroll view.
    for (int offer = 1; offer <= 3; ++offer) drawOffer(offer);
}

void ShopScene::drawOffer(int number) {
    const HeroOffer offer(number);
    auto* button = find<Button2>(page_, {"ScrollView_1", buttonOf(number)});
    Node* cell = getChild(button, "cell");
    // Also reached after a purchase, when the button may no longer be there.
    if (!cell) return;
    cell->visible = offer.hero != nullptr;
    if (!offer.hero) return;
    drawHero(cell, *offer.hero);
    const bool isFirst = offer.isFirst(), isSold = offer.left == 0;
    setTextOfChildNode(cell, "nl_Text_start_num", format("x%d", isFirst ? offer.firstCount : offer.left));
    showReward(cell, "icon_gold_s_2", "Text_upgrage_price_1", isFirst ? Good::Gems : Good::Gold,
               isFirst ? offer.firstPrice : offer.price);
    // Set both ways rather than just hidden, as the same cell is drawn again after single
    // purchases.
    for (const char* price : {"icon_gold_s_2", "Text_upgrage_price_1"}) setChildVisible(cell, price, !isSold);
    setTextWithUI(cell, "nl_Text_sell_num_0", "Shop_Lang", "SOLD_OUT");
    setChildVisible(cell, "nl_Text_sell_num_0", isSold);
    if (isSold) showGrey(cell, "hero_001_2");
    isSold ? button->setOff() : button->setOn();
}

void ShopScene::onDirectBox(int number) {
    // Read on the tap, not when the cell was drawn, so that pieces bought meanwhile are counted.
    const HeroOffer offer(number);
    if (!offer.hero) return;
    const bool isFirst = offer.isFirst();
    Node* popup =
        openPopup({.layout = isFirst ? "Layer/s_pop_hero_direct_sell_first.csb" : "Layer/s_pop_hero_direct_sell.csb",
                   .name = "DirectBoxPopup"});
    drawHero(popup, *offer.hero);
    setTextOfChildNode(popup, "nl_Text_card_num", format("x%d", isFirst ? offer.firstCount : offer.left));
    setTextOfChildNode(popup, "f_Text_hero_num_1", format("x%d", offer.left));
    if (isFirst) {
        checkPrice(*this, popup, {"icon_gold_s_2", "nl_Text_price", ""}, Good::Gems, offer.firstPrice);
    } else {
        // The upper price buys all that is left, the second one a single piece. They belong to
        // Button_OK and Button_OK_0.
        checkPrice(*this, popup, {"icon_gold_s_2", "nl_Text_price", ""}, Good::Gold, offer.restPrice);
        checkPrice(*this, popup, {"icon_gold_s_3", "nl_Text_price_0", ""}, Good::Gold, offer.price);
    }
    // Copied out because `offer` ends with this function, while the callbacks live on with the
    // popup.
    const int heroId = offer.heroId;
    bind(popup, {{"Button_OK", [=, this] { buyOffer(number, heroId, isFirst ? FirstBundle : AllThatIsLeft); }}});
    if (!isFirst) bind(popup, {{"Button_OK_0", [=, this] { buyOffer(number, heroId, OnePiece); }}});
}

void ShopScene::buyOffer(int number, int heroId, int option) {
    const auto goOn = [=, this] {
        // One piece after the other: no reward page comes between.
        if (RewardQueue::hasReward()) RewardQueue::popFrontReward();
        drawOffer(number);
        // The player may have closed it meanwhile.
        Node* popup = getChild(popupLayer, {"DirectBoxPopup", "popup"});
        // The list is read once more: after the last piece 0 are left and the popup closes,
        // otherwise it is opened again with the new numbers and prices.
        if (popup) HeroOffer(number).left > 0 ? onDirectBox(number) : closePopup(popup, true, true);
    };
    Http::Req::Shop::directBox(number, Good::HeroPieces, heroId, option,
                               option == OnePiece ? then(goOn) : thenReward(Section::Offers));
}

}  // namespace RV
