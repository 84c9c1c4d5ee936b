/*
 * Lets any hit arm the box, then opens it and puts what the room hands out in its place.
 */
#include "Classes/InGame/Block/Gimic/BlockRandomBox.h"

#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Stage/Room.h"
#include "Classes/Util/Sound.h"

namespace RV {

void BlockRandomBox::onHit(BlockBase*, BoardCell*, int, int) {
    activateBomb();
}

float BlockRandomBox::explodeBomb() {
    node->run(after(0.3f, [] { playFx("SE/randombox_open.mp3"); }));
    currentBoard()->hold(open(this));
    return 1;
}

Act BlockRandomBox::open(Weak<BlockRandomBox> box) {
    co_await box->playToEnd("open");
    if (!box || !box->isLive()) co_return;
    playFx("SE/randombox_visible.mp3");
    BoardCell* cell = box->getCellOrPrevCell();
    Board& board = *cell->board;
    // The box leaves first, since content is asked for only if the cell is empty. If another block
    // stands there, the box vanishes without any.
    box->clearBoardCell();
    if (BlockBase* content = cell->isEmptyBlock() ? board.room->getFromRandomBox(cell) : nullptr) {
        content->idle();
        board.present(content);
    }
    box->vanish();
}

}  // namespace RV
