#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Leads to the portal of the other colour.
class BlockPortal : public BlockGimic {
 public:
    /// A chain ends here.
    Cells getChainables() override { return {}; }
};

}  // namespace RV
