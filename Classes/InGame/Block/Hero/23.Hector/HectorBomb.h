#pragma once

#include "Classes/InGame/Block/Gimic/PlantedBomb.h"

namespace RV {

struct TeamInfo;

/// What Hector leaves behind. It reaches every enemy hero, wherever they stand.
class HectorBomb : public PlantedBomb {
 public:
    static constexpr int kId = 1002;
    /// A side without heroes has nobody left to avenge him for.
    static bool isWanted(const TeamInfo& side);

    void arm(int strength);
    float explodeBomb() override;

 private:
    Act blow();
};

}  // namespace RV
