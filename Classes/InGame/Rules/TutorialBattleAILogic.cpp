/*
 * Adapts the versus battle to a scripted tutorial, with its own opening, bench calls and spell
 * reminder.
 */
#include "Classes/InGame/Rules/TutorialBattleAILogic.h"

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Rules/BenchEntry.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamInfo.h"

namespace RV {

void TutorialBattleAILogic::begin() {
    battleView().showTuto1_3();
}

void TutorialBattleAILogic::teamBegin() {
    VersusLogic::teamBegin();
    board.waitFor(Board::Play::Closed);
}

int TutorialBattleAILogic::spawnSubHero() {
    return callBench(board, {.atMost = 2, .columns = {1}});
}

bool TutorialBattleAILogic::mayAct(const TeamInfo& side) {
    // From round 2 on, a player whose spell is unused is held back, but only if the reminder call
    // returns true; otherwise the side acts as usual.
    const bool isForgotten = side.isPlayer() && stage().turnCount > 1 && !side.spellUsed;
    return !isForgotten || !battleView().showTuto1_8_remindSpell();
}

}  // namespace RV
