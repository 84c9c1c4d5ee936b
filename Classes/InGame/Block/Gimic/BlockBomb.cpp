#include "Classes/InGame/Block/Gimic/BlockBomb.h"

#include "Classes/InGame/EffectCS.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Sound.h"

namespace RV {

void BlockBomb::explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    if (!isLive() || checkAddOnExplode(attacker, cell, damage, kind)) return;
    if (attacker && (attacker->isPlayer() || attacker->isGimic(kBomb))) activateBomb();
}

void BlockBomb::activateBomb() {
    if (isLit_) return;
    isLit_ = true;
    motions["idle"] = "bomb_damaged_fx";
    playFx("SE/gimmick_bomb_ing.mp3");
    idle();
    currentBoard()->pushExplodeTarget(this);
}

float BlockBomb::explodeBomb() {
    playFx("SE/action_hero_bomber_boom.mp3");
    if (const BoardCell* here = getCell()) {
        EffectCS::once("common_fx_a_02", "atk_wave_fx", here->board->layer(Layer::Root), here->position);
        for (const Dir dir : kReading) {
            BoardCell* cell = here->neighbour(dir);
            if (cell && cell->block) cell->block->explode(this, cell, skAtk, kPlainHit);
        }
    }
    finish(nullptr);
    return 0.5f;
}

}  // namespace RV
