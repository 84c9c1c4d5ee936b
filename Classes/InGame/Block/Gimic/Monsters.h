#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Bites the weakest enemy beside it.
class BlockWolf : public BlockGimic {
 public:
    /// Without anyone to bite its turn is over at once, and nothing on the board moves.
    void takeTurn() override;

 private:
    Act act() override;
};

/// A golem: bites like a wolf, and rewards the side that kills it.
class BlockNeutralMonster : public BlockGimic {
    Act act() override;
    void onDying(BlockBase* killer) override;
};

/// Summoned by a hero's skill, which also orders its bites and ends the action. Any hit kills it.
class BlockDog : public BlockGimic {
 public:
    /// Who is credited with what it does.
    Weak<BlockBase> owner;

    void takeTurn() override;
};

}  // namespace RV
