#pragma once

namespace RV {

/// What a battle asks of the scene that shows it. The base stands in where there is none: it shows nothing, and the
/// battle goes on.
class BattleView {
 public:
    /// The scene in charge. It enters itself here when it is made, and leaves by itself.
    static inline BattleView* shown = nullptr;

    BattleView() = default;
    BattleView(const BattleView&) = delete;
    BattleView& operator=(const BattleView&) = delete;
    virtual ~BattleView() {
        if (shown == this) shown = nullptr;
    }

    /// The story of a room, 0 for none, and the warning of its boss. Then the logic's `gameBegin`.
    virtual void showScript(int popupId);
    virtual void showNoticeRoomDirection() {}
    virtual void drawTopUI() {}
    virtual void showTurnsLeft() {}

    // How a stage ends.
    /// Out of turns: more of them may be bought, and the round goes on with `roundReady`.
    virtual void showRetryScript() {}
    virtual void showRetryPopup() {}
    virtual void showScore() {}
};

/// Never missing.
BattleView& battleView();

}  // namespace RV
