#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Shells any cell of the board, and what lies around it.
class BlockTowerArtillery : public BlockGimic {
    Act act() override;
};

/// Turns to its next corner each time, and shoots through everything on the way.
class BlockTowerCrossbow : public BlockGimic {
 public:
    void init() override { aim(0); }
    /// The codes stand in stage files: 4 upper left, 5 upper right, 8 lower right, 7 lower left.
    void setTowerDirection(int code);

 private:
    Act act() override;
    void aim(size_t corner);

    size_t corner_ = 0;
};

/// Strikes the weakest of the player's units beside it.
class BlockTowerInferno : public BlockGimic {
    Act act() override;
    void showBeam(const BoardCell& target) const;
};

}  // namespace RV
