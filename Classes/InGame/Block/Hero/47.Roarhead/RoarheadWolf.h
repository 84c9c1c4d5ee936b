#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Roarhead's wolf. It never acts by itself.
class GimicRoarheadWolf : public BlockGimic {
 public:
    static constexpr int kId = 64;

    void init() override { falls = respawns = true; }
    void updateAttackTimes() override {}

    void join(const BlockBase& hero);
    void jumpTo(BoardCell* cell);
    /// Twice when the prey stands next to it; else the weakest enemy there, once.
    Act bite(Weak<BlockBase> prey);

 private:
    BoardCell* findPrey() const;
    bool isBeside(const BlockBase* unit) const;
    void snap(BoardCell* cell);
    Act lunge(Vec2 way);
};

}  // namespace RV
