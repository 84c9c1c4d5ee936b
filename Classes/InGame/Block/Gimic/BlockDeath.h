#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// The death god: walks and strikes as a hero of the AI does. Nothing hurts it.
class BlockDeath : public BlockChar {
 public:
    void init() override;
    void doPassivOnMoveOnDone() override;
    void comboReady() override {}

 private:
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
};

}  // namespace RV
