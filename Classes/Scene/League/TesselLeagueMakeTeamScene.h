#pragma once

#include <map>

#include "Classes/Scene/Menu/MainMenuScene.h"

namespace RV {

struct HeroInfo;

/// Where the player puts a party together, chooses its spell and goes into a league battle. Every change is kept at
/// once: what the battle takes along is the party that the account's settings name.
class TesselLeagueMakeTeamScene : public MainMenuScene {
 public:
    void init() override;

 protected:
    void onShown() override;

 private:
    // --- the party ---
    void showCurrentParty();
    void setCurrentParty(int party);
    void updateHeroList();
    void drawSlot(int slot);
    /// The first slot with this hero, or with id 0 the first empty one. 0 when there is none.
    int slotOf(int heroId) const;
    /// Taps on slots: what stands there goes, and the next hero comes there.
    void selectBattleSelectedHero(int slot);
    void clearBattleHero();

    // --- the heroes to choose from ---
    void drawHeroes();
    Node* makeCard(const HeroInfo& hero);
    /// The first tap shows that a hero can be looked at, the second one takes them.
    void showDeckEquip(Node* card, int heroId);
    void selectBattleHero(int heroId);

    // --- the spell (PartySpell.cpp) ---
    void updateSpellIcon();
    void showSpellPopup();
    void chooseSpell(Node* popup, int spellId);

    // --- into the battle (PartyStart.cpp) ---
    bool isPartyFull();
    void searchStart();
    void startAIMode();
    void startFirstAIMode();

    void showDeckInfo();
    void showUnlockedSlot();

    Node* page_ = nullptr;
    int slotCount_ = 0;
    int selectedSlot_ = 0;        // counted from 1; 0 when every slot has its hero
    int placedHero_ = 0;          // pops into its slot
    std::map<int, Node*> cards_;  // by hero
    Weak<Node> shownOverlay_;
};

}  // namespace RV
