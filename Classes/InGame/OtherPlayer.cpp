/*
 * Carries out on this board what the other player is reported to do. Cells are turned into units
 * and checked, then the call goes on to a ChainInput for BlockController::Other, to the hero's
 * skill or to the logic. A hero's action takes several calls: move() picks him up and lays his
 * path, then attack(), selectSkillTarget() and selectValue() address him as the acting unit.
 * Nothing is remembered here between calls: board, teams and stage are looked up anew, so a
 * message that no longer fits them is dropped.
 */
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
    // True also means that there are a board and a side in turn, so callers may dereference both
    // without checks of their own.
    return currentBoard() && teams().getCurrentTeamInfo() && (stage().isReplay() || !teams().isPlayerTurnNow());
}

BoardCell* cellAt(CellIndex at) {
    return currentBoard() ? currentBoard()->getCell(at.x, at.y) : nullptr;
}

/// Null unless a hero of theirs stands here and may act.
BlockChar* actorAt(CellIndex at) {
    const BoardCell* cell = cellAt(at);
    if (!cell || !isTheirTurn()) return nullptr;
    // actors() has already left out units without an attack or under another controller. An empty
    // cell fails as well, as null is not among them.
    const bool mayAct = contains(actors(*teams().getCurrentTeamInfo(), BlockController::Other), cell->block);
    return mayAct ? dynamic_cast<BlockChar*>(cell->block) : nullptr;
}

/// Null unless this hero is in play and theirs.
BlockChar* heroInPlay(CellIndex at) {
    const BoardCell* cell = cellAt(at);
    auto* hero = cell ? dynamic_cast<BlockChar*>(cell->block) : nullptr;
    // Unlike actorAt(), this asks for the hero who is acting already, so it serves the calls that
    // come after pick().
    return hero && hero->isOtherUser() && hero == currentBoard()->actingUnit() ? hero : nullptr;
}

/// Empty unless a finger could draw it too.
Units chainAlong(const std::vector<CellIndex>& path) {
    Units chain;
    for (const CellIndex at : path) {
        BoardCell* cell = cellAt(at);
        // One bad cell discards the whole path. A, B, A is refused at the second A, which is in
        // the chain already.
        if (!cell || !cell->block || contains(chain, cell->block)) return {};
        if (!chain.empty() && !contains(chain.back()->getChainables(), cell)) return {};
        chain.push_back(cell->block);
    }
    return chain;
}

GameLogic* logic() {
    return currentBoard() ? currentBoard()->logic.get() : nullptr;
}

// Made anew for each call, so nothing kept in the ChainInput itself lasts until the next one. The
// caller must know that there is a board.
ChainInput hand() {
    return ChainInput(*currentBoard(), BlockController::Other);
}

void aim(CellIndex hero, CellIndex target) {
    const BoardCell* cell = cellAt(target);
    if (cell && heroInPlay(hero)) hand().targetAt(cell->position);
}

}  // namespace

// --- heroes ---

void pick(CellIndex at) {
    // A hero taken up before goes back first. If a unit is still acting after that, nobody is
    // picked.
    putBack();
    BlockChar* hero = actorAt(at);
    if (!hero || currentBoard()->actingUnit()) return;
    hand().takeUp(*hero);
    battleView().updateCurrentTurnText();
}

void putBack() {
    if (currentBoard()) hand().putBack();
}

void move(const std::vector<CellIndex>& path) {
    // The hero's own cell counts, so a path of one cell is no move.
    if (path.size() < 2) return;
    pick(path.front());
    // pick() does not tell whether it worked: that shows in the acting unit and its state.
    BlockChar* hero = heroInPlay(path.front());
    if (!hero || hero->state != BlockState::Picked) return;
    hero->pathBlocks = chainAlong(path);
    // A refused path must not leave the hero in the hand.
    if (hero->pathBlocks.empty()) return putBack();
    currentBoard()->chain.clear();
    hero->showPath();
}

void attack(CellIndex at, std::optional<CellIndex> target) {
    BlockChar* hero = heroInPlay(at);
    if (!hero) return;
    battleView().updateCurrentTurnText();
    if (!target) return hero->skill();
    // A target without a cell differs from the hero's own, goes to aim() and is dropped there.
    if (cellAt(*target) != hero->getCell()) return aim(at, *target);
    if (hero->currentSkill) hero->currentSkill->pass();
}

void selectSkillTarget(CellIndex hero, CellIndex target) {
    battleView().updateCurrentTurnText();
    aim(hero, target);
}

void selectValue(CellIndex at, int value) {
    const BlockChar* hero = heroInPlay(at);
    if (hero && hero->currentSkill) hero->currentSkill->selectValue(value);
}

void castSpell(std::optional<CellIndex> target) {
    if (!isTheirTurn() || currentBoard()->actingUnit()) return;
    const auto spell = teams().getCurrentTeamInfo()->spell;
    BoardCell* cell = target ? cellAt(*target) : nullptr;
    // A spell that needs a target must get a cell from its attack area, so a missing target is
    // refused. Other spells are cast whatever the target is.
    const bool isGood = spell && (!spell->needsTarget() || contains(spell->getAttackArea(), cell));
    if (isGood) spell->castSpellForOther(cell);
}

// --- a finger ---

void touchBegan(Vec2 point) {
    if (!isTheirTurn()) return;
    // The same touch names a target while a unit is acting, and otherwise picks a hero up.
    currentBoard()->actingUnit() ? hand().targetAt(point) : hand().pickAt(point);
}

void touchMoved(Vec2 point) {
    if (isTheirTurn()) hand().dragTo(point);
}

void touchEnded() {
    if (isTheirTurn()) hand().commit();
}

// --- turns ---

void timeOver() {
    if (isTheirTurn()) currentBoard()->logic->timeOver();
}

void turnOver(float bonusSpRate) {
    if (!isTheirTurn() || currentBoard()->actingUnit()) return;
    // The rate belongs to the side in turn, so it is set before teamAttackDone(), after which
    // another side may be current.
    teams().getCurrentTeamInfo()->bonusSpRate = bonusSpRate;
    currentBoard()->logic->teamAttackDone();
}

// --- the battle ---

void join() {
    if (logic() && !logic()->checkDefeat()) logic()->gameBegin();
}

void leave() {
    TeamInfo *ours = teams().getPlayerTeamInfo(), *theirs = teams().getTesselLeagueEnemyTeamInfo();
    // A result that checkDefeat() has found already stands. The other side's departure does not
    // overwrite it.
    if (!ours || !theirs || (logic() && logic()->checkDefeat())) return;
    ours->hasWon = true;
    theirs->hasWon = false;
    theirs->killScore = 0;
    if (logic()) logic()->checkSubject();
}

void rejoin() {
    // Battle4Logic::mayAct() leaves the board in Play::Link when the link does not let it go on.
    // In other states nothing was held back, so nothing is resumed.
    if (logic() && currentBoard()->play() == Board::Play::Link) logic()->update();
}

}  // namespace RV::OtherPlayer
