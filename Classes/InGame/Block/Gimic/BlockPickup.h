#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Only heroes of a side that takes items can break it. The one who does gets what is in it.
class BlockPickup : public BlockGimic {
 protected:
    /// `energy` is the picture of what flies to the hero.
    explicit BlockPickup(const char* energy) : energy_(energy) { isItem = true; }
    virtual bool mayTake(const BlockBase& hero) const { return hero.isAttackable(this); }
    virtual Act give(Weak<BlockBase> hero) = 0;
    void showDeath() override;

    const char* energy_;

 private:
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void onDying(BlockBase* killer) override { receiver_ = killer; }
    Act reward();
    Act flyToReceiver();

    Weak<BlockBase> receiver_;
};

class BlockPotion : public BlockPickup {
 public:
    BlockPotion() : BlockPickup("portion_enegy") {}

 private:
    Act give(Weak<BlockBase> hero) override;
};

class BlockShield : public BlockPickup {
 public:
    BlockShield() : BlockPickup("shield_enegy") {}

 private:
    Act give(Weak<BlockBase> hero) override;
};

/// Fills the gauge of skill points.
class BlockHolyGrail : public BlockPickup {
 public:
    BlockHolyGrail() : BlockPickup("holly_enegy1") {}

 private:
    Act give(Weak<BlockBase> hero) override;
};

}  // namespace RV
