#pragma once

#include "Classes/Data/RewardQueue.h"
#include "Classes/Scene/Menu/MainMenuScene.h"

namespace RV {

/// One page for each entry of `RewardQueue`. A tap goes on to the next one, and after the last one to where the player
/// wants to be.
class RewardScene : public MainMenuScene {
 public:
    void init() override;

 protected:
    void onShown() override;

 private:
    void showEntry();
    Node* openPage(const char* layout);
    void showResource();
    void showRune();
    void showSkin();
    void showHeroPieces();
    void showSpellPieces();
    void showLevelUp();
    void showTier();
    Act awaitTouch();
    void goOn();

    RewardEntry entry_;
    Node* page_ = nullptr;
};

}  // namespace RV
