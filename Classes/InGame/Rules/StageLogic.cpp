/*
 * Fills in what RoomLogic leaves open for an adventure stage: the AI's pace and what follows
 * defeat or victory.
 */
#include "Classes/InGame/Rules/StageLogic.h"

#include <array>

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"

namespace RV {

void StageLogic::teamAttackReady() {
    // Set before the base runs, because that goes straight on to the first action.
    if (teams().isPlayerTurnNow()) stage().buffItemUsable = true;
    RoomLogic::teamAttackReady();
}

void StageLogic::startAI(BlockBase* unit) {
    constexpr std::array kHold{0.1f, 0.2f, 0.3f, 0.0f, 0.0f};  // seconds, by move
    // Moves count from 1, so move 3 holds for 0.3 seconds.
    playForAI(unit, 0, kHold[EnemyAI::currentMove - 1]);
}

void StageLogic::onDefeat() {
    showResult(Outcome::Lost, [] { battleView().showRetryPopup(); });
}

void StageLogic::onVictory() {
    addClearScore();
    showResult(Outcome::Won, [] { battleView().showScore(); });
    for (BlockBase* unit : teams().getPlayerTeamUnits()) unit->win();
}

}  // namespace RV
