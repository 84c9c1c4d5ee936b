#pragma once

#include "Classes/InGame/Rules/VersusLogic.h"

namespace RV {

/// Training: the AI plays the other side, or both.
class BattleAILogic : public VersusLogic {
 public:
    using VersusLogic::VersusLogic;

    void teamBegin() override;

 private:
    void report(Outcome outcome, int kills) override;
};

}  // namespace RV
