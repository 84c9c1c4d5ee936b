#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Food for whoever comes by: any hit takes it, and so does falling out of the board.
class BlockApple : public BlockGimic {
 public:
    BlockApple() { countsForMultiShot = true; }
    void explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void drop(BlockBase* unit, BoardCell* cell) override { explode(unit, cell, 0, kPlainHit); }
};

}  // namespace RV
