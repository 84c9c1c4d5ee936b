#include "Classes/InGame/Rules/BattleAILogic.h"

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "engine/system/Settings.h"

namespace RV {

void BattleAILogic::teamBegin() {
    if (stage().aiPlaysBoth) {
        for (BlockBase* unit : teams().getCurrentTeamInfo()->units) unit->controller = BlockController::AI;
    }
    VersusLogic::teamBegin();
}

/// Only a new player's first matches count. A win ends them, anything else one of them: a draw is no better than a
/// loss.
void BattleAILogic::report(Outcome outcome, int kills) {
    constexpr const char *kSecond = "SECONDMATCH", *kThird = "THIRDMATCH";
    Settings& settings = Settings::main();
    const bool isSecond = settings.getBool(kSecond);
    if (!isSecond && !settings.getBool(kThird)) return battleView().battleOver({});
    const bool isWon = outcome == Outcome::Won;
    if (isSecond || isWon) settings.remove(kSecond);
    if (!isSecond || isWon) settings.remove(kThird);
    battleLink().aiBattleEnd(isWon ? Outcome::Won : Outcome::Lost, kills,
                             [](const BattleGains& gains) { battleView().battleOver(gains); });
}

}  // namespace RV
