#pragma once

#include "Classes/InGame/Rules/VersusLogic.h"

namespace RV {

/// A plain battle without spells, which goes on until a side has nobody left.
class BattleLogic : public VersusLogic {
 public:
    using VersusLogic::VersusLogic;

    /// Without the passives that work as other battles begin.
    void gameBegin() override { present(); }
    void teamAttackReady() override;
    void roundDone() override;
    int spawnSubHero() override;
    bool hasSpells() const override { return false; }

 protected:
    Winner decide() const override;

 private:
    Act open() override;
    void playHeroForAI(Units heroes) override { playForAI(heroes.front(), 0, 0); }
    void conclude(Outcome outcome) override;
};

/// The same, won by five defeated heroes.
class BattlePointLogic : public BattleLogic {
 public:
    using BattleLogic::BattleLogic;

 private:
    Winner decide() const override;
};

}  // namespace RV
