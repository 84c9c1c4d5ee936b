#pragma once

#include "Classes/InGame/Block/Gimic/ArmedGimic.h"

namespace RV {

/// Any hit starts it; when the board has settled, it turns into something else.
class BlockRandomBox : public ArmedGimic {
 public:
    float explodeBomb() override;

 private:
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    static Act open(Weak<BlockRandomBox> box);
};

}  // namespace RV
