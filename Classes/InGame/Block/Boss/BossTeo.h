#pragma once

#include "Classes/InGame/Block/Boss/BlockBoss.h"

namespace RV {

/// Leaps at its enemies and lets spears rain, drops caged blocks around itself, and raises small copies in rage.
class BossTeo : public BlockBoss {
 public:
    BossTeo();

 private:
    Act skill1() override;
    Act skill2() override;
    Act skillRage() override;

    Act rainSpears();
    Cells spearTargets() const;
    Dir aimCopy(BoardCell* place) const;
};

}  // namespace RV
