/*
 * Fills the rune tab: the boxes of the server's list, and the buttons that open the guides. What a
 * tap does hangs on the price: a box that costs something asks in a popup first, a free one is
 * requested right away. Both meet in openRuneBox, which goes on to the opening scene once the
 * answer is there. A box is known by its place in the list, from 1, and the tables here rely on
 * that order.
 */
#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/ShopInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Shop/ShopScene.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

struct BoxLook {
    const char *cell, *name, *rate, *picture;
};
// In the order of the server's list, and of kCubes in openRuneBox. Box 2 is the silver one in all
// three.
constexpr BoxLook kBoxes[] = {
    {"free", "FREE_RUNE_BOX", "RATE_FREE", "runebox_pop_free"},
    {"silver", "SILVER_RUNE_BOX", "RATE_SILVER", "runebox_pop_silver"},
    {"magic", "GOLD_RUNE_BOX", "RATE_GOLD", "runebox_pop_gold"},
};

/// An entry of the server's list. The first box is free for whoever can wait.
struct BoxPrice {
    explicit BoxPrice(const JSON::Value& entry)
        : full(JSON::getInt(entry, "price")),
          sale(JSON::getInt(entry, "saleprice")),
          resource(JSON::getInt(entry, "pricetype")),
          count(JSON::getInt(entry, "value")) {}
    // A price of 300 with a sale price of 200 gives 200, with a sale price of 0 it gives 300. Zero
    // means free.
    int shown() const { return sale >= 1 ? sale : full; }

    int full, sale, resource, count;
};

bool isFreeBoxReady() {
    return hasCome(ShopInfo::getInstance()->freeRuneBoxTimer);
}

std::string cellLayout(int box, const BoxPrice& price) {
    // The first box goes by its timer and ignores a sale: while waiting it is
    // thum_shop_runebox_free_off. The silver box on sale is thum_shop_runebox_silver_discount.
    const char* ending = box == 1 ? (isFreeBoxReady() ? "" : "_off") : price.sale >= 1 ? "_discount" : "";
    return format("Node/thum_shop_runebox_%s%s.csb", kBoxes[box - 1].cell, ending);
}

}  // namespace

void ShopScene::drawRuneBoxes(RowFlow& list) {
    if (!ShopInfo::getInstance()->runeBox || !shopList("RuneBox").IsArray()) return;
    addTitle(list, "RUNE_BOX");
    if (!shopList("RuneBoxSale").IsNull())
        addCountdown(list, "TIMER_FINISH_SALE_EVENT",
                     JSON::getStr(ShopInfo::getInstance()->list, "RuneBoxSaleEndTime"));
    std::vector<Node*> cells;
    for (const JSON::Value& entry : shopList("RuneBox").GetArray()) {
        const int box = static_cast<int>(cells.size()) + 1;
        // Entries beyond the known looks are left out, as there is no layout or name for them.
        if (box > std::ssize(kBoxes)) break;
        // Copied from the entry, and copied again into the callback below, so a tap does not
        // depend on a list that may have been renewed.
        const BoxPrice price(entry);
        Button2* button =
            sellingCell(cellLayout(box, price), [=, this] { price.shown() > 0 ? onRuneBox(box) : openRuneBox(box); });
        Node* cell = getChild(button, "cell");
        setLabels(cell, "Shop_Lang",
                  {{"f_Text_RUNE_BOX_NAME", kBoxes[box - 1].name, 152},
                   {"f_Text_RATE_GRADE", kBoxes[box - 1].rate},
                   {"nl_Text_timer_1", "FREECUBE_IN_1"}});
        setTextOfChildNode(cell, "nl_Text_how_many", price.count);
        setTextOfChildNode(cell, "nl_Text_discount_price", price.full);
        // The layouts contain a price in any case, so a free box has to hide it.
        for (const char* part : {"icon_gold_s_1_0", "nl_Text_price"}) setChildVisible(cell, part, price.shown() > 0);
        if (price.shown() > 0) showReward(cell, "icon_gold_s_1_0", "nl_Text_price", price.resource, price.shown());
        const std::string open = localText("Common_Lang", "OPEN");
        setTextOfChildNode(cell, {"FileNode_1", "nl_Text_open"}, open);
        if (box == 1 && !isFreeBoxReady()) {
            // No tap while the free box is waiting. When the time is up the list is drawn again,
            // and the cell gets its other layout and a live button.
            button->setOff();
            countDown(cell, "nl_Text_timer", ShopInfo::getInstance()->freeRuneBoxTimer, [this] { drawList(); });
        }
        cells.push_back(button);
    }
    list.cells(cells, 3).gap(20);
}

void ShopScene::onRuneBox(int box) {
    // Here the entry is read again, so the popup shows the price of the present list, not that of
    // the drawn cell.
    const BoxPrice price(shopList("RuneBox")[box - 1]);
    const BoxLook& look = kBoxes[box - 1];
    // A bought box brings an event name, such as CUBE_2 for the silver one. The direct way for a
    // free box brings none.
    offer(localText("Shop_Lang", look.name), format("GUI_resource/thum_shop_pack/%s.png", look.picture), price.resource,
          price.shown(), [=, this] { openRuneBox(box, format("CUBE_%d", box)); });
}

void ShopScene::openRuneBox(int box, const std::string& event) {
    constexpr Box kCubes[] = {Box::Cube, Box::SilverCube, Box::GoldCube};
    Http::Req::Shop::runebox(box, then([=, this] {
                                 if (!event.empty()) FireBase::sendEvent(event);
                                 // The opening scene gets a way back that does not scroll but
                                 // still renews the list, and with it the free box's timer.
                                 goBoxOpenScene(kCubes[box - 1], at(Section::None));
                             }));
}

void ShopScene::drawRuneGuides(RowFlow& list) {
    if (!ShopInfo::getInstance()->runeGuide) return;
    addBanner(list, "Node/bar_rune_guide_1.csb", "Text_RUNE_GUIDE", "RUNE_GUIDE");
    Node* guides = playCSNode("Node/thum_shop_rune_guide.csb");
    setLabels(guides, "Rune_dsc_Lang",
              {{"Text_ATK_RUNE\n", "ATK_RUNE", 170},
               {"Text_DEF_RUNE\n", "DEF_RUNE", 170},
               {"Text_SK_RUNE\n", "SK_RUNE", 170}});
    int kind = 0;
    for (const char* button : {"Button_atk_guide", "Button_hp_guide", "Button_sk_guide"}) {
        setChildSwallow(guides, button, false);
        // `kind` is captured by value: 0, 1 and 2 are the places in kGuides, so the buttons must
        // keep that order.
        setCallbackOfUIButton(guides, button, [this, kind] { goRuneGuide(*this, kind); });
        ++kind;
    }
    list.row(guides).gap(20);
}

}  // namespace RV
