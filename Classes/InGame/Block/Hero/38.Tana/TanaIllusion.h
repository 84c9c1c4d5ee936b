#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Looks like Tana. The first blow of an enemy ends it.
class GimicTanaIllusion : public BlockGimic {
 public:
    static constexpr int kId = 63;

    void init() override;
    void updateAttackTimes() override {}
    /// Enemies can't tell it from her.
    void poseAs(const BlockBase& tana);
    void leave();

 private:
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
};

}  // namespace RV
