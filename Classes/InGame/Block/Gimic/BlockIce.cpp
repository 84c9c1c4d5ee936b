/*
 * Keeps the ice's pictures in step with its layers and takes along what it hides. When the ice
 * moves, clearBoardCell lifts the hidden unit out of the old cell and setBoardCell puts it into
 * the new one. When the last layer goes, breakOff enters what was covered in the board's lists
 * before the ice dies.
 */
#include "Classes/InGame/Block/Gimic/BlockIce.h"

#include <utility>

#include "Classes/InGame/Board/Board.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Text.h"

namespace RV {

void BlockIce::idle() {
    showLayers();
    BlockGimic::idle();
}

void BlockIce::showLayers() {
    if (remainLife < 1) return;  // not known yet
    motions["idle"] = format("ice_%d_idle", remainLife);
    motions["dead"] = format("ice_%d_crash", remainLife);
}

void BlockIce::onHit(BlockBase* attacker, BoardCell* cell, int, int) {
    const bool isStranger = attacker && !attacker->isPlayer();
    if (isStranger || (remainLife != 1 && remainLife != 2)) return;
    playFx("SE/gimmick_ice02_broken.mp3");
    decreaseRemainLife();
    if (remainLife > 0) {
        // Comes before showLayers, so that the crash is that of the layer just lost: from 2 to 1,
        // ice_2_crash.
        playAni("dead", [this] { startIdleCycle(); });
        showLayers();
        return;
    }
    breakOff(cell ? cell : getCellOrPrevCell());
    die(attacker);
}

void BlockIce::setBoardCell(BoardCell* cell) {
    BlockGimic::setBoardCell(cell);
    if (!cell || !carried_) return;
    carried_->setPosition(cell);
    cell->hidden = std::exchange(carried_, {});
}

void BlockIce::clearBoardCell() {
    if (anchor && isLive()) carried_ = std::exchange(anchor->hidden, nullptr);
    BlockGimic::clearBoardCell();
}

void BlockIce::breakOff(BoardCell* cell) {
    if (!cell) return;
    if (cell->hidden) cell->board->hiddenBlockList.push_back(cell);
    if (cell->block && cell->block != this) cell->board->randomRespawnList.push_back(cell->block);
}

}  // namespace RV
