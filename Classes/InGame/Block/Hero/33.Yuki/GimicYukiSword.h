#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Yuki's sword. Nothing harms it, and only she can draw her chain through it.
class GimicYukiSword : public BlockGimic {
 public:
    void pick() override;
    void unpick() override { idle(); }
    void updateAttackTimes() override {}

 private:
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
};

}  // namespace RV
