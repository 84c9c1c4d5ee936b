#include "Classes/InGame/Block/Gimic/PlantedBomb.h"

#include "Classes/InGame/Stage/Stage.h"

namespace RV {

void PlantedBomb::explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    if (isLive() && !checkAddOnExplode(attacker, cell, damage, kind)) activateBomb();
}

void PlantedBomb::activateBomb() {
    if (isArmed_) return;
    isArmed_ = true;
    idle();
    currentBoard()->pushExplodeTarget(this);
}

}  // namespace RV
