/*
 * Where no scene shows a script, these defaults call the logic's next step themselves, so that the
 * battle doesn't stall.
 */
#include "Classes/InGame/BattleView.h"

#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Rules/GameLogic.h"

namespace RV {

void BattleView::showScript(int) {
    currentBoard()->logic->gameBegin();
}

void BattleView::showTuto1_3() {
    currentBoard()->logic->roundReady();
}

BattleView& battleView() {
    static BattleView none;
    return BattleView::shown ? *BattleView::shown : none;
}

}  // namespace RV
