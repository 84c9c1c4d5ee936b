#pragma once

#include "Classes/Data/BattleGains.h"
#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Stage/BattleBuilder.h"

namespace RV {

/// The battle on screen, of a stage or of two sides: it lays out the rooms, opens the battle, hands touches to the
/// board in play, and shows how the battle ends.
class InGameScene : public Node, public BattleView {
 public:
    InGameScene();
    /// Lays out the battle. A script that leads through one has a top bar of its own by then.
    void build();

    void drawTopUI() override;
    void showScript(int popupId) override;
    void showNoticeRoomDirection() override;
    void showTurnsLeft() override;
    void updateCurrentTurnText() override;
    void showRetryScript() override;
    void showRetryPopup() override;
    void showScore() override;
    void showBattleBegin() override;
    void onHeroEntered(BlockChar& hero) override;
    void battleOver(const BattleGains& gains) override;
    void showUnsentResult(const std::function<void()>& again) override;

 protected:
    void onShown() override;
    void onLeaving() override;
    void onExit() override;

    /// A finger on the board in play.
    virtual bool onTouchBegan(Vec2 point);
    virtual void onTouchEnded();
    virtual void onTouchCancelled();
    virtual void onKeyReleased(Key key);

    Node *const bgLayer_, *const boardLayer_, *const uiLayer_;
    Node *const uiTopLayer_, *const statusLayer_, *const popupLayer_;

 private:
    Node* addLayer(const char* name);
    void initAdventure(BattleBuilder builder);
    void initTesselLeague(BattleBuilder builder);
    void listenToPlayer();
    Act flyToFirstRoom();
    void showBossWarning();
    Act endBattle(BattleGains gains);

    Node* arena_ = nullptr;  // the scenery of the league
    bool directionNoticeShown_ = false;
};

}  // namespace RV
