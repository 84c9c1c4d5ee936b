#pragma once

#include "Classes/Scene/Menu/MainMenuScene.h"

namespace RV {

/// The home of the league: how the player stands there, what can be opened or watched, and the way into a battle.
class TesselLeagueMainScene : public MainMenuScene {
 public:
    void init() override;

 protected:
    void onShown() override;
    void onLeaving() override;
    void onBackKey() override;

 private:
    void bindButtons();
    void drawPlayer();
    void drawSwords();
    void drawSeason();
    void drawBanners();

    void startLeague();
    void showExitGamePopup();

    /// What the last battle has brought comes to what the page shows.
    Act countGains();

    // --- chests (Chests.cpp) ---
    void drawTreasureChest();
    void drawTreasureAd();
    void playAd();
    void drawKillBox();

    Node* page_ = nullptr;
};

}  // namespace RV
