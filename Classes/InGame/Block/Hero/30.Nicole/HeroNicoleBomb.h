#pragma once

#include "Classes/InGame/Block/Gimic/PlantedBomb.h"

namespace RV {

/// A speaker. Its blast takes skill points from the enemy heroes around it, for Nicole.
class HeroNicoleBomb : public PlantedBomb {
 public:
    static constexpr int kId = 1003;

    void turnOn(BlockBase* singer);
    float explodeBomb() override;

 private:
    Act appear();
    Act blow();
    void drain();
    void showAtCorner(const char* effect) const;
};

}  // namespace RV
