#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Lit by a hit of the player's side or by another bomb, it goes off once the board has settled.
class BlockBomb : public BlockGimic {
 public:
    void activateBomb() override;
    float explodeBomb() override;

 private:
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;

    bool isLit_ = false;
};

}  // namespace RV
