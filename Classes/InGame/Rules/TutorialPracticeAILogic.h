#pragma once

#include "Classes/InGame/Rules/RoomLogic.h"

namespace RV {

/// A stage to practise on, within a tutorial.
class TutorialPracticeAILogic : public RoomLogic {
 public:
    using RoomLogic::RoomLogic;

    bool takesItems() const override { return true; }

 private:
    void startAI(BlockBase* unit) override { playForTutorial(unit); }
    void onDefeat() override;
    /// A new player has no account to buy turns with.
    void onOutOfTurns() override { onDefeat(); }
    void onVictory() override;
};

}  // namespace RV
