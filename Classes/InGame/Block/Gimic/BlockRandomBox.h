#pragma once

#include "Classes/InGame/Block/Gimic/BlockBomb.h"

namespace RV {

/// Any hit starts it; when the board has settled, it turns into something else.
class BlockRandomBox : public BlockBomb {
 public:
    float explodeBomb() override;

 private:
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    static Act open(Weak<BlockRandomBox> box);
};

}  // namespace RV
