#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Lit by a hit of the player's side or by another bomb, it goes off once the board has settled.
class BlockBomb : public BlockGimic {
 public:
    void explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void activateBomb() override;
    float explodeBomb() override;

 private:
    bool isLit_ = false;
};

}  // namespace RV
