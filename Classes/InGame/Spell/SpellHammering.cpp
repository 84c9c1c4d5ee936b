/*
 * Lets a hammer fall on the chosen cell once or twice, as a draw decides; each blow plays out
 * before the next begins.
 */
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Spell/Prop.h"
#include "Classes/InGame/Spell/Spells.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

Act SpellHammering::act(BoardCell* cell) {
    const float drawn = static_cast<float>(random(0, 100)) / 100.0f;
    // With a parameter of 0.25, a draw of 0.2 gives two blows and one of 0.4 gives one.
    const int blows = param() >= drawn ? 2 : 1;
    for (int i = 0; i < blows; ++i) {
        co_await strike(cell);
        co_await wait(0.3f);
    }
    co_await wait(1);
}

Act SpellHammering::strike(BoardCell* cell) {
    Node* layer = board().layer(Layer::Fx);
    const Prop hammer = bring("common_fx_spell_hammer/fx_hammer_attack_1", layer, cell->position);
    co_await play(hammer, "BEGIN_AND_HIT");
    // Not awaited: the hit lands while the hammer is still disappearing.
    board().run(leave(hammer, "DISAPPEAR"));
    // Asked at each blow, because the first may have felled the hero; the second then hits nobody.
    if (!cell->hasHero()) co_return;
    playFx("SE/spell_hammer.mp3");
    showAttackedTargets({cell});
    hit(cell, atk());
    EffectCS::once("cha_025_fx_01", "pitbull_attack_fx", layer, cell->position);
}

}  // namespace RV
