#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Soldiers, who show in how many turns they act. The blue and the red ones are rows of the same classes.
class BlockMinion : public BlockGimic {
 public:
    void init() override { showRemainTurn(); }
    void idle() override;
};

/// Strikes whatever stands around it.
class BlockMinionWarrior : public BlockMinion {
    Act act() override;
};

/// Strikes along its row.
class BlockMinionWizard : public BlockMinion {
    Act act() override;
};

/// Throws a bomb at the nearest enemy.
class BlockMinionBomb : public BlockMinion {
    Act act() override;
};

/// Shoots the nearest enemies, one with each arrow. A single one gets them all.
class BlockMinionArcher : public BlockMinion {
 public:
    explicit BlockMinionArcher(int arrows) : arrows_(arrows) {}

 private:
    Act act() override;
    Act shoot(Weak<BlockBase> target);
    std::vector<Weak<BlockBase>> chooseTargets() const;

    const int arrows_;
};

/// Twice in its life it calls two warriors, in the place of blocks.
class BlockMinionSummoner : public BlockMinion {
 public:
    explicit BlockMinionSummoner(int warriorId) : warriorId_(warriorId) {}

 private:
    Act act() override;
    void throwSkull(const BoardCell& target) const;

    const int warriorId_;
    int wavesLeft_ = 2;
};

/// Heals its side.
class BlockMinionHealer : public BlockMinion {
    Act act() override;
};

/// Steps aside, the way it faces until something stops it, then strikes across its corners.
class BlockMinionAssassin : public BlockMinion {
    Act act() override;
    BoardCell* findStep();
    void stepTo(BoardCell* next);
};

}  // namespace RV
