/*
 * Picks the enemy hero with the least HP and strikes that hero's cell `count()` times, with a bolt
 * for each strike that fades by itself.
 */
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Spell/Spells.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

Act fade(Weak<Node> bolt) {
    // Together with the fade this takes 0.4 seconds, less than the 0.6 between strikes, so a bolt
    // is gone before the next.
    co_await wait(0.3f);
    co_await fadeOut(bolt, 0.1f);
    if (bolt) bolt->remove();
}

}  // namespace

/// All strikes go where the hero stood at the first.
Act SpellLightning::act(BoardCell*) {
    const Units heroes = enemyHeroesByHp(false);
    if (heroes.empty()) co_return showNotice("NO_TARGET_NOW");
    BoardCell* cell = heroes.front()->getCell();
    Node* layer = board().layer(Layer::Fx);
    // Three strikes take 3 times 0.6 and then 0.4, 2.2 seconds in all. If the cell empties
    // meanwhile, the bolts go on but `hit` does nothing.
    for (int i = 0; i < count(); ++i) {
        Node* bolt = EffectCS::create("common_fx_a_01", "lighting", layer, cell->position);
        bolt->rotation = 270;
        bolt->run(fade(bolt));
        showAttackedTargets({cell});
        hit(cell, atk());
        EffectCS::once("gimmick_tower_electric", "tower_electric_attack_cha_fx", layer, cell->position);
        co_await wait(0.6f);
    }
    co_await wait(0.4f);
}

}  // namespace RV
