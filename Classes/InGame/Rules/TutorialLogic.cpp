#include "Classes/InGame/Rules/TutorialLogic.h"

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Stage/Room.h"
#include "Classes/InGame/Team/TeamManager.h"

namespace RV {

void TutorialLogic::startAI(BlockBase* unit) {
    unit->takeTurn();
}

/// Heroes that are on their way out get all the time they need.
void TutorialLogic::onOutOfTurns() {
    if (board.room->mission.missionType == Mission::kCollect) return RoomLogic::onOutOfTurns();
    later(0.5f, [this] { roundDone(); });
}

void TutorialLogic::onVictory() {
    playResult(true);
    for (BlockBase* unit : teams().getPlayerTeamUnits()) unit->win();
}

}  // namespace RV
