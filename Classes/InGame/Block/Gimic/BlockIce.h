#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Covers a cell, or stands on it, with one or two layers, of which its remaining life keeps count. Each hit of the
/// player's side takes one off.
class BlockIce : public BlockGimic {
 public:
    void idle() override;
    void setBoardCell(BoardCell* cell) override;
    void clearBoardCell() override;

 private:
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void showLayers();
    void breakOff(BoardCell* cell);

    Weak<BlockBase> carried_;  // what it hides, while it is on its way to another cell
};

}  // namespace RV
