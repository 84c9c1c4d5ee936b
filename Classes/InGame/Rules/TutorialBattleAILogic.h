#pragma once

#include "Classes/InGame/Rules/VersusLogic.h"

namespace RV {

/// A new player's first battle against another side, led by a script.
class TutorialBattleAILogic : public VersusLogic {
 public:
    using VersusLogic::VersusLogic;

    /// Without the passives that work as other battles begin.
    void gameBegin() override { present(); }
    void teamBegin() override;
    int spawnSubHero() override;

 private:
    void begin() override;
    bool mayAct(const TeamInfo& side) override;
    void playHeroForAI(Units heroes) override { playForTutorial(heroes.front()); }
};

}  // namespace RV
