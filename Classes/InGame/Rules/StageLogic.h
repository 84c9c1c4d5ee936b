#pragma once

#include "Classes/InGame/Rules/RoomLogic.h"

namespace RV {

/// A stage of the adventure.
class StageLogic : public RoomLogic {
 public:
    using RoomLogic::RoomLogic;

    void teamAttackReady() override;
    bool takesItems() const override { return true; }

 private:
    void startAI(BlockBase* unit) override;
    void onDefeat() override;
    void onVictory() override;
};

/// A raid is driven from outside.
using RaidLogic = GameLogic;

}  // namespace RV
