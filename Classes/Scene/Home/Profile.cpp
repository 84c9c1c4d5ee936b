/*
 * Shows the player's own record in the second settings tab and lets the player change the profile
 * picture. The record is a copy of the user completed by ownProfile, so filling it in leaves the
 * account data alone. In the picture popup the cards and the OK button share one chosen id;
 * tapping a card only moves the mark, and OK sends the choice. Either outcome leads back to the
 * settings tab, which is built anew.
 */
#include <memory>

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Home/Settings.h"
#include "Classes/Scene/Menu/Players.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Util/Button.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

/// The player, with the heroes of the last league battle.
UserInfo ownProfile() {
    UserInfo player = user();
    player.heroCount = HeroInfoList::getInstance()->getCountOfOwned();
    player.spellCount = SpellInfoList::getInstance()->getCountOfOwned();
    player.party.clear();
    for (int slot = 1; slot <= UserInfo::kPartySlots; ++slot) {
        // A slot without a hero still adds an empty entry, so places hold: slot 2 is party[1] even
        // when slot 1 is empty.
        const HeroInfo* hero = HeroInfoList::getInstance()->get(UserInfo::getLastPartySlot(slot));
        player.party.push_back(hero ? UserInfo::PartyHero{hero->heroId, hero->level} : UserInfo::PartyHero{});
    }
    return player;
}

// --- the picture ---

void markChosen(Node* popup, int chosen) {
    showPortrait(popup, "hero_001_m", chosen);
    Node* view = getChild(popup, "ScrollView_1");
    // Every card is set again, so the earlier choice loses its focus box without being remembered.
    // The two names form the path to a card, the button first and the card inside it, and must
    // match those given in showChangeThumnailPopup.
    for (const HeroInfo& hero : HeroInfoList::getInstance()->heroes) {
        Node* card = getChild(view, {format("thum_profile_%d", hero.heroId), "thum_profile"});
        setChildVisible(card, "lobby_focus_box", hero.heroId == chosen);
    }
}

void showChangeThumnailPopup(MainMenuScene& screen) {
    Node* popup = screen.openPopup(
        {.layout = "Layer/pop_change_profile_image.csb", .name = "changeThum", .close = "Button_close"});
    setLabels(popup, "Setting_Lang",
              {{"Text_CHANGE_IMAGE_TITLE\n", "CHANGE_IMAGE_TITLE"}, {"Text_NOW_DSC", "IMAGE_USE_NOW"}});
    setTextWithUI(popup, "Text_OK", "Common_Lang", "OK");
    Node* view = getChild(popup, "ScrollView_1");
    // Shared by the card callbacks and the OK callback, which all outlive this function; a plain
    // local would be gone by the first tap.
    const auto chosen = std::make_shared<int>(user().profileThum);
    std::vector<Node*> cards;
    for (const HeroInfo& hero : HeroInfoList::getInstance()->heroes) {
        if (!hero.owned) continue;
        Node* card = playCSNode("Node/thum_profile.csb");
        if (!card) continue;
        card->name = "thum_profile";
        showPortrait(card, "hero_001_m", hero.heroId);
        Button2* button = tappable(card, view, [=, id = hero.heroId] {
            *chosen = id;
            markChosen(popup, id);
        });
        button->name = format("thum_profile_%d", hero.heroId);
        cards.push_back(button);
    }
    RowFlow(view).cells(cards, 4, 10);
    // Comes after the loop because markChosen finds the cards by the names set there.
    markChosen(popup, *chosen);
    bind(popup, {{"Button_OK", [=, &screen, popup = Weak<Node>(popup)] {
                      const auto back = [=, &screen] {
                          closePopup(popup, false, false);
                          showSettingPopup2(screen, false);
                      };
                      // The picture is stored before back() runs, because back reopens the profile
                      // and that reads user() afresh. The portrait on the main scene is redrawn by
                      // hand, as drawPlayer there draws it once and does not follow it.
                      const auto changed = [=, &screen] {
                          user().profileThum = *chosen;
                          showPortrait(screen.child("SCENE"), "hero_001_m_7", *chosen);
                          back();
                      };
                      Http::Req::Account::updateThum(*chosen, screen.then(changed, back));
                  }}});
}

}  // namespace

void showSettingPopup2(MainMenuScene& screen, bool sound) {
    Node* popup = openSettingTab(screen, 2, sound);
    setTextWithUI(popup, "f_Text_CHANGE_PROFILE", "Setting_Lang", "CHANGE_PROFILE");
    showProfile(popup, ownProfile());
    bind(popup, {{"Button_change_profile", [&screen] { showChangeThumnailPopup(screen); }}});
}

}  // namespace RV
