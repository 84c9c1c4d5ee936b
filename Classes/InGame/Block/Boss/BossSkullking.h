#pragma once

#include "Classes/InGame/Block/Boss/BlockBoss.h"

namespace RV {

/// Sweeps its sword along one side, vanishes to strike from elsewhere, and raises small skeletons in rage.
class BossSkullking : public BlockBoss {
 public:
    BossSkullking();

 private:
    struct Side;
    static const std::array<Side, 4> kSides;

    Act skill1() override;
    Act skill2() override;
    Act skillRage() override;

    const Side* chooseSide() const;
    void swingSword(const Side& side);
    Act spin();
};

}  // namespace RV
