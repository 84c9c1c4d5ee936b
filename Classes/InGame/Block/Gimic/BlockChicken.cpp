/*
 * Changes form by adding one to typeId: 4 becomes 5 by a hit from a non-ally, and 5 becomes 6 only
 * by a shock.
 */
#include "Classes/InGame/Block/Gimic/BlockChicken.h"

namespace RV {

void BlockChicken::onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    constexpr int kFeathered = 4, kPlucked = 5;
    const bool isShocked = typeId == kPlucked && kind == kShockHit;
    const bool changes = !isAlly(attacker) && (typeId == kFeathered || isShocked);
    if (!changes) return BlockGimic::onHit(attacker, cell, damage, kind);
    playSoundFx(isShocked ? "shock" : "dead");
    playAni("change", [this] { startIdleCycle(); });
    become(typeId + 1);
}

}  // namespace RV
