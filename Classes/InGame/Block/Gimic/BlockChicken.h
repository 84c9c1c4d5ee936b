#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Loses its feathers to the first hit. The next one kills it, unless it is a shock: that leaves another form to hit.
class BlockChicken : public BlockGimic {
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
};

}  // namespace RV
