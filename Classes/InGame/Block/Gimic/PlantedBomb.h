#pragma once

#include "Classes/InGame/Block/Gimic/ArmedGimic.h"

namespace RV {

/// A bomb that a hero leaves behind. A hit only arms it; it goes off once the board has settled.
/// A kind of it writes `explodeBomb`, which starts what happens on the board and answers how long that takes. The bomb
/// ends in it.
class PlantedBomb : public ArmedGimic {
 public:
    Weak<BlockBase> owner;  // may have left the battle by then
    int power = 0;

 private:
    void onHit(BlockBase*, BoardCell*, int, int) override { activateBomb(); }
};

/// Goes off after its motion "blast" and hits everyone next to it, whatever their side, as its owner would.
class BlastBomb : public PlantedBomb {
 public:
    /// Where the hero has just left.
    static void leave(BlockBase& owner, int id, int power);

    void init() override { falls = respawns = true; }
    float explodeBomb() override;

 private:
    Act blow();
};

}  // namespace RV
