#pragma once

#include "Classes/InGame/Rules/Battle4Logic.h"

namespace RV {

/// A league battle played again from what was recorded of it: neither the player nor the AI does anything.
class BattleReplayLogic : public Battle4Logic {
 public:
    using Battle4Logic::Battle4Logic;

    void teamAttackReady() override;
    void teamAttack() override;
    /// Nobody has to be told.
    void teamAttackDone() override { VersusLogic::teamAttackDone(); }

 private:
    void report(Outcome outcome, int kills) override;
};

}  // namespace RV
