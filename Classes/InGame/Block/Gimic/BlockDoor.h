#pragma once

#include <set>

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Heroes leave the room through it, once it has a key of each colour.
class BlockDoor : public BlockGimic {
 public:
    /// A chain ends here.
    Cells getChainables() override { return {}; }
    float doPassivOnTeamReady() override;
    void unlockDoor(int keyId);

 private:
    bool isLocked() const { return typeId == kLockedDoor; }
    void open();
    void showKeyCount();

    std::set<int> keys_;
};

/// Once out of the board, it flies to every locked door.
class BlockKey : public BlockGimic {
 public:
    void drop(BlockBase* unit, BoardCell* cell) override;
};

}  // namespace RV
