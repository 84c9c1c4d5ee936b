#include "Classes/InGame/Block/Gimic/BlockIronPlate.h"

namespace RV {

void BlockIronPlate::explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    if (!isLive() || checkAddOnExplode(attacker, cell, damage, kind)) return;
    const bool isCrushed = attacker && attacker->isBoss() && kind == kBossLanding;
    const bool isRemoved = !attacker && !cell && damage == 0 && kind == kPlainHit;
    if (!isCrushed && !isRemoved) return;
    showDeath();
    finish(attacker);
}

}  // namespace RV
