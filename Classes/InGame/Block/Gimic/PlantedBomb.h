#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// A bomb that a hero leaves behind. A hit only arms it; it goes off once the board has settled.
/// A kind of it writes `explodeBomb`, which starts what happens on the board and answers how long that takes. The bomb
/// ends in it, by `finish`.
class PlantedBomb : public BlockGimic {
 public:
    Weak<BlockBase> owner;  // may have left the battle by then
    int power = 0;

    void explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void activateBomb() override;

 private:
    bool isArmed_ = false;
};

}  // namespace RV
