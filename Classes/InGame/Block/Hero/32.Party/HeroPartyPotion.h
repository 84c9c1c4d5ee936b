#pragma once

#include "Classes/InGame/Block/Gimic/BlockPickup.h"

namespace RV {

/// What is in a potion of Party's.
struct PartyMix {
    enum Kind { SkillPoints = 0, Heal = 1, Shield = 2 } kind;
    float healRate, skillPoints;

    void giveTo(BlockBase& hero) const;
    /// Spills it, to nobody's use.
    void burstAt(const BoardCell& cell) const;
};

/// Waits some turns of its side for one of its heroes, who has to hit it.
class HeroPartyPotion : public BlockPickup {
 public:
    static constexpr int kId = 1004;

    HeroPartyPotion() : BlockPickup("cha_032_potion_eat") {}
    void fill(const PartyMix& mix, int turns);
    float doPassivOnTeamReady() override;
    void updateAttackTimes() override {}

 private:
    bool mayTake(const BlockBase& attacker) const override;
    void showDeath() override;
    Act give(Weak<BlockBase> hero) override;

    PartyMix mix_{};
    int turnsLeft_ = 0;
};

}  // namespace RV
