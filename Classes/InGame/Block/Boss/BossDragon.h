#pragma once

#include "Classes/InGame/Block/Boss/BlockBoss.h"

namespace RV {

/// Breathes fire around itself, flies at its enemies, and calls down meteors in rage.
class BossDragon : public BlockBoss {
 public:
    BossDragon();

 private:
    Act skill1() override;
    Act skill2() override;
    Act skillRage() override;

    void burn(BoardCell* cell);
    void dropMeteor(BoardCell* cell);
};

}  // namespace RV
