#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Item/Item.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/kxMath.h"

namespace RV {

void ItemMakeBlock::use() {
    Board& board = *currentBoard();
    Cells cells = cellsWhere(board, [this](const BoardCell* cell) {
        return cell->block && cell->block->category == BlockCategory::Color && suits(cell);
    });
    for (int i = 0; i < count_ && !cells.empty(); ++i) {
        BoardCell* cell = random_slice(cells);
        clearCell(cell);
        BlockBase* unit = BlockBase::create(cell, category_, typeId_);
        unit->idle();
        welcome(*unit);
        board.present(unit);
    }
}

/// He alone stands out from the dimmed board. The next touch is for him, and the item button waits for the end of his
/// action.
void ItemMakeHero::welcome(BlockBase& hero) {
    TeamInfo& side = *teams().getPlayerTeamInfo();
    side.hideSelectBox();
    teams().addBlock(side.teamId, &hero);
    hero.controller = BlockController::User;
    hero.attackTimes = 1;
    hero.onTop = true;
    side.enableHighlightUnit();
    for (BlockBase* unit : side.units) unit->addToLayer();
    hero.showSelectBox();
    stage().itemHero = &hero;
    currentBoard()->waitFor(Board::Play::Pick, BlockController::User);
}

}  // namespace RV
