/*
 * A live apple is finished by any hit, whatever its damage, unless checkAddOnExplode deals with
 * the hit first.
 */
#include "Classes/InGame/Block/Gimic/BlockApple.h"

#include "Classes/Util/Sound.h"

namespace RV {

void BlockApple::explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    if (!isLive() || checkAddOnExplode(attacker, cell, damage, kind)) return;
    playFx("SE/gimmick_apple_dead.mp3");
    finish(attacker);
}

}  // namespace RV
