/*
 * Leads the player through changing the rune in a hero's slot. Attaching, swapping and detaching
 * each run from a details popup to a question, then to a server request and, on success, to the
 * redrawn slot; editing only leads on to the popup of the slot. openDetails and change hold the
 * common path, and the public functions supply the rune, the captions and the request. Runes and
 * slots are copied into the callbacks, because the lists can change while a popup is open, and the
 * slot is looked up again before it is changed.
 */
#include <functional>

#include "Classes/Data/RuneList.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Heroes/HeroRunes.h"
#include "Classes/Scene/Heroes/RuneCard.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/Price.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

// Callers have to test the result for null: a rune that has gone into a slot is taken out of this
// list by change.
const RuneInfo* owned(int seq) {
    return findBy(RuneList::getInstance()->runes, &RuneInfo::seq, seq);
}

// --- all about the rune ---

/// `button` is the one of the labels on the button that fits.
Node* openDetails(MainMenuScene& screen, const std::string& name, const RuneInfo& rune, const std::string& button,
                  const std::string& text, const Callback& next) {
    Node* popup = screen.openPopup({.layout = "Layer/s_pop_rune_equipe.csb", .name = name});
    showRune(popup, rune);
    // Of the four captions only the one named by `button` stays visible. The comparison is with a
    // std::string, so it goes by the text and not by the address.
    for (const char* label : {"f_Text_EQUIPE", "f_Text_EQUIPE_L", "f_Text_UNEQUIPE", "f_Text_EDIT"})
        setChildVisible(popup, label, label == button);
    setTextWithUI(popup, button, "Common_Lang", text);
    // Price and comparison start out hidden. showClearPrice and compare bring back what they need,
    // so they must run after this function.
    for (const char* part : {"nl_Text_price", "icon_gold_s_1_0", "exp_booster_01_6", "arrow_stat_down_8",
                             "arrow_stat_up_9", "nl_Text_up_num", "nl_Text_up_num_r"})
        hideChildNode(popup, part);
    // The callback keeps its own copy of `next`, as the reference ends with this call. The details
    // close before the next step opens its popup.
    setCallbackOfUIButton(popup, "Button_equipe", [=] {
        closePopup(popup, false, false);
        next();
    });
    return popup;
}

/// For taking out the rune that is in the slot.
void showClearPrice(MainMenuScene& screen, Node* popup, const RuneInfo& worn) {
    // These three were hidden by openDetails. The price is that of the rune being taken out, also
    // when a swap puts another in its place.
    for (const char* part : {"nl_Text_price", "icon_gold_s_1_0", "exp_booster_01_6"}) showChildNode(popup, part);
    checkPrice(screen, popup, {"icon_gold_s_1_0", "nl_Text_price", "Button_equipe"}, worn.getClearPriceType(),
               worn.getClearPrice());
}

/// What the hero gains or loses. Runes of other kinds can't be compared.
void compare(Node* popup, const RuneInfo& rune, const RuneInfo& worn) {
    // Returning here leaves the arrows and numbers hidden, as openDetails left them.
    if (rune.getTypeDetail1() != worn.getTypeDetail1()) return;
    const auto [value, isGain] = rune.getDiffParam1(&worn);
    const std::string number = isGain ? "nl_Text_up_num" : "nl_Text_up_num_r";
    showChildNode(popup, isGain ? "arrow_stat_up_9" : "arrow_stat_down_8");
    showChildNode(popup, number);
    // A potion's value is a fraction, so 0.125 reads as 12.5%. For other kinds the value is
    // rounded to a whole number: 12.4 reads as 12.
    setTextOfChildNode(
        popup, number,
        rune.getTypeDetail1() == RuneInfo::kPotion ? format("%.1f%%", value * 100) : format("%.0f", value));
}

// --- the question, and what follows ---

struct Question {
    // `text` is a key of "Popup_Lang". `ok` names the confirming button, which the layouts spell
    // differently: Button_ok for attaching, Button_OK for the other two.
    const char *name, *layout, *text, *ok;
};
constexpr Question kAttach{"HeroRuneAttachConfirmPopup", "Layer/s_pop_confirm_rune_equipe_1.csb",
                           "RUNE_EQUIP_CONFIRM_1", "Button_ok"},
    kSwap{"HeroRuneSwapConfirmPopup", "Layer/s_pop_confirm_rune_unequipe_2.csb", "RUNE_UNEQUIP_CONFIRM_2", "Button_OK"},
    kDetach{"HeroRuneDetachConfirmPopup", "Layer/s_pop_confirm_rune_unequipe_1.csb", "RUNE_UNEQUIP_CONFIRM_1",
            "Button_OK"};

using Send = std::function<void(const Http::ResponseCallback&)>;

/// Asks, sends, and then has this rune in the slot; an item id of 0 leaves it empty.
void change(MainMenuScene& screen, const Question& question, const RuneSlot& slot, const RuneInfo& shown,
            const RuneInfo& next, const Send& send) {
    const RuneInfo* worn = slot.find();
    // Looked up again, since time has passed since the details were opened. Without a slot no
    // question is asked.
    if (!worn) return;
    Node* popup = screen.openPopup({.layout = question.layout, .name = question.name});
    askAboutRune(popup, shown, question.text);
    // Has to be read before the request: the reply overwrites the item id, and after that the slot
    // can't tell whether it was empty. An empty slot has nothing to take out, so no price is shown
    // for it.
    const bool wasEmpty = !worn->isSet();
    if (!wasEmpty) showReward(popup, "icon_gem_s_3", "nl_Text_price", worn->getClearPriceType(), worn->getClearPrice());

    // The popup is held weakly, because it may be gone when the reply comes.
    const auto redraw = [=, &screen, popup = Weak<Node>(popup)] {
        closePopup(popup, false, false);
        showHeroAtkRunePopup(screen, slot, wasEmpty);
        // Of the three changes only detaching passes on a rune with the empty item id, so the
        // sound belongs to it.
        if (!next.isSet()) playFx("SE/btn_rune_unequip.mp3");
    };
    // What was decided may be out of date.
    const auto drawAnew = [=, &screen, popup = Weak<Node>(popup)] {
        closePopup(popup, false, false);
        showHeroAtkRunePopup(screen, slot);
    };
    const auto refused = [=, popup = Weak<Node>(popup)] { onceRead(popup, drawAnew); };
    setCallbackOfUIButton(popup, question.ok, [=, &screen] {
        // The data is changed outside of `show`, which carries only the drawing. `show` is called
        // last so that redraw finds the new rune in the slot.
        send([=, show = screen.then(redraw, refused)](int code, const JSON::Value& reply) {
            // The server has made the change, even if nobody is here any more to see it.
            if (RuneInfo* changed = slot.find(); changed && code == 0) {
                // The slot takes the new item id before the hero's status is updated, so the
                // update starts from the changed slot. The rune then leaves the list of owned
                // ones; otherwise it would be both in the slot and in the list.
                changed->itemId = next.itemId;
                HeroInfoList::getInstance()->get(slot.heroId)->updateRuneStatus();
                RuneList::getInstance()->removeRune(next.seq);
            }
            show(code, reply);
        });
    });
}

}  // namespace

void showHeroRuneEditPopup(MainMenuScene& screen, const RuneSlot& slot) {
    if (const RuneInfo* worn = slot.find()) {
        // No request is sent from here. The button only closes the details and opens the popup of
        // the slot.
        openDetails(screen, "HeroRuneEditPopup", *worn, "f_Text_EDIT", "CHANGE",
                    [=, &screen] { showHeroAtkRunePopup(screen, slot); });
    }
}

void showHeroRuneDetachPopup(MainMenuScene& screen, const RuneSlot& slot) {
    const RuneInfo* worn = slot.find();
    if (!worn) return;
    Node* popup =
        openDetails(screen, "HeroRuneDetachPopup", *worn, "f_Text_UNEQUIPE", "UNEQUIPE", [=, &screen, rune = *worn] {
            // The rune shown is the one that leaves, while the one that follows has nothing but
            // the empty item id.
            change(screen, kDetach, slot, rune, {.itemId = RuneInfo::kEmpty},
                   [=](const auto& done) { Http::Req::Heroes::removeRune(slot.heroId, slot.type, slot.id, done); });
        });
    showClearPrice(screen, popup, *worn);
}

void showHeroRuneAttachPopup(MainMenuScene& screen, const RuneSlot& slot, int seq) {
    const RuneInfo* rune = owned(seq);
    if (!rune) return;
    openDetails(screen, "HeroRuneAttachPopup", *rune, "f_Text_EQUIPE_L", "EQUIPE", [=, &screen, rune = *rune] {
        // The rune shown is also the one put in. It is a copy, since a successful reply removes
        // the original from the list.
        change(screen, kAttach, slot, rune, rune,
               [=](const auto& done) { Http::Req::Heroes::addRune(slot.heroId, rune.seq, slot.type, slot.id, done); });
    });
}

void showHeroRuneSwapPopup(MainMenuScene& screen, const RuneSlot& slot, int seq) {
    const RuneInfo *rune = owned(seq), *worn = slot.find();
    if (!rune || !worn) return;
    Node* popup =
        openDetails(screen, "HeroRuneSwapPopup", *rune, "f_Text_UNEQUIPE", "CHANGE", [=, &screen, rune = *rune] {
            change(screen, kSwap, slot, rune, rune, [=](const auto& done) {
                Http::Req::Heroes::swapRune(slot.heroId, rune.seq, slot.type, slot.id, done);
            });
        });
    // The popup describes the new rune, but the price comes from the worn one, and the comparison
    // sets the new one against it.
    showClearPrice(screen, popup, *worn);
    compare(popup, *rune, *worn);
}

}  // namespace RV
