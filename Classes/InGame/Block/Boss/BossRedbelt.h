#pragma once

#include "Classes/InGame/Block/Boss/BlockBoss.h"

namespace RV {

/// Punches the weakest hero beside it off the board, leaps and whirls across the rows, and lets punches rain in rage.
class BossRedbelt : public BlockBoss {
 public:
    BossRedbelt();

 private:
    Act skill1() override;
    Act skill2() override;
    Act skillRage() override;

    Act whirl();
    Cells whirlwindBand() const;
};

}  // namespace RV
