/*
 * Lights the bomb when a fitting attacker hits it, and later hits the cells around it and removes
 * it.
 */
#include "Classes/InGame/Block/Gimic/BlockBomb.h"

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Sound.h"

namespace RV {

void BlockBomb::onHit(BlockBase* attacker, BoardCell*, int, int) {
    if (attacker && (attacker->isPlayer() || attacker->isGimic(kBomb))) activateBomb();
}

float BlockBomb::explodeBomb() {
    playFx("SE/action_hero_bomber_boom.mp3");
    // A bomb that has no cell still dies, but shows no wave and hits nobody.
    if (const BoardCell* here = getCell()) {
        EffectCS::once("common_fx_a_02", "atk_wave_fx", here->board->layer(Layer::Root), here->position);
        hitEach(*this, around(here, kReading), skAtk);
    }
    die();
    return 0.5f;
}

}  // namespace RV
