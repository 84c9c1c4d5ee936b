#pragma once

#include "Classes/InGame/Block/Gimic/ArmedGimic.h"

namespace RV {

/// Lit by a hit of the player's side or by another bomb, it hits everyone around it.
class BlockBomb : public ArmedGimic {
 public:
    float explodeBomb() override;

 private:
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
};

}  // namespace RV
