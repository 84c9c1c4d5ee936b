/*
 * Carries out the end of a practice stage: a defeat ends the battle before its result plays, a
 * victory also adds the clear score and calls win on the player's units.
 */
#include "Classes/InGame/Rules/TutorialPracticeAILogic.h"

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Team/TeamManager.h"

namespace RV {

void TutorialPracticeAILogic::onDefeat() {
    end();
    playResult(false);
    battleView().onDefeat();
}

void TutorialPracticeAILogic::onVictory() {
    playResult(true);
    addClearScore();
    battleView().battleOver({});
    for (BlockBase* unit : teams().getPlayerTeamUnits()) unit->win();
}

}  // namespace RV
