#include "Classes/InGame/Rules/RoomLogic.h"

#include <algorithm>

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"

namespace RV {

// --- turns ---

void RoomLogic::gameBegin() {
    // What the AI had in mind in the last league battle is over: it might never come near the player's heroes.
    EnemyAI::currentMove = EnemyAI::kWeakest;
    GameLogic::gameBegin();
    roundReady();
}

void RoomLogic::teamBegin() {
    GameLogic::teamBegin();
    board.waitFor(Board::Play::Closed);
}

void RoomLogic::teamAttackReady() {
    // What lasts may have taken the last hero.
    if (checkDefeat()) return;
    GameLogic::teamAttackReady();
    refill();
    teamAttack();
}

void RoomLogic::teamAttack() {
    const TeamInfo* side = teams().getCurrentTeamInfo();
    if (ended || !side) return;
    // In a pocket there may be no way out for any of them, whatever the shuffles have tried: the turn goes on.
    const Units heroes = actors(*side, BlockController::User);
    if (std::any_of(heroes.begin(), heroes.end(), canSetOut) && offer(*side)) return;
    if (!actors(*side, BlockController::Other).empty()) return;
    const Units units = actors(*side, BlockController::AI);
    units.empty() ? teamAttackDone() : startAI(units.front());
}

bool RoomLogic::countRound() {
    --stage().turnCount;
    battleView().showTurnsLeft();
    // A room that follows a survived one begins without turns, and is not counted.
    if (stage().turnCount != 0) return true;
    if (board.room->mission.missionType == Mission::kSurvive) {
        board.onRealignDone();
    } else {
        onOutOfTurns();
    }
    return false;
}

void RoomLogic::onOutOfTurns() {
    battleView().showRetryScript();
}

// --- the end ---

bool RoomLogic::isLost() const {
    const TeamInfo& side = *teams().getPlayerTeamInfo();
    switch (board.room->mission.missionType) {
        case Mission::kCollect:
        case Mission::kSurvive:
            return side.getCountOfLiveUnit() == 0;
        case Mission::kEscape:
            return side.deadHeroIds.size() > board.room->fallenBefore;
        default:
            return false;
    }
}

bool RoomLogic::isCleared() const {
    const Mission& mission = board.room->mission;
    switch (mission.missionType) {
        case Mission::kCollect:
        case Mission::kEscape:
            return std::all_of(mission.subjects.begin(), mission.subjects.end(),
                               [](const auto& subject) { return subject->count >= subject->target; });
        case Mission::kSurvive:
            return stage().turnCount <= 0;
        default:
            return true;
    }
}

bool RoomLogic::checkDefeat() {
    if (ended || !isLost()) return ended;
    end();
    onDefeat();
    return true;
}

bool RoomLogic::checkSubject() {
    if (ended || isLost() || !isCleared()) return ended;
    end();
    teams().iterateAllUnit([](BlockBase* unit) { unit->doPassivOnRoomEnd(); });
    if (stage().isLastRoom()) {
        onVictory();
    } else {
        board.run(after(0.5f, [] { stage().moveToNextRoom(); }));
    }
    return true;
}

void RoomLogic::addClearScore() {
    constexpr int kClear = 1000, kPerUnit = 500;
    constexpr double kPerHp = 0.1;
    const Units units = teams().getPlayerTeamUnits();
    int& score = stage().score;
    score += kClear + kPerUnit * static_cast<int>(units.size());
    for (const BlockBase* unit : units) score = static_cast<int>(score + unit->hp * kPerHp);
}

}  // namespace RV
