/*
 * Brings a schedule's units into play when the stage's turn count equals the schedule's turn, one
 * at each call. checkAndMakeGimic checks the turn, lets placeNext spawn and settle a single unit,
 * then resumes the round after a delay, through a script popup or straight through roundReady. The
 * queue holds pointers into the stage's JSON document, so that document has to outlive the
 * schedule unchanged.
 */
#include "Classes/InGame/Stage/StageGimic.h"

#include <algorithm>

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Json.h"

namespace RV {

namespace {

/// Free, or a colour block that a single hit removes.
bool isFree(const BoardCell* cell) {
    if (!cell || !cell->isNormalCell()) return false;
    return !cell->block || (cell->block->isColorBlock() && !cell->block->isStay());
}

/// The place itself, or else the first one around it, that has room for all of the unit.
BoardCell* findRoom(const Board& board, int x, int y, const BlockBase& unit) {
    Cells places{board.getCell(x, y)};
    for (const Dir dir : kPlacement) places.push_back(board.getCell(x + kSteps[dir].x, y + kSteps[dir].y));
    for (BoardCell* place : places) {
        // A place off the board becomes a list with one null, which isFree rejects. An empty list
        // would satisfy all_of and end the search with a null place.
        const Cells cells = place ? unit.footprint(place) : Cells{nullptr};
        if (std::all_of(cells.begin(), cells.end(), isFree)) return place;
    }
    return nullptr;
}

}  // namespace

StageGimic::StageGimic(const JSON::Value& json) : turn_(JSON::getInt(json, "turn")) {
    for (const JSON::Value& entry : JSON::elements(json, "gimics")) pending_.push_back(&entry);
}

bool StageGimic::checkAndMakeGimic() {
    if (done_ || turn_ != stage().turnCount) return false;
    // Read first, because placeNext takes this entry off the queue.
    const int popupId = pending_.empty() ? 0 : JSON::getInt(*pending_.front(), "popupId");
    // The call that finds the queue empty still returns true. With two entries that both find
    // room, calls one and two place them, the third sets done_, and the fourth returns false and
    // lets the round go on normally.
    done_ = !placeNext();
    Board* board = currentBoard();
    const auto goOn = [board, popupId] { popupId ? battleView().showScript(popupId) : board->logic->roundReady(); };
    board->run(after(1, goOn), "stage gimmick");
    return true;
}

/// False when nothing is left, or when there is no room for it.
bool StageGimic::placeNext() {
    if (pending_.empty()) return false;
    const JSON::Value& entry = *pending_.front();
    pending_.pop_front();

    BlockSpec spec{.type = static_cast<BlockCategory>(JSON::getInt(entry, "type")),
                   .id = JSON::getInt(entry, "typeid")};
    spec.team = JSON::getInt(entry, "team");
    // Team 0 means no side, and such a unit keeps the default controller.
    if (spec.team) spec.controlType = BlockController::AI;
    // Spawned before a place is sought, because the footprint to fit comes from the unit itself.
    BlockBase* unit = spawnUnit(nullptr, spec);
    if (!unit) return false;

    const Board& board = *currentBoard();
    BoardCell* cell = findRoom(board, JSON::getInt(entry, "x"), JSON::getInt(entry, "y"), *unit);
    if (!cell) {
        unit->release();
        return false;
    }
    // findRoom accepts cells that hold simple colour blocks, so these have to go before the unit
    // settles there.
    for (const BoardCell* covered : unit->footprint(cell)) {
        if (covered->block) covered->block->die();
    }
    unit->settleOn(cell);
    unit->addToLayer();
    unit->idle();
    if (Node* smoke = EffectCS::once("common_fx_01", "dead_minion", board.layer(Layer::Fx), cell->position)) {
        smoke->setZ(4);
    }
    return true;
}

}  // namespace RV
