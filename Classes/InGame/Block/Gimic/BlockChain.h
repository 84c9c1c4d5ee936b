#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Rides on another unit and holds it in place until a hero or a bomb breaks it.
class BlockChain : public BlockGimic {
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
};

}  // namespace RV
