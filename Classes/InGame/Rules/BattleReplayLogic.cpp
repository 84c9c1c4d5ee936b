/*
 * Steps through a recorded battle with a pause before each side acts. Heroes wait for their
 * recorded actions, while other units under the AI are played here.
 */
#include "Classes/InGame/Rules/BattleReplayLogic.h"

#include <algorithm>

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Team/TeamManager.h"

namespace RV {

void BattleReplayLogic::teamAttackReady() {
    beginTurn();
    later(1, [this] { teamAttack(); });
}

void BattleReplayLogic::teamAttack() {
    TeamInfo* side = teams().getCurrentTeamInfo();
    // The battle may have ended during the pause.
    if (ended || !side) return;
    const auto mayAct = [](const BlockBase* unit) { return unit->isHero() && unit->attackTimes > 0; };
    // Whoever controls him, a hero with an attack left holds the AI's units back.
    if (std::any_of(side->units.begin(), side->units.end(), mayAct)) {
        return later(1, [this] { waitForOther(); });
    }
    if (const Units units = actors(*side, BlockController::AI); !units.empty()) return playForAI(units.front(), 0, 0);
    waitForOther();
}

/// The player may have watched it at twice the speed.
void BattleReplayLogic::report(Outcome, int) {
    Clock::main().speed = 1;
    battleView().battleOver({});
}

}  // namespace RV
