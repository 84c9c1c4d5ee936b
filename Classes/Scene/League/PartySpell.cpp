/*
 * Lets the player pick the spell for the team. showSpellPopup lists the owned spells in fixed
 * places of the layout, and a tap goes to chooseSpell, which stores the id in UserInfo, moves the
 * selection frame and refreshes the description and the icon on the team page. The stored id is
 * the only record of the choice.
 */
#include "Classes/Data/RecordViews.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Scene/League/TesselLeagueMakeTeamScene.h"
#include "Classes/Util/Phrases.h"

namespace RV {

namespace {

// The order is the order of filling, and the length sets how many spells can be shown.
constexpr const char* kPlaces[] = {"FileNode_1",   "FileNode_1_0",   "FileNode_1_0_0",   "FileNode_1_0_0_0",
                                   "FileNode_1_1", "FileNode_1_0_1", "FileNode_1_0_0_1", "FileNode_1_0_0_0_0"};

/// Every spell that the player owns, with the place that shows it.
template <class Call>
void eachPlace(Node* popup, Call call) {
    // The place moves on only for owned spells, so there are no gaps: if the first and third are
    // owned, they get FileNode_1 and FileNode_1_0. Both callers walk the same list and so agree on
    // which place belongs to which spell.
    const char* const* place = std::begin(kPlaces);
    for (const SpellInfo& spell : SpellInfoList::getInstance()->spells) {
        if (spell.owned && place != std::end(kPlaces)) call(spell, getChild(popup, *place++));
    }
}

void describe(Node* popup, const SpellInfo& spell) {
    setTextOfChildNode(popup, "Text_LEVEL_NUM", shortLevelText(spell.level));
    setTextOfChildNode(popup, "Text_SPELL_NAME", spell.getName());
    setChildTexture(popup, "spell_01_2", spellPicture(spell.spellId));
    showDescription(popup, "Text_DSC_SPELL", spell.getRichDesc());
}

}  // namespace

void TesselLeagueMakeTeamScene::updateSpellIcon() {
    const int id = UserInfo::getCurrentSpellId();
    setChildTexture(page_, "spell_01_1", spellPicture(id));
    if (const SpellInfo* spell = SpellInfoList::getInstance()->get(id))
        setTextOfChildNode(page_, "nl_Text_spell_level_1", shortLevelText(spell->level));
}

void TesselLeagueMakeTeamScene::showSpellPopup() {
    Node* popup = openPopup({.layout = "Layer/pop_spell_lobby.csb", .close = "Button_close"});
    closePopup(popup, "Button_OK", true, {}, true);
    setTextWithUI(popup, "Text_MY_SPELL", "Spell_Lang", "MY_SPELL");
    setTextWithUI(popup, "Text_OK", "Common_Lang", "OK");
    // All places are hidden first, and those with an owned spell are shown again below, so the
    // rest stay out of sight.
    for (const char* place : kPlaces) hideChildNode(popup, place);
    eachPlace(popup, [=, this](const SpellInfo& spell, Node* place) {
        if (place) place->visible = true;
        setChildTexture(place, "spell_01", spellPicture(spell.spellId));
        setTextOfChildNode(place, "nl_Text_level", shortLevelText(spell.level));
        setTextOfChildNode(place, "f_Text_SPELL_NAME", spell.getName());
        setCallbackOfUIButton(place, "btn_spell", [=, this, id = spell.spellId] { chooseSpell(popup, id); });
    });
    // Choosing the current spell again draws the frame and the description for the popup's first
    // view.
    chooseSpell(popup, UserInfo::getCurrentSpellId());
}

void TesselLeagueMakeTeamScene::chooseSpell(Node* popup, int spellId) {
    // Stored at the tap, not at OK, so closing the popup either way keeps the choice. It must
    // precede updateSpellIcon, which reads the id back.
    UserInfo::setCurrentSpellId(spellId);
    eachPlace(popup, [=](const SpellInfo& spell, Node* place) {
        setChildVisible(place, "spell_select_box_1_2", spell.spellId == spellId);
    });
    if (const SpellInfo* spell = SpellInfoList::getInstance()->get(spellId)) describe(popup, *spell);
    updateSpellIcon();
}

}  // namespace RV
