#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Hurts every unit of the player's side when its time is up. It is defused by letting it fall out of the board.
class BlockTimePoison : public BlockGimic {
 public:
    void idle() override;

 private:
    Act act() override;
    Act poison(Weak<BlockBase> unit);
};

}  // namespace RV
