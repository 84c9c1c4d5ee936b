#pragma once

#include <memory>
#include <vector>

#include "Classes/InGame/Block/BlockBase.h"

namespace RV {

/// Owns every unit of a battle, wherever it stands: heroes go from room to room, and boards come and go.
class UnitStore {
 public:
    BlockBase* keep(std::unique_ptr<BlockBase> unit);
    /// The unit has left the game. It is deleted when the running cycle closes, so that whoever still speaks of it
    /// until then may.
    void bury(BlockBase* unit);
    void clearReleaseBlocks();
    void clear();

 private:
    using Owned = std::vector<std::unique_ptr<BlockBase>>;

    Owned units_, buried_;
    int lastSerial_ = 0;
};

}  // namespace RV
