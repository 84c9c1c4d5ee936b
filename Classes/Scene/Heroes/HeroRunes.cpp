/*
 * Builds the pages on which the runes of a hero are looked at and picked: one with the slots of
 * all three kinds, and one for a single kind with the player's matching runes listed as cards.
 * Both start from openRunePage, which fills in the totals, and place their slots with addSlot,
 * where a callback decides what a tap does. Callbacks keep a RuneSlot, which is just an address,
 * and call find() when they need the rune itself. Nothing here changes a slot; that is left to the
 * popups that the taps open.
 */
#include "Classes/Scene/Heroes/HeroRunes.h"

#include <algorithm>
#include <functional>

#include "Classes/Data/RuneList.h"
#include "Classes/Scene/Heroes/HeroInfoPage.h"
#include "Classes/Scene/Heroes/RuneCard.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

// What differs between the kinds, so that the same code can draw them all. `box` is a format that
// takes the id of a slot: slot 3 of the first row is the node "runebox_box_atk_3".
struct RuneKind {
    HeroInfo::RuneSlots HeroInfo::*slots;
    const char *box, *openSlots, *layout;  // `openSlots` is a column of "RuneSlot"
};
// The order is the meaning of RuneSlot::type, which counts from 1: type 2 reads row 1 and so
// hpRunes. Moving a row would turn one kind into another.
constexpr RuneKind kKinds[] = {
    {&HeroInfo::atkRunes, "runebox_box_atk_%d", "Slot_ATK", "Layer/pop_rune_atk.csb"},
    {&HeroInfo::hpRunes, "runebox_box_hp_%d", "Slot_HP", "Layer/pop_rune_hp.csb"},
    {&HeroInfo::skRunes, "runebox_box_sk_%d", "Slot_SK", "Layer/pop_rune_sk.csb"},
};
// Slots of each kind. It limits the ids that find() accepts as well as the loops that draw them.
constexpr int kSlots = 6;

// Null for a type outside the table, that is below 1 or above 3.
const RuneKind* kindOf(int type) {
    return type >= 1 && type <= std::ssize(kKinds) ? &kKinds[type - 1] : nullptr;
}

/// The player's level that opens a slot.
int openingLevel(const RuneSlot& slot) {
    const int levels = JsonTable::getInstance()->getTableSize("RuneSlot");
    // Rows are tried from level 1 upwards and the first that names the slot wins. If the row of
    // level 7 holds a 4 in the column of this kind, slot 4 opens at 7. A slot that no row names
    // counts as open from level 1.
    for (int level = 1; level <= levels; ++level) {
        if (Row("RuneSlot", level).i(kindOf(slot.type)->openSlots) == slot.id) return level;
    }
    return 1;
}

Node* openRunePage(MainMenuScene& screen, HeroInfo& hero, const std::string& layout) {
    // Comes before the counts and bonuses are read, because the labels below take them over as
    // text and do not follow later changes.
    hero.updateRuneStatus();
    Node* page = openHeroPage(screen, hero, layout);
    // One list serves the overview layout and those of the three kinds. The line breaks belong to
    // the names of the nodes, so they have to stay as they are.
    setLabels(page, "Hero_common_Lang",
              {{"Text_RUNE_ATK\n", "RUNE_ATK"},
               {"Text_ATK_POINT\n", "ATK_POINT"},
               {"Text_COMBO_ATK_POINT\n", "COMBO_ATK_POINT"},
               {"Text_BLOCK_ATK_POINT\n", "BLOCK_ATK_POINT"},
               {"Text_MULTI_SHOT_POINT\n", "MULTI_SHOT_POINT"},
               {"Text_RUNE_DEFENCE\n", "RUNE_DEFENCE"},
               {"Text_HEALTH_POINT\n", "HEALTH_POINT"},
               {"Text_HEAL_POINT_0", "HP_BY_PORTION"},
               {"Text_HEAL_POINT\n_0", "HP_BY_PORTION"},
               {"Text_RUNE_SK\n", "RUNE_SK"},
               {"Text_SK_ATK_POINT\n", "SK_ATK_POINT"},
               {"Text_TURN_SP_POINT\n", "SK_POINT_BY_TURN"},
               {"Text_BLOCK_SP_POINT\n", "SK_POINT_BY_BLOCK"}});
    const auto worn = [](int runes) { return format("%d / %d", runes, kSlots); };
    setTextOfChildNode(page, "f_Text_atk_rune_num", worn(hero.getAtkRuneCount()));
    setTextOfChildNode(page, "f_Text_defence_rune_num", worn(hero.getHpRuneCount()));
    setTextOfChildNode(page, "Text_sk_rune_num", worn(hero.getSkRuneCount()));

    setTextOfChildNode(page, "nl_Text_atk_point_num", hero.atkBonus);
    setTextOfChildNode(page, "nl_Text_combo_atk_num", hero.comboAtkBonus);
    setTextOfChildNode(page, "nl_Text_hp_num", hero.hpBonus);
    setTextOfChildNode(page, "nl_Text_sk_atk_num", hero.skAtkBonus);
    setTextOfChildNode(page, "nl_Text_turn_sk_guage_num", hero.turnGaugeBonus);
    setTextOfChildNode(page, "nl_Text_block_sk_guage_num", hero.blockGaugeBonus);

    // The bonuses are fractions: 0.125 is shown as "12.5%".
    const auto percent = [](float part) { return format("%.1f%%", part * 100); };
    setTextOfChildNode(page, "nl_Text_block_atk_num", percent(hero.blockAtkBonus));
    setTextOfChildNode(page, "nl_Text_multi_num", percent(hero.multiAtkBonus));
    setTextOfChildNode(page, "nl_Text_defence_portion_num", percent(hero.potionBonus));
    return page;
}

// --- slots ---

constexpr Vec2 kRuneSize{0.6f, 0.6f};

/// With the level that opens it in its corner.
void addLockedSlot(MainMenuScene& screen, Node* page, Node* box, const RuneSlot& slot) {
    constexpr Vec2 kSign{-10, -5}, kSignSize{1.4f, 1.4f};
    addButton(
        page, "GUI_resource/ui_common_detail_pop/runebox_box_lock.png", {},
        [&screen] { screen.showMsgPopup(localText("Hero_common_Lang", "CONFIRM_RUNE_SLOT_ERROR_LV_DSC"), {}); },
        box->position, box->z(), Align::Centre);
    const Vec2 corner = getPos(box, Spot::RightTop) + kSign;
    Sprite* sign = addSprite(page, "GUI_resource/resource_tiny/icon_exp_t.png", corner, box->z() + 1, Align::Centre);
    if (sign) sign->scale = kSignSize;
    const TextStyle style{.font = JsonTable::getLocalFontName(), .size = 18, .outline = {{{42, 28, 64}, 2}}};
    addLabel(page, std::to_string(openingLevel(slot)), style, corner, box->z() + 1, Align::Centre);
}

using OnSlot = std::function<void(const RuneSlot&)>;

/// The button of a slot, in the place of its box. Null for a locked one.
Node* addSlot(MainMenuScene& screen, Node* page, const RuneSlot& slot, const char* emptyPicture, const OnSlot& onTap) {
    Node* box = getChild(page, format(kindOf(slot.type)->box, slot.id));
    const RuneInfo* rune = slot.find();
    // A missing hero or an id out of range ends here too, so null does not always mean locked.
    if (!box || !rune) return nullptr;
    // A locked slot is told by a special item id, which has to be checked before isSet() chooses
    // between a rune and the empty picture.
    if (rune->itemId == RuneInfo::kLocked) {
        addLockedSlot(screen, page, box, slot);
        return nullptr;
    }
    const std::string picture = rune->isSet() ? format("GUI_resource/thum_runes_middle/rune_%d_m.png", rune->itemId)
                                              : format("GUI_resource/ui_common_detail_pop/%s.png", emptyPicture);
    // Copies the slot and the callback, since both come in by reference and the caller's objects
    // are gone by the time of a tap.
    Node* button = addButton(
        page, picture, {}, [=] { onTap(slot); }, box->position, box->z(), Align::Centre);
    // Just the rune pictures are scaled down; the picture of an empty slot keeps its own size.
    if (button && rune->isSet()) button->scale = kRuneSize;
    return button;
}

/// Into its slot.
Act pop(Weak<Node> rune) {
    // Grows past its final size, to 0.8, and then settles at 0.6, the scale that addSlot gave it.
    // The weak handle does not keep the node alive while the steps wait.
    rune->scale = {};
    co_await scaleTo(rune, {0.8f, 0.8f}, 0.15f);
    co_await scaleTo(rune, kRuneSize, 0.1f);
}

// There is one frame per page, found again by its name. The first call creates it, and later ones
// just move it to another box.
void focus(Node* page, const RuneSlot& slot) {
    const Node* box = getChild(page, format(kindOf(slot.type)->box, slot.id));
    if (!box) return;
    Node* frame = getChild(page, "focus");
    if (!frame) frame = addSprite(page, "GUI_resource/ui_common_etc/rune_focus_box_1.png", {}, 0, Align::Centre);
    if (!frame) return;
    frame->name = "focus";
    frame->position = box->position;
}

/// The best first.
std::vector<RuneInfo> runesOf(int type) {
    // Works on copies, so the order of the inventory itself stays as it is. Runes of equal grade
    // keep their order: grades 2, 5, 2 become 5, 2, 2 with the two 2s as they stood.
    std::vector<RuneInfo> runes;
    std::ranges::copy_if(RuneList::getInstance()->runes, std::back_inserter(runes),
                         [=](const RuneInfo& rune) { return rune.runeType == type; });
    std::ranges::stable_sort(runes, std::greater(), &RuneInfo::getGrade);
    return runes;
}

}  // namespace

RuneInfo* RuneSlot::find() const {
    HeroInfo* hero = HeroInfoList::getInstance()->get(heroId);
    const RuneKind* kind = kindOf(type);
    // Ids count from 1, so id 1 is element 0. The result points into the hero's own data, not to a
    // copy. The brackets are needed because [] would otherwise bind before ->*.
    return hero && kind && id >= 1 && id <= kSlots ? &(hero->*kind->slots)[id - 1] : nullptr;
}

void showHeroRunePopup(MainMenuScene& screen, int heroId) {
    HeroInfo* hero = HeroInfoList::getInstance()->get(heroId);
    if (!hero) return;
    Node* page = openRunePage(screen, *hero, "Layer/pop_rune_info.csb");
    setTextWithUI(page, "Text_RUNE_GUIDE_DSC", "Hero_common_Lang", "RUNE_GUIDE_DSC");
    for (int type = 1; type <= std::ssize(kKinds); ++type) {
        for (int id = 1; id <= kSlots; ++id) {
            addSlot(screen, page, {heroId, type, id}, "runebox_box_01_add", [&screen](const RuneSlot& slot) {
                // Looked up at the tap, not when the page was drawn. A worn rune leads to its own
                // popup, an empty slot to the runes that fit.
                const RuneInfo* rune = slot.find();
                if (rune && rune->isSet()) return showHeroRuneEditPopup(screen, slot);
                showHeroAtkRunePopup(screen, slot);
            });
        }
    }
}

// Serves every kind in spite of its name; the type of the slot picks the layout and the runes.
void showHeroAtkRunePopup(MainMenuScene& screen, const RuneSlot& slot, bool justAttached) {
    HeroInfo* hero = HeroInfoList::getInstance()->get(slot.heroId);
    const RuneKind* kind = kindOf(slot.type);
    if (!hero || !kind) return;
    Node* page = openRunePage(screen, *hero, kind->layout);
    bind(page, {{"Button_back", [&screen, id = slot.heroId] { showHeroRunePopup(screen, id); }}});
    setLabels(page, "Hero_common_Lang", {{"Text_EDIT_RUNE", "EDIT_RUNE"}, {"Text_RUNE_MY_DSC", "MY_RUNE"}});

    // Shared by the callbacks of the slots, which write it, and those of the cards, which read it.
    // All of them run after this function has returned, so a local variable would not do.
    const auto selected = std::make_shared<RuneSlot>(slot);
    focus(page, slot);
    for (int id = 1; id <= kSlots; ++id) {
        const RuneSlot other{slot.heroId, slot.type, id};
        // A tap selects the slot in any case, and if a rune is in it, also offers to take that
        // out.
        Node* button = addSlot(screen, page, other, "runebox_box_01", [=, &screen](const RuneSlot& tapped) {
            *selected = tapped;
            focus(page, tapped);
            const RuneInfo* rune = tapped.find();
            if (rune && rune->isSet()) showHeroRuneDetachPopup(screen, tapped);
        });
        // Just the slot that the page was opened for pops, and only right after a rune went in.
        if (!button || !justAttached || other != slot) continue;
        button->run(pop(button), "pop");
        playFx("SE/btn_rune_equip.mp3");
    }

    Node* view = getChild(page, "ScrollView_1");
    std::vector<Node*> cards;
    for (const RuneInfo& rune : runesOf(slot.type)) {
        // Keeps `seq` by value, because the sorted list is a temporary that ends with the loop.
        Button2* card = tappable(makeRuneCard(rune), view, [=, &screen, seq = rune.seq] {
            const RuneInfo* worn = selected->find();
            // Decided at the tap, from the slot selected then: a card tapped while an empty slot
            // has the focus attaches, and after a move to a filled one the same card swaps.
            const auto show = worn && worn->isSet() ? showHeroRuneSwapPopup : showHeroRuneAttachPopup;
            show(screen, *selected, seq);
        });
        card->name = format("rune_%zu", cards.size());
        cards.push_back(card);
    }
    RowFlow(view, 20).cells(cards, 3);
    setTextWithUI(page, "Text_NOTHING_YET", "Common_Lang", "NOTHING_YET");
    setChildVisible(page, "Text_NOTHING_YET", cards.empty());
}

}  // namespace RV
