/*
 * Offers the items of the stage in a row of slots and carries out a tap on one. An item in stock
 * leads to the popup that uses it, one that has run out to the popup that sells it. Using and
 * buying both go to the server first, and the layer changes only after the answer. A purchase
 * redraws the slots and goes straight on to the use popup.
 */
#include "Classes/Scene/Battle/StageItems.h"

#include <algorithm>

#include "Classes/Data/ItemList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Item/Item.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Battle/Slides.h"
#include "Classes/Scene/Battle/StageServer.h"
#include "Classes/Scene/Menu/MenuBars.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/UILooks.h"

namespace RV {

namespace {

// Both the name of the popup and the key by which showItems sees that it is already open.
constexpr const char* kPicker = "Ingame_add_item";
constexpr Color kNone{227, 59, 41};

// Ties an item type to its picture, the event sent after use, and the test of whether it would
// help right now.
struct Kind {
    int type;
    const char *picture, *event;
    bool (*hasEffect)();
};
// Callbacks keep references to these entries until an answer arrives, so the table must live as
// long as the program does.
constexpr Kind kKinds[]{
    {1, "heal", "USE_HEAL_ITEM_%d_STAGE", [] { return stage().canUseHealItem(); }},
    {2, "sk_guage", "USE_SP_GAUGE_ITEM_%d_STAGE", [] { return stage().canUseSPItem(); }},
    {3, "atk_buff", "USE_ATK_BUFF_ITEM_%d_STAGE", [] { return stage().buffItemUsable; }},
    {4, "shield", "USE_SHIELD_ITEM_%d_STAGE", [] { return stage().canUseShieldItem(); }},
};

std::string pictureOf(const Kind& kind) {
    return format("GUI_resource/thum_add_item_large/add_item_%s.png", kind.picture);
}

/// The item, and what it does.
Node* openItemPopup(Node& layer, const char* name, const Kind& kind) {
    Node* popup = openPopup(&layer, {.layout = format("Ingame_layer/%s.csb", name), .name = name});
    const ItemInfo item{kind.type};
    setChildTexture(popup, "add_item_heal_1", pictureOf(kind));
    setTextOfChildNode(popup, "f_Text_INGAME_ITEM_NAME", item.getName());
    setTextOfChildNode(popup, "Text_DSC_INGAME_ITEM_NAME", item.getDesc());
    setLabels(popup, "Common_Lang", {{"f_Text_CANCEL", "CANCEL"}});
    return popup;
}

/// It helps a player who is to move, and nobody else.
void use(Node& layer, const Kind& kind) {
    // At any other moment the tap does nothing and the popup stays open, so no item is spent.
    if (currentBoard()->play() != Board::Play::Pick) return;
    Http::Req::Item::use(kind.type, then(layer, [&layer, &kind] {
                             // Picker and popup are cleared away before the item acts on the
                             // board.
                             layer.removeChildren();
                             Item::create(kind.type)->use();
                             FireBase::sendEvent(formatText(kind.event, {stage().stageId}));
                         }));
}

void showUse(Node& layer, const Kind& kind) {
    Node* popup = openItemPopup(layer, "spop_add_item_use", kind);
    setLabels(popup, "Common_Lang", {{"f_Text_USE_ITEM\n", "USE_ITEM"}});
    setTextOfChildNode(popup, "nl_Text_item_1_count", ItemList::getInstance()->get(kind.type)->count);
    bind(popup, {{"Button_use", [&] { use(layer, kind); }}});
}

void showBuy(Node& layer, const Kind& kind) {
    Node* popup = openItemPopup(layer, "spop_add_item_buy", kind);
    if (!popup) return;
    Node* purse = drawTopMenu(*popup, Vec2(popup->size) * 0.5f);
    for (const char* more : {"Button_topmenu_1", "Button_topmenu_2"}) hideChildNode(purse, more);
    const ItemInfo item{kind.type};
    setLabels(popup, "Item_dsc_Lang", {{"Text_NO_ITEM_NOW_DSC_1", "NO_ITEM_NOW_DSC_1"}});
    setLabels(popup, "Common_Lang", {{"f_Text_BUY", "BUY"}});
    UISupport::changeResIconSmall(popup, "icon_gold_s_1", item.getPriceType());
    Label* price = setTextOfChildNode(popup, "nl_Text_item_price", item.getPrice());
    // The colour is only a hint. The button stays bound, and the request is sent even when the
    // money is short.
    if (price && !UserInfo::getInstance()->isEnoughMoney(item.getPriceType(), item.getPrice())) price->color = kNone;
    // The popup is held weakly, since it may be gone when the answer comes. The order matters:
    // showItems clears the list of open popups and redraws the picker with the new count, so the
    // use popup has to open after it.
    const auto bought = [&layer, &kind, popup = Weak<Node>(popup)] {
        closePopup(popup, false, false);
        showItems(layer);
        showUse(layer, kind);
    };
    bind(popup, {{"Button_buy", [&, bought] { Http::Req::Item::buy(kind.type, then(layer, bought)); }}});
}

void drawSlot(Node& layer, Node* picker, int slot, const Kind& kind, int count) {
    const std::string name = format("Button_item_%d", slot);
    auto* button = find<engine::Button>(picker, name);
    if (!button) return;
    button->visible = true;
    button->setPictures(Textures::main().load(pictureOf(kind)), nullptr, nullptr);
    // Judged when the slot is drawn, not when it is tapped. A button without effect is dimmed and
    // takes no taps.
    button->enabled = kind.hasEffect();
    button->opacity = button->enabled ? 255 : 110;
    // The count is the one from drawing time, so the slots must be drawn again after a purchase
    // for the tap to lead to showUse.
    setCallback(button, [&layer, &kind, count] { count > 0 ? showUse(layer, kind) : showBuy(layer, kind); });
    Label* number = setTextOfChildNode(picker, format("nl_Text_item_%d_count", slot), count);
    if (!number) return;
    number->visible = true;
    if (count == 0) number->color = kNone;
}

}  // namespace

void showItems(Node& layer) {
    // Asked before openPopup, which adds a child of this name. Only the first opening slides in; a
    // redraw appears in place.
    const bool isNew = !layer.child(kPicker);
    openPopups().clear();
    Node* picker = openPopup(&layer, {.layout = "Ingame_Scene/Ingame_add_item.csb", .name = kPicker, .popIn = false});
    if (!picker) return;
    if (isNew) picker->run(slideIn(picker, 0.1f));
    // Everything starts hidden, and drawSlot brings back what the stage allows, so a stage with
    // two items leaves slots 3 and 4 empty.
    for (int slot = 1; slot <= 4; ++slot) {
        hideChildNode(picker, format("Button_item_%d", slot));
        hideChildNode(picker, format("nl_Text_item_%d_count", slot));
    }
    int slot = 0;
    for (const int type : stage().items) {
        const auto kind = std::ranges::find(kKinds, type, &Kind::type);
        const ItemInfo* item = ItemList::getInstance()->get(type);
        // Counted before the check, so a type that can't be drawn leaves a gap: for items 1, 9, 3
        // the first and third slots are filled and the second stays hidden.
        ++slot;
        if (kind != std::end(kKinds) && item) drawSlot(layer, picker, slot, *kind, item->count);
    }
}

}  // namespace RV
