#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Gives way to a boss that lands on it, and to nobody else.
class BlockIronPlate : public BlockGimic {
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void showDeath() override;
};

}  // namespace RV
