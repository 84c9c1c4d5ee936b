#pragma once

#include <functional>

namespace RV {

struct BattleGains;
class BlockChar;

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
    /// Somebody acts: the hint for those who don't begins to wait anew.
    virtual void updateCurrentTurnText() {}

    // How a stage ends.
    /// Out of turns: more of them may be bought, and the round goes on with `roundReady`.
    virtual void showRetryScript() {}
    virtual void showRetryPopup() {}
    virtual void showScore() {}

    // A battle of two sides.
    /// Both players, before it begins.
    virtual void showBattleBegin() {}
    /// A hero has come from the bench.
    virtual void onHeroEntered(BlockChar&) {}
    /// The result has been read.
    virtual void battleOver(const BattleGains&) {}
    /// The server could not be told the result. `again` tries once more.
    virtual void showUnsentResult(const std::function<void()>& /*again*/) {}

    // What the tutorials lead the player through.
    /// Both sides are ready: the first round waits for the script.
    virtual void showTuto1_3();
    /// True while the player is shown that there is a spell to cast: the turn waits.
    virtual bool showTuto1_8_remindSpell() { return false; }
    /// True the first time that a skill is used: it is used again once the player has read about skills.
    virtual bool explainsSkill(BlockChar&) { return false; }
    virtual void onDefeat() {}
};

/// Never missing.
BattleView& battleView();

}  // namespace RV
