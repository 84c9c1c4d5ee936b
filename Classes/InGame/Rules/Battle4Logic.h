#pragma once

#include "Classes/InGame/Rules/VersusLogic.h"

namespace RV {

/// A league battle, or a friendly match, against another player. Each device plays both sides on a board of its own:
/// what the other player does arrives over the link. The AI stands in for an opponent whom the server has made up.
class Battle4Logic : public VersusLogic {
 public:
    using VersusLogic::VersusLogic;

    void gameBegin() override;
    void teamBegin() override;
    void teamAttackDone() override;

 protected:
    Winner decide() const override;
    void report(Outcome outcome, int kills) override;

 private:
    void begin() override;
    bool mayAct(const TeamInfo& side) override;
    void playHeroForAI(Units heroes) override;
    void onNobodyLeft(const TeamInfo& side) override;
};

}  // namespace RV
