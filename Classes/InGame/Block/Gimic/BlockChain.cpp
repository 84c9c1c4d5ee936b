/*
 * Kills the chain for a hero or a bomb; a hit without an attacker does nothing.
 */
#include "Classes/InGame/Block/Gimic/BlockChain.h"

#include "Classes/Util/Sound.h"

namespace RV {

void BlockChain::onHit(BlockBase* attacker, BoardCell*, int, int) {
    if (!attacker || !(attacker->isHero() || attacker->isGimic(kBomb))) return;
    playFx("SE/gimmick_chain_broken.mp3", 1);
    die(attacker);
}

}  // namespace RV
