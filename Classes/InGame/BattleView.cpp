#include "Classes/InGame/BattleView.h"

#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"

namespace RV {

void BattleView::showScript(int) {
    currentBoard()->logic->gameBegin();
}

BattleView& battleView() {
    static BattleView none;
    return BattleView::shown ? *BattleView::shown : none;
}

}  // namespace RV
