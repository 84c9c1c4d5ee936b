#pragma once

#include "Classes/InGame/Rules/RoomLogic.h"

namespace RV {

/// A stage that a script leads through: it says when each side may act, and nobody can lose.
class TutorialLogic : public RoomLogic {
 public:
    using RoomLogic::RoomLogic;

    void gameBegin() override { GameLogic::gameBegin(); }
    void teamBegin() override {}

 private:
    void startAI(BlockBase* unit) override;
    bool isLost() const override { return false; }
    void onDefeat() override {}
    void onOutOfTurns() override;
    void onVictory() override;
};

}  // namespace RV
