/*
 * Keeps the state of a move (play_, mover_ and actingUnit_) and matches the buttons, spells and
 * portraits to it. waitFor(), takeUp() and putDown() each change their part of that state and then
 * call showWhoseMove(), which works out the whole display anew. Code that changes one of the three
 * elsewhere has to call it too, or the display goes stale.
 */
#include <utility>

#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Lists.h"

namespace RV {

/// An action may settle behind the result: it opens nothing again.
void Board::waitFor(Play next, BlockController mover) {
    play_ = logic && logic->ended ? Play::Closed : next;
    mover_ = mover;
    showWhoseMove();
}

bool Board::waitsFor(BlockController mover) const {
    return mover == mover_ && (play_ == Play::Pick || play_ == Play::Aim);
}

void Board::takeUp(BlockBase& hero) {
    actingUnit_ = &hero;
    if (hero.statusPanel) hero.statusPanel->showThumHighlight();
    showWhoseMove();
}

void Board::putDown() {
    // The field is emptied before the refresh, because mayCast() and isCovered() read it. The
    // local copy still reaches the old panel.
    const BlockBase* hero = std::exchange(actingUnit_, nullptr);
    if (hero && hero->statusPanel) hero->statusPanel->hideThumHighlight();
    showWhoseMove();
}

void Board::showWhoseMove() {
    const bool takesItems = play_ == Play::Pick && logic && logic->takesItems() && !stage().itemHero;
    play_ == Play::Closed ? stage().disablePauseBtn() : stage().enablePauseBtn();
    takesItems ? stage().enableItemBtn() : stage().disableItemBtn();
    waitsFor(BlockController::Other) ? battleLink().startPop() : battleLink().pausePop();
    // Team ids begin at 1, so count() itself is the last one.
    for (int id = 1; id <= teams().count(); ++id) {
        TeamInfo& side = *teams().getTeamInfo(id);
        mayCast(side) ? side.enableSpell() : side.disableSpell();
    }
    for (const BlockBase* unit : teams().getPlayerTeamUnits()) {
        if (!unit->statusPanel) continue;
        isCovered(*unit) ? unit->statusPanel->thumShadowDisable() : unit->statusPanel->thumShadowEnable();
    }
}

/// The AI is at work while it still chooses whom to take up.
bool Board::mayCast(const TeamInfo& side) const {
    const bool isChoosing = play_ == Play::Pick || (play_ == Play::Action && mover_ == BlockController::AI);
    return isChoosing && !actingUnit_ && side.isOurTurn() && logic && logic->hasSpells();
}

/// The portrait of whoever of the player's side has no part in the move.
bool Board::isCovered(const BlockBase& unit) const {
    // The order of the tests matters: first whose turn it is, then a unit in hand, which alone
    // stays uncovered, and last the list of those who could act.
    if (!teams().isPlayerTurnNow()) return stage().isTesselLeague() && play_ != Play::Closed;
    if (actingUnit_) return &unit != actingUnit_;
    const bool isMoving = play_ == Play::Pick || play_ == Play::Action;
    return isMoving && !contains(actors(*unit.team, mover_), &unit);
}

}  // namespace RV
