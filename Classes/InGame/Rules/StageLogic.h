#pragma once

#include "Classes/InGame/Rules/RoomLogic.h"

namespace RV {

/// A stage of the adventure.
class StageLogic : public RoomLogic {
 public:
    using RoomLogic::RoomLogic;

    void teamBegin() override;
    void teamAttackReady() override;
    void teamAttack() override;
    void teamAttackDone() override;

 private:
    void startAI(BlockBase* unit) override;
    void onDefeat() override;
    void onVictory() override;
};

/// A raid is driven from outside.
using RaidLogic = GameLogic;

}  // namespace RV
