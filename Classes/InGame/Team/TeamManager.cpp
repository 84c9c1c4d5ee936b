/*
 * Keeps the sides of a battle and answers questions that span them: lists of units by side and
 * kind, and how often the lead changed. Sides are addressed by ids from 1, stored at index id - 1.
 * The unit lists it returns are new copies, ordered by side and then by joining, so callers may
 * change sides while going through one. The units themselves belong to others.
 */
#include "Classes/InGame/Team/TeamManager.h"

#include <algorithm>
#include <iterator>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/Util/Lists.h"

namespace RV {

namespace {

bool anySide(const TeamInfo&) {
    return true;
}

bool anyUnit(const BlockBase*) {
    return true;
}

}  // namespace

void TeamManager::init(int count) {
    // Replaces every side, so pointers and references to earlier TeamInfo objects are no longer
    // valid.
    teams_ = std::vector<TeamInfo>(count);
    for (int id = 1; id <= count; ++id) teams_[id - 1].teamId = id;
}

TeamInfo* TeamManager::getTeamInfo(int id) {
    // With two sides, ids 1 and 2 give a side, while 0 and 3 give null.
    return id >= 1 && id <= count() ? &teams_[id - 1] : nullptr;
}

void TeamManager::addBlock(int teamId, BlockBase* block) {
    TeamInfo* side = getTeamInfo(teamId);
    // Stopping at a unit that has already joined also keeps its HP from being scaled a second
    // time.
    if (!side || contains(side->units, block)) return;
    side->units.push_back(block);
    block->team = side;
    // The unit joins at full health: a maximum of 200 at a rate of 1.5 makes both values 300,
    // whatever hp was before.
    block->hp = block->maxHp = scaled(block->maxHp, side->maxHpRate);
}

void TeamManager::increaseCurrentTeamTurnSkillGauge() {
    for (BlockBase* unit : getCurrentTeamInfo()->units) {
        if (auto* hero = dynamic_cast<BlockChar*>(unit)) hero->increaseSPGaugeOnTurn();
    }
}

void TeamManager::forgetUnits() {
    for (TeamInfo& side : teams_) side.units.clear();
}

// --- changes of the lead ---

void TeamManager::initReversals() {
    lastScore1_ = lastScore2_ = reversals = 0;
}

void TeamManager::updateLastScore() {
    // A tie keeps the last lead.
    if (count() < 2 || teams_[0].killScore == teams_[1].killScore) return;
    // Suppose 3:1 is stored, then comes 3:3, then 3:4. The tie is skipped, so the last step is
    // compared with 3:1 and counts as a change of lead; a stored tie would hide it.
    lastScore1_ = teams_[0].killScore;
    lastScore2_ = teams_[1].killScore;
}

// Compares the stored lead with the present one, so it has to run before updateLastScore
// overwrites the stored scores. It stores nothing itself: calling it twice without an update
// counts the same change twice.
void TeamManager::checkReversals() {
    if (count() < 2) return;
    const int before = lastScore1_ - lastScore2_, now = teams_[0].killScore - teams_[1].killScore;
    if ((before > 0 && now < 0) || (before < 0 && now > 0)) ++reversals;
}

// --- units of several sides ---

template <class Side, class Unit>
Units TeamManager::collect(Side side, Unit unit) const {
    Units found;
    for (const TeamInfo& team : teams_) {
        if (side(team)) std::copy_if(team.units.begin(), team.units.end(), std::back_inserter(found), unit);
    }
    return found;
}

Units TeamManager::getAllTeamUnits() const {
    return collect(anySide, anyUnit);
}

Units TeamManager::getAllTeamHeroUnits() const {
    return collect(anySide, [](const BlockBase* unit) { return unit->isHero(); });
}

Units TeamManager::getPlayerTeamUnits() const {
    return collect([this](const TeamInfo& team) { return team.teamId == playerTeamId; }, anyUnit);
}

Units TeamManager::getOtherTeamUnits(const TeamInfo* side) const {
    // A null side gives an empty list here, whereas getPossibleTargetUnitOfOtherTeam takes null as
    // a reason to include every side.
    return collect([side](const TeamInfo& team) { return side && &team != side; }, anyUnit);
}

Units TeamManager::getPossibleTargetUnitOfOtherTeam(const TeamInfo* side) const {
    return collect([side](const TeamInfo& team) { return &team != side; },
                   [](const BlockBase* unit) { return unit->isPossibleTarget(); });
}

void TeamManager::iterateAllUnit(const std::function<void(BlockBase*)>& call) const {
    // Runs over a collected copy, so the call may remove units from their sides. A unit removed on
    // the way is still visited.
    for (BlockBase* unit : getAllTeamUnits()) call(unit);
}

}  // namespace RV
