#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Gives way to a boss that lands on it, and to nobody else.
class BlockIronPlate : public BlockGimic {
 public:
    void explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
};

}  // namespace RV
