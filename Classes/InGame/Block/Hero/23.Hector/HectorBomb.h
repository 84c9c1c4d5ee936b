#pragma once

#include "Classes/InGame/Block/Gimic/PlantedBomb.h"

namespace RV {

/// What Hector leaves behind. It reaches every enemy hero, wherever they stand.
class HectorBomb : public PlantedBomb {
 public:
    static constexpr int kId = 1002;

    void arm(int strength);
    float explodeBomb() override;

 private:
    Act blow();
};

}  // namespace RV
