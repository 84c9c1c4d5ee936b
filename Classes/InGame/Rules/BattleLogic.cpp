#include "Classes/InGame/Rules/BattleLogic.h"

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Rules/BenchEntry.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"

namespace RV {

void BattleLogic::gameBegin() {
    stage().turnCount = 1;
    battleView().showBattleBegin();
    run(open(), "open");
}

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
    for (const int id : {1, 2}) {
        const TeamInfo &side = *teams().getTeamInfo(id), &other = *teams().getTeamInfo(3 - id);
        if (other.hasWon || (side.getCountOfLiveUnit() == 0 && side.benchHeroInfos.empty())) return 3 - id;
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
    constexpr int kGoal = 5;
    for (const int id : {2, 1}) {
        const TeamInfo& side = *teams().getTeamInfo(id);
        if (side.hasWon || side.killScore >= kGoal) return id;
    }
    return {};
}

}  // namespace RV
