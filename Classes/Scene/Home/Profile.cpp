#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/SettingsPages.h"
#include "Classes/Scene/Menu/Players.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Util/Button.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

UserInfo& user() {
    return *UserInfo::getInstance();
}

/// Those of the last league battle.
void drawParty(Node* popup) {
    for (int slot = 1; slot <= UserInfo::kPartySlots; ++slot) {
        const HeroInfo* hero = HeroInfoList::getInstance()->get(UserInfo::getLastPartySlot(slot));
        const std::string level = format("nl_Text_hero_level_%d", slot), portrait = format("hero_001_%d", slot);
        for (const std::string& part : {level, portrait}) setChildVisible(popup, part, hero != nullptr);
        if (!hero) continue;
        setTextOfChildNode(popup, level, format("Lv %d", hero->level));
        setHeroThum(*hero, popup, portrait, ThumSize::Large, true);
    }
}

// --- the picture ---

void markChosen(Node* popup) {
    showPortrait(popup, "hero_001_m", user().profileThum);
    Node* view = getChild(popup, "ScrollView_1");
    for (const HeroInfo& hero : HeroInfoList::getInstance()->heroes) {
        Node* card = getChild(view, {format("thum_profile_%d", hero.heroId), "thum_profile"});
        setChildVisible(card, "lobby_focus_box", hero.heroId == user().profileThum);
    }
}

void showChangeThumnailPopup(MainMenuScene& screen) {
    Node* popup = screen.openPopup(
        {.layout = "Layer/pop_change_profile_image.csb", .name = "changeThum", .close = "Button_close"});
    setLabels(popup, "Setting_Lang",
              {{"Text_CHANGE_IMAGE_TITLE\n", "CHANGE_IMAGE_TITLE"}, {"Text_NOW_DSC", "IMAGE_USE_NOW"}});
    setTextWithUI(popup, "Text_OK", "Common_Lang", "OK");
    Node* view = getChild(popup, "ScrollView_1");
    std::vector<Node*> cards;
    for (const HeroInfo& hero : HeroInfoList::getInstance()->heroes) {
        if (!hero.owned) continue;
        Node* card = playCSNode("Node/thum_profile.csb");
        if (!card) continue;
        card->name = "thum_profile";
        showPortrait(card, "hero_001_m", hero.heroId);
        Button2* button = Button2::create(card, [popup, id = hero.heroId] {
            user().profileThum = id;
            markChosen(popup);
        });
        button->name = format("thum_profile_%d", hero.heroId);
        button->setUseTouchAni(true);
        button->setUIScrollView(view);
        cards.push_back(button);
    }
    RowFlow(view).cells(cards, 4, 10);
    markChosen(popup);
    const auto done = [&screen] { showSettingPopup2(screen, false); };
    bind(popup, {{"Button_OK", [=, &screen] {
                      Http::Req::Account::updateThum(user().profileThum, screen.then(
                                                                             [=] {
                                                                                 closePopup(popup, false, false);
                                                                                 done();
                                                                             },
                                                                             [=] {
                                                                                 closePopup(popup, false, false);
                                                                                 done();
                                                                             }));
                  }}});
}

}  // namespace

void showSettingPopup2(MainMenuScene& screen, bool sound) {
    Node* popup = openSettingTab(screen, 2, sound);
    setLabels(popup, "Setting_Lang",
              {{"f_Text_CHANGE_PROFILE", "CHANGE_PROFILE"},
               {"Text_TESSEL_LEAGUE_TEAM", "TESSEL_LEAGUE_TEAM"},
               {"Text_RECORD", "INFO_RECORD"},
               {"Text_INFO_HERO\n", "INFO_HERO"},
               {"f_Text_INFO_TESSEL_WIN\n", "INFO_TESSEL_WIN"},
               {"f_Text_INFO_BEST_TROPHY", "INFO_BEST_TROPHY"},
               {"f_Text_INFO_BEST_TIER\n", "INFO_BEST_TIER"},
               {"f_Text_INFO_LAST_TIER\n", "INFO_LAST_TIER"}});
    setTextWithUI(popup, "f_Text_INFO_FRIEND\n", "Common_Lang", "SPELL");
    showPortrait(popup, "hero_001_m", user().profileThum);
    showGuild(popup, "f_Text_guild_name", "emblem_001", user());
    setChildTexture(popup, "tier_icon_bronze_1",
                    format("GUI_resource/icon_tier_large/tier_icon_%d.png", user().getTier()));
    const std::pair<const char*, std::string> values[] = {
        {"nl_Text_user_level", format("Lv %d", user().level)},
        {"Text_user_nick", user().nick},
        {"nl_Text_tropy_num", format("%d", user().trophy)},
        {"Text_GET_TIER", user().getTierName()},
        {"nl_Text_hero_num", format("%d", HeroInfoList::getInstance()->getCountOfOwned())},
        {"nl_Text_friend_num", format("%d", SpellInfoList::getInstance()->getCountOfOwned())},
        {"nl_Text_tessel_win_num", format("%d", user().win)},
        {"nl_Text_best_trophy", format("%d", user().bestTrophy)},
        {"Text_best_tier", UserInfo::getTierNameFromTierId(user().bestTierId)},
        {"Text_last_tier", UserInfo::getTierNameFromTierId(user().prevTierId)},
    };
    for (const auto& [label, value] : values) setTextOfChildNode(popup, label, value);
    drawParty(popup);
    bind(popup, {{"Button_change_profile", [&screen] { showChangeThumnailPopup(screen); }}});
}

}  // namespace RV
