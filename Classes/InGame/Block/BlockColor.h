#pragma once

#include "Classes/InGame/Block/BlockBase.h"

namespace RV {

enum BlockColorId : int {
    kRedBlock = 1,
    kBlueBlock = 2,
    kGreenBlock = 3,
    kYellowBlock = 4,
    kRainbowBlock = 5,
    kSuperBlock = 10
};

/// A colour block, which chains are drawn through. A cube of one or two layers keeps it from that.
class BlockColor : public BlockBase {
 public:
    void init() override;
    void idle() override;
    void pick() override;
    void unpick() override;
    Cells getChainables() override;
    float doPassivOnTeamReady() override;
    bool isColorBlock() const override { return cubeLevel_ == 0; }

    int cubeLevel() const { return cubeLevel_; }
    void setCubeLevel(int level);
    /// A cube that breaks by itself after some turns.
    void setKeepCubeCount(int turns, int level);

 private:
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void showDeath() override;
    bool takesNext(const BlockBase& next) const;
    void showCube();
    void breakCubeTo(int level);

    int cubeLevel_ = 0;
    int keptCubeTurns_ = 0;  // 0 for a cube without end
    Weak<Node> cube_;
};

}  // namespace RV
