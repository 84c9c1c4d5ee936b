/*
 * Runs the plain battle: after two pauses, with the second side's bonus between them, the turns
 * begin, and the battle goes on until decide() names a winner. BattlePointLogic differs only in
 * that decision.
 */
#include "Classes/InGame/Rules/BattleLogic.h"

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Rules/BenchEntry.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"

namespace RV {

Act BattleLogic::open() {
    co_await wait(1.9f);
    giveSecondSideBonus();
    co_await wait(1.9f);
    begin();
}

void BattleLogic::teamAttackReady() {
    beginTurn();
    teamAttack();
}

int BattleLogic::spawnSubHero() {
    return callBench(board, {.atMost = 3, .columns = {1}, .bonus = false});
}

void BattleLogic::roundDone() {
    ++stage().turnCount;
    GameLogic::roundDone();
}

VersusLogic::Winner BattleLogic::decide() const {
    // 3 - id is the other side: 2 for 1, and 1 for 2. Side 1 is looked at first, so if neither can
    // fight on, side 2 wins.
    for (const int id : {1, 2}) {
        const int other = 3 - id;
        if (teams().getTeamInfo(other)->hasWon || !fightsOn(*teams().getTeamInfo(id))) return other;
    }
    return {};
}

void BattleLogic::conclude(Outcome outcome) {
    const int kills = teams().getPlayerTeamInfo()->killScore;
    showResult(outcome, [outcome, kills] {
        battleLink().battleEnd(outcome, kills, [](const BattleGains& gains) { battleView().battleOver(gains); });
    });
}

VersusLogic::Winner BattlePointLogic::decide() const {
    return decideByKills(5);
}

}  // namespace RV
