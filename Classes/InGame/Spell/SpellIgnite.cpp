/*
 * Damages the unit on the cell and then puts a seal on it for the burn.
 */
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Spell/Spells.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr Seal kBurn{.icon = 1};

}  // namespace

Act SpellIgnite::act(BoardCell* cell) {
    if (cell->block) {
        hit(cell, atk());
        // Asked again because the hit may have removed the unit; the sound and the fire come
        // either way.
        if (cell->block) cell->block->addSealEffect(kBurn, param(), 1);
        playFx("SE/gimmick_fire.mp3");
        EffectCS::once("gimmick_fire", "fire_hero_fx_01", board().layer(Layer::Fx), cell->position - kHalfCell);
    }
    co_await wait(1);
}

}  // namespace RV
