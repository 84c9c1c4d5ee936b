#pragma once

#include "Classes/InGame/Block/Gimic/PlantedBomb.h"

namespace RV {

/// What the queen leaves behind with every move. It strikes along its row and column.
class HeroTrumpQueenCard : public PlantedBomb {
 public:
    static constexpr int kId = 1010;

    float explodeBomb() override;

 private:
    Act blow();
};

/// Avenges her with one arrow at the weakest enemy hero, while her side fights on.
class GimicTrumpQueenPassiveArcher : public PlantedBomb {
 public:
    static constexpr int kId = 1011;

    float explodeBomb() override;

 private:
    Act shoot(Weak<BlockBase> prey);
    void leave();
};

/// The pose before a card soldier's blow.
void aimAt(BlockBase& soldier, const BoardCell* target);
void strikeAt(BlockBase& soldier, const BoardCell* target);

}  // namespace RV
