#pragma once

#include "Classes/InGame/Block/Gimic/BlockBomb.h"

namespace RV {

/// Any hit starts it; when the board has settled, it turns into something else.
class BlockRandomBox : public BlockBomb {
 public:
    void explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    float explodeBomb() override;

 private:
    static Act open(Weak<BlockRandomBox> box);
};

}  // namespace RV
