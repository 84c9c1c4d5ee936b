#pragma once

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Board/Board.h"

namespace RV {

/// The battle on screen: it lays out the rooms of the loaded stage, opens the battle, hands touches to the board in
/// play, and shows how a stage ends.
class InGameScene : public Node, public BattleView {
 public:
    InGameScene();

    void drawTopUI() override;
    void showScript(int popupId) override;
    void showNoticeRoomDirection() override;
    void showTurnsLeft() override;
    void showRetryScript() override;
    void showRetryPopup() override;
    void showScore() override;

 protected:
    void onShown() override;
    void onLeaving() override;
    void onExit() override;

 private:
    Node* addLayer(const char* name);
    void initAdventure();
    void listenToPlayer();
    void onKeyReleased(Key key);
    Act flyToFirstRoom();
    void showStory(int popupId);
    void showBossWarning();

    Node *const bgLayer_, *const boardLayer_, *const uiLayer_, *const uiTopLayer_, *const statusLayer_,
                                                                                       *const popupLayer_;
    bool directionNoticeShown_ = false;
};

}  // namespace RV
