#include "Classes/InGame/Team/TeamInfo.h"

#include <algorithm>
#include <iterator>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Team/TeamManager.h"

namespace RV {

namespace {

template <class Wanted>
int count(const Units& units, Wanted wanted) {
    return static_cast<int>(std::count_if(units.begin(), units.end(), wanted));
}

}  // namespace

void TeamInfo::removeUnit(BlockBase* block) {
    std::erase(units, block);
}

int TeamInfo::getAttackTimes() const {
    return count(units, [](const BlockBase* unit) { return unit->attackTimes > 0; });
}

void TeamInfo::idleAllUnit() {
    for (BlockBase* unit : Units(units)) unit->idle();
}

void TeamInfo::hideSelectBox() {
    for (BlockBase* unit : units) unit->hideSelectBox();
}

int TeamInfo::getCountOfLiveUnit() const {
    return count(units, [](const BlockBase* unit) { return unit->isHero() && unit->isLive(); });
}

int TeamInfo::getCountOfPossibleTargetLiveUnit() const {
    return count(units,
                 [](const BlockBase* unit) { return unit->isHero() && unit->isLive() && unit->isPossibleTarget(); });
}

Units TeamInfo::getPossibleTargetUnit() const {
    Units targets;
    std::copy_if(units.begin(), units.end(), std::back_inserter(targets),
                 [](auto* unit) { return unit->isPossibleTarget(); });
    return targets;
}

bool TeamInfo::isPlayer() const {
    return teamId == teams().playerTeamId;
}

bool TeamInfo::isOurTurn() const {
    return teamId == teams().currentTeamId;
}

}  // namespace RV
