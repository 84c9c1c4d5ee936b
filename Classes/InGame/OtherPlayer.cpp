#include "Classes/InGame/OtherPlayer.h"

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Lists.h"

namespace RV::OtherPlayer {

namespace {

/// In a replay both sides are.
bool isTheirTurn() {
    return currentBoard() && teams().getCurrentTeamInfo() && (stage().isReplay() || !teams().isPlayerTurnNow());
}

BoardCell* cellAt(CellIndex at) {
    return currentBoard() ? currentBoard()->getCell(at.x, at.y) : nullptr;
}

/// Null unless a hero of theirs stands here and may act.
BlockChar* actorAt(CellIndex at) {
    const BoardCell* cell = cellAt(at);
    if (!cell || !isTheirTurn()) return nullptr;
    const bool mayAct = contains(actors(*teams().getCurrentTeamInfo(), BlockController::Other), cell->block);
    return mayAct ? dynamic_cast<BlockChar*>(cell->block) : nullptr;
}

/// Null unless this hero is in play and theirs.
BlockChar* heroInPlay(CellIndex at) {
    const BoardCell* cell = cellAt(at);
    auto* hero = cell ? dynamic_cast<BlockChar*>(cell->block) : nullptr;
    return hero && hero->isOtherUser() && hero == currentBoard()->actingUnit ? hero : nullptr;
}

/// Empty unless a finger could draw it too.
Units chainAlong(const std::vector<CellIndex>& path) {
    Units chain;
    for (const CellIndex at : path) {
        BoardCell* cell = cellAt(at);
        if (!cell || !cell->block || contains(chain, cell->block)) return {};
        if (!chain.empty() && !contains(chain.back()->getChainables(), cell)) return {};
        chain.push_back(cell->block);
    }
    return chain;
}

GameLogic* logic() {
    return currentBoard() ? currentBoard()->logic.get() : nullptr;
}

ChainInput hand() {
    return ChainInput(*currentBoard(), BlockController::Other);
}

bool aim(CellIndex hero, CellIndex target) {
    const BoardCell* cell = cellAt(target);
    return cell && heroInPlay(hero) && hand().targetAt(cell->position);
}

}  // namespace

// --- heroes ---

bool pick(CellIndex at) {
    putBack();
    BlockChar* hero = actorAt(at);
    if (!hero || currentBoard()->actingUnit) return false;
    currentBoard()->actingUnit = hero;
    currentBoard()->chain = {hero};
    hero->pick();
    battleView().updateCurrentTurnText();
    return false;
}

bool putBack() {
    if (currentBoard()) hand().putBack();
    return false;
}

bool move(const std::vector<CellIndex>& path) {
    if (path.size() < 2) return false;
    pick(path.front());
    BlockChar* hero = heroInPlay(path.front());
    if (!hero || hero->state != BlockState::Picked) return false;
    hero->pathBlocks = chainAlong(path);
    if (hero->pathBlocks.empty()) return putBack();
    currentBoard()->chain.clear();
    hero->showPath();
    return true;
}

bool attack(CellIndex at, std::optional<CellIndex> target) {
    BlockChar* hero = heroInPlay(at);
    if (!hero) return false;
    battleView().updateCurrentTurnText();
    if (target && cellAt(*target) == hero->getCell()) return hero->currentSkill && hero->currentSkill->pass();
    if (target) return aim(at, *target);
    const BlockState before = hero->state;
    hero->skill();
    return hero->state != before;
}

bool selectSkillTarget(CellIndex hero, CellIndex target) {
    battleView().updateCurrentTurnText();
    return aim(hero, target);
}

bool selectValue(CellIndex at, int value) {
    const BlockChar* hero = heroInPlay(at);
    return hero && hero->currentSkill && hero->currentSkill->selectValue(value);
}

bool castSpell(std::optional<CellIndex> target) {
    if (!isTheirTurn() || currentBoard()->actingUnit) return false;
    const auto spell = teams().getCurrentTeamInfo()->spell;
    BoardCell* cell = target ? cellAt(*target) : nullptr;
    const bool isGood = spell && (!spell->needsTarget() || contains(spell->getAttackArea(), cell));
    return isGood && spell->castSpellForOther(cell);
}

// --- a finger ---

bool touchBegan(Vec2 point) {
    if (!isTheirTurn()) return false;
    if (currentBoard()->actingUnit) return hand().targetAt(point);
    hand().pickAt(point);
    return false;
}

bool touchMoved(Vec2 point) {
    if (isTheirTurn()) hand().dragTo(point);
    return false;
}

bool touchEnded() {
    if (!isTheirTurn()) return false;
    hand().commit();
    const BlockBase* hero = currentBoard()->actingUnit;
    return hero && hero->state == BlockState::Walking;
}

// --- turns ---

bool timeOver() {
    if (!isTheirTurn()) return false;
    currentBoard()->logic->timeOver();
    return true;
}

bool turnOver(float bonusSpRate) {
    if (!isTheirTurn() || currentBoard()->actingUnit) return false;
    teams().getCurrentTeamInfo()->bonusSpRate = bonusSpRate;
    currentBoard()->logic->teamAttackDone();
    return true;
}

// --- the battle ---

void join() {
    if (logic() && !logic()->checkDefeat()) logic()->gameBegin();
}

void leave() {
    TeamInfo *ours = teams().getPlayerTeamInfo(), *theirs = teams().getTesselLeagueEnemyTeamInfo();
    if (!ours || !theirs || (logic() && logic()->checkDefeat())) return;
    ours->hasWon = true;
    theirs->hasWon = false;
    theirs->killScore = 0;
    if (logic()) logic()->checkSubject();
}

void rejoin() {
    if (logic()) logic()->update();
}

}  // namespace RV::OtherPlayer
