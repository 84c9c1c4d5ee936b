/*
 * Lets the player put heroes into the slots of a party before a league battle. The slots
 * themselves live in UserInfo. This scene adds the selected slot, the hero just placed and the
 * card whose overlay is open. Changes to the party write to UserInfo first, then choose the
 * selected slot, and then call updateHeroList, which draws slots and cards from that state. A hero
 * is placed in two taps: the first opens the overlay of the card, and the second puts the hero
 * into the selected slot.
 */
#include "Classes/Scene/League/TesselLeagueMakeTeamScene.h"

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Heroes.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Scene/Heroes/HeroCard.h"
#include "Classes/Scene/Heroes/HeroInfoPage.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Button.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UIPopups.h"
#include "engine/scene/Moves.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

constexpr int kMostSlots = 4;

/// The parts of the slots have one name, and one more "_0" for every slot after the first.
std::string ofSlot(std::string name, int slot) {
    // Slot 1 has the plain name, and slot 3 of "Button_slot" is "Button_slot_0_0".
    for (int i = 1; i < slot; ++i) name += "_0";
    return name;
}

std::string levelOfSlot(int slot) {
    return format("nl_Text_hero_level_%d", slot);
}

/// Into its slot.
Act pop(Weak<Node> portrait) {
    // The real size is read before the portrait is enlarged. From a scale of 1 it jumps to 1.3,
    // shrinks to 0.9 and settles at 1, so the last step has to use the stored value.
    const Vec2 size = portrait->scale;
    portrait->scale = size + Vec2{0.3f, 0.3f};
    co_await scaleTo(portrait, size - Vec2{0.1f, 0.1f}, 0.07f);
    co_await scaleTo(portrait, size, 0.05f);
}

}  // namespace

Scene* createMakeTeam() {
    return sceneOf<TesselLeagueMakeTeamScene>();
}

void TesselLeagueMakeTeamScene::init() {
    stage().setBattleTypeByTierId(UserInfo::getInstance()->tierId);
    // Taken after the type of battle has been set for the player's tier. The loops over usable
    // slots run from 1 to this number.
    slotCount_ = stage().getBattleHeroCount();
    playBgm("BGM/bgm_main.mp3");

    page_ = addScreen("Scene/lobby_tessel_league.csb");
    setLabels(page_, "Tessel_league_Lang",
              {{"Text_MAKING_TEAM\n", "MAKING_TEAM"},
               {"f_Text_HIDDEN", "HIDDEN_HERO"},
               {"f_Text_gold", "GOLD"},
               {"Text_PRACTICE_BATTLE", "TRAINING", 134},
               {"Text_PRACTICE_BATTLE_0", "REFRESH", 134}});
    setLabels(page_, "Common_Lang", {{"f_Text_SPELL", "SPELL"}, {"f_Text_START", "START", 180}});
    setLabels(page_, "Hero_common_Lang", {{"Text_MY_HERO", "MY_HERO"}});

    // With fewer than four slots the lock and its text are shown, and with four the parts for the
    // fourth slot.
    const bool hasLock = slotCount_ < kMostSlots;
    for (const char* ofLock : {"lobby_deck_lock_2_4", "f_Text_gold", "lobby_focus_position_2_2"})
        setChildVisible(page_, ofLock, hasLock);
    for (const char* ofFour : {"f_Text_HIDDEN", "lobby_focus_location_3"}) setChildVisible(page_, ofFour, !hasLock);
    // updateHeroList stops at slotCount_, so the slots beyond it are drawn only here. With 2 slots
    // these are 3 and 4, which drawSlot leaves without a hero.
    for (int slot = slotCount_ + 1; slot <= kMostSlots; ++slot) drawSlot(slot);

    // Read once, as the page is built, and copied into both buttons. During the first match,
    // practice and start do the same thing.
    const bool isFirstMatch = Settings::main().getBool("FIRSTMATCH");
    bind(page_, {{"Button_close",
                  [this] {
                      playFx("SE/btn_x.mp3");
                      goTesselLeagueMain();
                  }},
                 {"lobby_deck_lock_2_4", [this] { showMsgPopup(localText("Popup_Lang", "GOLD_4VS4"), {}); }},
                 {"Button_info", [this] { showDeckInfo(); }},
                 {"Button_reset", [this] { clearBattleHero(); }},
                 {"btn_spell", [this] { showSpellPopup(); }},
                 {"Button_practice", [=, this] { isFirstMatch ? startFirstAIMode() : startAIMode(); }},
                 {"Button_start", [=, this] { isFirstMatch ? startFirstAIMode() : searchStart(); }}});
    for (int slot = 1; slot <= slotCount_; ++slot)
        setCallbackOfUIButton(page_, ofSlot("Button_slot", slot), [=, this] { selectBattleSelectedHero(slot); });
    for (int party = 1; party <= UserInfo::kPartyCount; ++party) {
        setCallbackOfUIButton(page_, format("Button_team_%d", party), [=, this] {
            playFx("SE/btn_normal.mp3");
            setCurrentParty(party);
        });
    }
    // The cards have to exist before the party is shown, because updateHeroList marks those whose
    // hero is in it.
    drawHeroes();
    showCurrentParty();
    initTopInfo();
    showUnlockedSlot();
}

void TesselLeagueMakeTeamScene::onShown() {
    MainMenuScene::onShown();
    // A link of a battle before would find no new opponent.
    link().disconnectServer();
}

// --- the party ---

void TesselLeagueMakeTeamScene::showCurrentParty() {
    for (int party = 1; party <= UserInfo::kPartyCount; ++party) {
        const bool isShown = party == UserInfo::getCurrentPartyId();
        setChildVisible(page_, format("lobby_tab_%d", party), isShown);
    }
    // Heroes that the account has lost leave their slots.
    for (int slot = 1; slot <= slotCount_; ++slot) {
        if (!HeroInfoList::getInstance()->get(UserInfo::getCurrentPartySlot(slot)))
            UserInfo::setCurrentPartySlot(slot, 0);
    }
    // Hero 0 stands for an empty slot, so this selects the first free one, or 0 if the party is
    // full.
    selectedSlot_ = slotOf(0);
    updateHeroList();
    updateSpellIcon();
}

void TesselLeagueMakeTeamScene::setCurrentParty(int party) {
    UserInfo::setCurrentPartyId(party);
    showCurrentParty();
}

// Also finds free slots. With heroes 12, 0 and 7 in three slots, slotOf(7) is 3, slotOf(0) is 2,
// and slotOf(5) is 0 for not found.
int TesselLeagueMakeTeamScene::slotOf(int heroId) const {
    for (int slot = 1; slot <= slotCount_; ++slot) {
        if (UserInfo::getCurrentPartySlot(slot) == heroId) return slot;
    }
    return 0;
}

void TesselLeagueMakeTeamScene::updateHeroList() {
    for (int slot = 1; slot <= slotCount_; ++slot) drawSlot(slot);
    // Cleared after the slots are drawn, so the animation plays once for a placed hero and not
    // again at the next update.
    placedHero_ = 0;
    setTextWithUI(page_, "Text_DSC_MAKING_TEAM\n", "Tessel_league_Lang",
                  selectedSlot_ > 0 ? "DSC_MAKING_TEAM" : "TAP_TO_FREE");
    for (const auto& [heroId, card] : cards_) setChildVisible(card, "thum_in_team", slotOf(heroId) > 0);
}

void TesselLeagueMakeTeamScene::drawSlot(int slot) {
    // A slot beyond the count is treated as empty, without asking the party for it.
    const int heroId = slot <= slotCount_ ? UserInfo::getCurrentPartySlot(slot) : 0;
    const HeroInfo* hero = HeroInfoList::getInstance()->get(heroId);
    const std::string portrait = ofSlot("hero_001_8", slot), kind = ofSlot("class_arrow_19", slot);
    // This has to run for empty slots too, or the hero who has just left would still be seen.
    for (const std::string& part : {portrait, kind, levelOfSlot(slot)}) setChildVisible(page_, part, hero != nullptr);
    setChildVisible(page_, ofSlot("lobby_focus_box_13", slot), slot == selectedSlot_);
    if (!hero) return;

    // The same node serves one hero after another, so what hangs on it from the last one goes
    // first.
    if (Node* old = getChild(page_, portrait)) old->removeChildren();
    Node* shown = setHeroThum(*hero, page_, portrait, ThumSize::Large, true);
    showHeroClass(page_, kind, heroId);
    setTextOfChildNode(page_, levelOfSlot(slot), shortLevelText(hero->level));
    if (shown && heroId == placedHero_) shown->run(pop(shown), "pop");
}

void TesselLeagueMakeTeamScene::selectBattleSelectedHero(int slot) {
    // A tap frees the slot and selects it, whether or not it held a hero. The next hero goes here
    // even if an earlier slot is free.
    UserInfo::setCurrentPartySlot(slot, 0);
    selectedSlot_ = slot;
    updateHeroList();
}

void TesselLeagueMakeTeamScene::clearBattleHero() {
    playFx("SE/btn_x.mp3");
    for (int slot = 1; slot <= slotCount_; ++slot) UserInfo::setCurrentPartySlot(slot, 0);
    selectedSlot_ = slotOf(0);
    updateHeroList();
}

// --- the heroes to choose from ---

void TesselLeagueMakeTeamScene::drawHeroes() {
    // Heroes that are neither owned nor in rotation get no card. An owned hero in rotation appears
    // once, among the owned.
    std::vector<Node*> own, ofWeek;
    for (const HeroInfo& hero : HeroInfoList::getInstance()->heroes) {
        if (hero.owned)
            own.push_back(makeCard(hero));
        else if (hero.inRotation)
            ofWeek.push_back(makeCard(hero));
    }
    RowFlow flow(getChild(page_, "ScrollView_1"));
    const auto show = [&](const std::vector<Node*>& cards, Node* header, const char* title) {
        // A group without heroes gets no header either.
        if (cards.empty()) return;
        setTextWithUI(header, "Text_MY_HERO\n", "Hero_common_Lang", title);
        flow.row(header).gap(12).cells(cards, 4).gap(20);
    };
    Node* header = playCSNode("Node/bar_myhero.csb");
    setTextWithUI(header, "Text_OWNED\n", "Hero_common_Lang", "OWNED");
    setTextOfChildNode(header, "nl_Text_hero_num",
                       format("%zu/%zu", own.size(), HeroInfoList::getInstance()->heroes.size()));
    show(own, header, "MY_HERO");
    show(ofWeek, playCSNode("Node/bar_heroes_of_week.csb"), "HEROES_OF_WEEK");
}

Node* TesselLeagueMakeTeamScene::makeCard(const HeroInfo& hero) {
    Node* card = makeHeroCard(hero);
    // The overlays are made hidden and given names, by which updateHeroList and showDeckEquip find
    // them again on the card.
    const auto lay = [card](const std::string& name) {
        Node* over = card->add(playCSNode("Node/" + name + ".csb", true), 50);
        over->name = name;
        over->visible = false;
        return over;
    };
    lay("thum_in_team");
    Node* overlay = lay("thum_deck_equip");
    setTextWithUI(overlay, {"tap_again", "Text_TAP_AGAIN"}, "Tessel_league_Lang", "TAP_AGAIN");
    bind(overlay, {{"Button_info", [this, id = hero.heroId] { showHeroInfo(*this, id); }}});
    Button2* button =
        tappable(card, getChild(page_, "ScrollView_1"), [=, this, id = hero.heroId] { showDeckEquip(card, id); });
    button->name = format("thum_hero_owned_%d", hero.heroId);
    // The map holds the card and not the button that is returned, because the overlays are
    // children of the card.
    cards_[hero.heroId] = card;
    return button;
}

void TesselLeagueMakeTeamScene::showDeckEquip(Node* card, int heroId) {
    Node* overlay = getChild(card, "thum_deck_equip");
    // The second tap does nothing for whoever has a place, or finds none.
    setChildVisible(overlay, "tap_again", selectedSlot_ > 0 && slotOf(heroId) == 0);
    // Compared before shownOverlay_ changes below. After a tap on A, a tap on B hides A's overlay
    // and opens B's, and only another tap on B places that hero. A third tap on B would open the
    // overlay again.
    const bool isSecondTap = overlay == shownOverlay_.get();
    if (shownOverlay_) shownOverlay_->visible = false;
    shownOverlay_ = isSecondTap ? nullptr : overlay;
    if (isSecondTap) return selectBattleHero(heroId);
    overlay->visible = true;
    playFx("SE/btn_normal.mp3");
}

void TesselLeagueMakeTeamScene::selectBattleHero(int heroId) {
    // With a full party no slot is selected. This ends the tap before the check for duplicates, so
    // no popup appears then.
    if (selectedSlot_ == 0) return;
    if (slotOf(heroId) > 0) {
        makeNoticePopup(popupLayer, localText("Error_popup_Lang", "TEAM_CAUTION_SAME_HERO_1"), true, {});
        return;
    }
    const HeroKind* kind = HeroKind::find(heroId);
    if (kind && kind->look->isPreloaded()) playFx(kind->look->pick);
    // The slot is filled before the next free one is looked for, or the search could return this
    // same slot. With 12 in slot 1 and slot 2 selected, placing 7 fills the party and
    // selectedSlot_ becomes 0.
    UserInfo::setCurrentPartySlot(selectedSlot_, heroId);
    placedHero_ = heroId;
    selectedSlot_ = slotOf(0);
    updateHeroList();
}

// --- help ---

void TesselLeagueMakeTeamScene::showDeckInfo() {
    Node* first = openPopup({.layout = "Layer/s_pop_info_deck_1.csb", .name = "deck_1", .close = ""});
    setLabels(first, "Popup_Lang", {{"Text_INFO_TEAM_3", "INFO_TEAM_3"}, {"Text_INFO_TEAM_4", "INFO_TEAM_4"}});
    setLabels(first, "Common_Lang", {{"f_Text_NEXT", "NEXT"}});
    bind(first, {{"Button_next", [this] {
                      Node* second =
                          openPopup({.layout = "Layer/s_pop_info_deck_2.csb", .name = "deck_1", .close = "Button_ok"});
                      for (int line = 4; line <= 9; ++line)
                          setTextWithUI(second, format("Text_INFO_TEAM_%d", line), "Popup_Lang",
                                        format("INFO_TEAM_%d", line));
                      setLabels(second, "Common_Lang", {{"f_Text_OK", "OK"}});
                  }}});
}

/// Told once, on the first visit after the league has opened it.
void TesselLeagueMakeTeamScene::showUnlockedSlot() {
    constexpr const char* kIsNew = "SHOW_UNLOCKSLOT_4VS4_POPUP";
    Settings& settings = Settings::main();
    if (!settings.getBool(kIsNew)) return;
    // Removed and written out before the message opens, so that it doesn't come back if the game
    // ends while it is on screen.
    settings.remove(kIsNew);
    settings.flush();
    showMsgPopup(localText("Popup_Lang", "NEW_SLOT_2"), {});
}

}  // namespace RV
