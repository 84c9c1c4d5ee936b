/*
 * Lets only the hit of a landing boss kill the plate, and adds an effect to its usual death.
 */
#include "Classes/InGame/Block/Gimic/BlockIronPlate.h"

#include "Classes/InGame/Effect/EffectCS.h"

namespace RV {

void BlockIronPlate::onHit(BlockBase* attacker, BoardCell*, int, int kind) {
    if (attacker && attacker->isBoss() && kind == kBossLanding) die(attacker);
}

void BlockIronPlate::showDeath() {
    EffectCS::once("common_fx_02", "dead_minion", node)->setZ(4);
    BlockGimic::showDeath();
}

}  // namespace RV
