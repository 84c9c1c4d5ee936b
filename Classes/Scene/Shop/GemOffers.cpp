/*
 * Fills the shop's gold and box sections from the server's list, and sells from them. A gold pack
 * opens the common offer popup, while a box opens its own popup that says what is inside. Both end
 * in a request that names just the pack or box, followed by the reward page and a return to the
 * section it came from. Prices here are for show and for the check in the popup; they are not
 * sent.
 */
#include "Classes/Data/ShopInfo.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/Price.h"
#include "Classes/Scene/Shop/ShopScene.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/UILooks.h"

/// What gems buy: gold, and boxes of heroes and spells.
namespace RV {

namespace {

constexpr const char* kBoxPicture = "chest_box_4_closed_show_3";

// Boxes count from 1, so 1 is CHEST_RARE and 3 is CHEST_EPIC.
std::string boxName(int box) {
    constexpr const char* kNames[] = {"CHEST_RARE", "CHEST_HERO", "CHEST_EPIC"};
    return localText("Common_Lang", kNames[box - 1]);
}

// The pictures are numbered one ahead of the boxes: box 1 shows chest_box_2_closed_show.
std::string boxPicture(int box) {
    return format("GUI_resource/box_for_show/chest_box_%d_closed_show.png", box + 1);
}

/// Better leagues find better things.
std::string tierText() {
    const std::string title = localText("Tessel_league_Lang", "TIER_TITLE");
    // A tier below 1 is shown as the first.
    const int tier = std::max(UserInfo::getInstance()->tier, 1);
    return labelled(title, UserInfo::getTierName(tier));
}

}  // namespace

void ShopScene::drawGold(RowFlow& list) {
    const JSON::Value& packs = shopList("Gold");
    // Leaves before the title, so that no heading stands over an empty section.
    if (!ShopInfo::getInstance()->gold || !packs.IsArray()) return;
    addTitle(list, "GOLD", Section::Gold);
    if (!shopList("GoldSale").IsNull())
        addCountdown(list, "TIMER_FINISH_SALE_EVENT", JSON::getStr(ShopInfo::getInstance()->list, "GoldSaleEndTime"));
    std::vector<Node*> cells;
    for (const JSON::Value& pack : packs.GetArray()) {
        // Two numbers are in play: `place` is the position in the list, from 1, and picks the
        // cell's picture and name, while `id` is the server's and goes into the popup and the
        // request.
        const int place = static_cast<int>(cells.size()) + 1, id = JSON::getInt(pack, "id");
        const int full = JSON::getInt(pack, "price"), sale = JSON::getInt(pack, "saleprice");
        // A sale price below 1 means no sale. With a price of 500, a sale price of 400 makes it
        // 400, and 0 leaves it at 500.
        const int price = sale >= 1 ? sale : full, amount = JSON::getInt(pack, "value");
        const auto buy = [=, this] {
            // Ids 0 to 2 are reported as GOLD_1 to GOLD_3. Other ids give an empty name, for which
            // thenReward sends no event.
            Http::Req::Shop::gold(id, thenReward(Section::Gold, id >= 0 && id <= 2 ? format("GOLD_%d", id + 1) : ""));
        };
        Button2* button =
            sellingCell(sale >= 1 ? "Node/thum_shop_gold_discount.csb" : "Node/thum_shop_gold.csb", [=, this] {
                // The popup carries `buy` along, so pack and price are those of the moment the
                // cell was drawn, even if the list has changed since.
                Node* popup = offer(localText("Shop_Lang", format("GOLD_PACK_%d", id)),
                                    format("GUI_resource/thum_shop_pack/gold_pop_%d.png", id), Good::Gems, price, buy);
                setTextOfChildNode(popup, "Text_num_normal", amount);
            });
        Node* cell = getChild(button, "cell");
        changeSpriteOfChildNode(cell, "gold_pack_1_1", format("GUI_resource/thum_shop_pack/gold_pack_%d.png", place));
        setTextWithUI(cell, "f_Text_GOLD_PACK", "Shop_Lang", format("GOLD_PACK_%d", place));
        setTextOfChildNode(cell, "nl_Text_how_many", amount);
        // Despite its name this label takes the full price. What is really charged goes into
        // nl_Text_price below.
        setTextOfChildNode(cell, "nl_Text_discount_price", full);
        showReward(cell, "icon_gem_s_3", "nl_Text_price", Good::Gems, price);
        cells.push_back(button);
    }
    list.cells(cells, 3).gap(20);
}

void ShopScene::drawGemBox(RowFlow& list) {
    const JSON::Value& boxes = shopList("gemBox");
    if (!boxes.IsObject()) return;
    addTitle(list, "CHEST_SUB_TITLE_1", Section::GemBoxes);
    // The server's names for the prices differ from the shown ones: the third box is LEGEND here
    // and CHEST_EPIC in boxName.
    const char* const kPrices[] = {"RARE", "HERO", "LEGEND"};
    std::vector<Node*> cells;
    for (int box = 1; box <= 3; ++box) {
        const int price = JSON::getInt(boxes, kPrices[box - 1]);
        Button2* button = sellingCell("Node/thum_shop_hero_box.csb", [=, this] { onGemBox(box, price); });
        Node* cell = getChild(button, "cell");
        setChildTexture(cell, kBoxPicture, boxPicture(box));
        setTextOfChildNode(cell, "f_Text_TIER", tierText());
        setTextOfChildNode(cell, "f_Text_BOX_NAME", boxName(box));
        showReward(cell, "icon_gem_s_2", "nl_Text_price", Good::Gems, price);
        cells.push_back(button);
    }
    list.cells(cells, 3, 6);
    addBanner(list, "Node/text_shop_runebox_dsc_1.csb", "f_Text_rune_dsc", "OPEN_BOX_1");
}

void ShopScene::onGemBox(int box, int price) {
    const auto contents = JSON::elements(shopList("gemBox"), "info");
    // If the list has no entry for this box, `content` refers to the null value beside it. Both
    // are used within this function alone; the callback below takes just the box number and the
    // popup.
    const JSON::Value none, &content = box <= std::ssize(contents) ? contents[box - 1] : none;
    Node* popup = openPopup({.layout = "Layer/s_pop_hero_box_sell.csb", .name = "buyconfirmPopup"});
    setChildTexture(popup, kBoxPicture, boxPicture(box));
    setTextOfChildNode(popup, "f_Text_BOX_NAME", boxName(box));
    setTextOfChildNode(popup, "f_Text_TIER_NAME", tierText());
    int line = 0;
    for (const char* kind : {"NORMAL", "RARE", "HERO", "SPELL"})
        setTextOfChildNode(popup, format("f_Text_hero_num_%d", ++line), format("x%d", JSON::getInt(content, kind)));
    setTextOfChildNode(popup, "nl_Text_gold", JSON::getInt(content, "GOLD"));
    // The leading blank and the line break are part of the node's name in the layout, so they have
    // to stay.
    setTextWithUI(popup, " f_Text_BUY_CONFIRM\n", "Shop_Lang", "BUY_CONFIRM");
    setLabels(popup, "Common_Lang", {{"f_Text_CANCEL", "CANCEL"}, {"f_Text_BUY", "BUY"}});
    checkPrice(*this, popup, {"icon_gem_s_2", "nl_Text_price", ""}, Good::Gems, price);
    // The popup is held weakly, as it can be gone before the button's callback is.
    setCallbackOfUIButton(popup, "Button_OK", [=, this, popup = Weak<Node>(popup)] {
        closePopup(popup, false, false);
        Http::Req::Shop::gemBox(box, thenReward(Section::GemBoxes));
    });
}

}  // namespace RV
