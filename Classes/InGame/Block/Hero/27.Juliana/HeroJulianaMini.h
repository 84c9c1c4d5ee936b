#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// A small helper of Juliana's. Nothing harms it, and it waits for her skill.
class HeroJulianaMini : public BlockGimic {
 public:
    void init() override { falls = respawns = true; }
    void updateAttackTimes() override {}
    void leave();
};

}  // namespace RV
