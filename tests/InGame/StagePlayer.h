#pragma once

#include "tests/InGame/ModelPlayer.h"
#include "tests/InGame/StagePlay.h"

/// A stage that somebody plays.
class StagePlayer : public StagePlay {
 public:
    explicit StagePlayer(const std::string& stage, int seed = 1, ModelPlayer::Kind kind = ModelPlayer::Careful)
        : StagePlay(stage, seed), player_(kind, static_cast<unsigned>(seed)) {}

    /// Until the end, or until so many turns are left. False when the battle stands still.
    bool play(int turnsLeft = 0) {
        constexpr int kLongestPause = 60;  // seconds
        constexpr int kMostTurns = 60;
        showScript(0);
        std::pair<int, int> last;
        float wait = 0;
        for (float still = 0; !isOver && (turnsLeft == 0 || RV::stage().turnCount > turnsLeft); still += 0.5f) {
            if (still > kLongestPause) return false;
            const std::pair now{RV::stage().turnCount, kx::callCount};
            if (std::exchange(last, now) != now) still = 0;
            if (isEndless && RV::stage().turnCount == 1 && RV::stage().turnLimit < kMostTurns) addTurns();
            player_.act();
            pass(0.5f);
            wait = RV::teams().isPlayerTurnNow() ? 0 : wait + 0.5f;
            longestWait = std::max(longestWait, wait);
        }
        return true;
    }

    /// The turns don't run out, however long it takes.
    bool isEndless = false;
    /// Seconds of the other side's longest turn.
    float longestWait = 0;

 private:
    static void addTurns() {
        constexpr int kMore = 10;
        RV::stage().turnLimit += kMore;
        RV::stage().turnCount += kMore;
    }

    ModelPlayer player_;
};
