#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Burns once: the first hero that would fall on it.
class BlockFire : public BlockGimic {
 public:
    bool doGimicTrigger() override;

 private:
    Act burn(Weak<BlockBase> hero);
};

}  // namespace RV
