#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Yuki's sword. Nothing harms it, and only she can draw her chain through it.
class GimicYukiSword : public BlockGimic {
 public:
    void pick() override;
    void unpick() override { idle(); }
    void explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void updateAttackTimes() override {}
    void leave() { finish(nullptr); }
};

}  // namespace RV
