#pragma once

#include "tests/InGame/StageMind.h"
#include "tests/InGame/StagePlay.h"

/// Plays a stage with a finger, like somebody who knows the rules, and uses every skill as soon as it can be paid for.
class StagePlayer : public StagePlay {
 public:
    using StagePlay::StagePlay;

    /// Until the end, or until so many turns are left. False when the battle stands still.
    bool play(int turnsLeft = 0) {
        constexpr int kLongestPause = 60;  // seconds
        showScript(0);
        std::pair<int, int> last;
        for (float still = 0; !isOver && (turnsLeft == 0 || RV::stage().turnCount > turnsLeft); still += 0.5f) {
            if (still > kLongestPause) return false;
            const std::pair now{RV::stage().turnCount, kx::callCount};
            if (std::exchange(last, now) != now) still = 0;
            act();
            pass(0.5f);
        }
        return true;
    }

 private:
    /// The next touch, when one is asked for.
    void act() {
        const RV::Board& board = *RV::currentBoard();
        if (!RV::teams().isPlayerTurnNow()) return;
        if (board.play == RV::Board::Play::Aim) return aim();
        if (board.play != RV::Board::Play::Pick) return;
        std::vector<RV::Step> way;
        for (const RV::BlockBase* unit : StageMind::bestChain())
            way.push_back({unit->getCell()->x, unit->getCell()->y});
        if (!way.empty()) drag(way);
    }

    void aim() {
        auto* hero = dynamic_cast<RV::BlockChar*>(RV::currentBoard()->actingUnit);
        if (!hero || hero->attackBoxMarkers.empty()) return;
        const RV::BlockState before = hero->state;
        hero->skill();
        if (hero->state != before || hero->attackBoxMarkers.empty()) return;
        const RV::BoardCell& target = StageMind::bestTarget(*hero);
        drag({{target.x, target.y}});
    }
};
