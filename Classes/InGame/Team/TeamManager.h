#pragma once

#include <functional>
#include <vector>

#include "Classes/Data/HeroInfo.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Singleton.h"

namespace RV {

/// The sides of the battle and whose turn it is. Units point at their side: the list is made whole and never grows.
class TeamManager : public kx::Singleton<TeamManager> {
 public:
    int currentTeamId = 0, playerTeamId = 0;
    int blueSide = 0;  // 1 when the local player is the second side of a real-time battle
    int reversals = 0;
    std::vector<HeroInfo> party;  // with which the player enters the league, field heroes first

    void init(int count);
    TeamInfo* getTeamInfo(int id);
    TeamInfo* getPlayerTeamInfo() { return getTeamInfo(playerTeamId); }
    /// Null between the last side's turn and the next round.
    TeamInfo* getCurrentTeamInfo() { return getTeamInfo(currentTeamId); }
    TeamInfo* getTesselLeagueEnemyTeamInfo() { return getTeamInfo(playerTeamId == 1 ? 2 : 1); }
    int count() const { return static_cast<int>(teams_.size()); }
    bool isPlayerTurnNow() const { return currentTeamId == playerTeamId; }
    void resetCurrentTurnTeam() { currentTeamId = 1; }
    /// Skill points for every hero of the side in turn.
    void increaseCurrentTeamSkillGauge(int points);
    /// What the heroes of the side in turn gain with every turn.
    void increaseCurrentTeamTurnSkillGauge();

    /// Joins a unit to a side, which scales its HP. A second time changes nothing.
    void addBlock(int teamId, BlockBase* block);
    /// The units of every side are about to go.
    void forgetUnits();

    // Changes of the lead, for the result of a league battle.
    void initReversals();
    void updateLastScore();
    void checkReversals();

    // Units of several sides, side by side. The lists are copies: their units may die while you walk them.
    Units getAllTeamUnits() const;
    Units getAllTeamHeroUnits() const;
    Units getPlayerTeamUnits() const;
    Units getOtherTeamUnits(const TeamInfo* side) const;
    /// Without a side: of every side.
    Units getPossibleTargetUnitOfOtherTeam(const TeamInfo* side) const;
    void iterateAllUnit(const std::function<void(BlockBase*)>& call) const;

 private:
    template <class Side, class Unit>
    Units collect(Side side, Unit unit) const;

    std::vector<TeamInfo> teams_;
    int lastScore1_ = 0, lastScore2_ = 0;
};

inline TeamManager& teams() {
    return *TeamManager::getInstance();
}

}  // namespace RV
