/*
 * Throws bombs at the enemy heroes with the most HP. The flight is only shown; the blast comes
 * after `kLobSeconds` and also reaches the cells around the target.
 */
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Block/Skill.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Spell/Spells.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Sound.h"

namespace RV {

SpellBomb::SpellBomb() : SpellWithMachine({"common_fx_spell_cannon/spell_cannon_attack", "Sprite_1", "cannon", 1}) {}

Units SpellBomb::drawTargets() const {
    Units heroes = enemyHeroesByHp(true);
    // The heroes come strongest first, so the cut drops the weakest: with a count of 2 and 4
    // heroes, the first 2 stay.
    if (static_cast<int>(heroes.size()) > count()) heroes.resize(count());
    return heroes;
}

Act SpellBomb::shoot(Weak<Node> cannon, Weak<BlockBase> target) {
    if (cannon && target && target->node) {
        Node* space = cannon->parent();
        const Vec2 muzzle = getPos(cannon, Spot::Top), end = convertToNodeSpace(target->node, Spot::Centre, space);
        space->run(throwBomb(space, muzzle, end));
    }
    co_await wait(kLobSeconds);
    // The blast is centred on the cell where the target is now, after the flight. If it has none
    // any more, there is no blast.
    if (BoardCell* cell = cellOf(target)) blast(cell);
}

/// A share around it, then all of it in the middle. The caster's side takes none.
void SpellBomb::blast(BoardCell* middle) {
    playFx("SE/action_hero_bomber_boom.mp3");
    EffectCS::once("common_fx_a_02", "atk_wave_fx", board().layer(Layer::Fx), middle->position);
    const int damage = atk();
    showAttackedTargets(square(middle));
    // With an attack of 200, units around take about 60 each and the one in the middle takes 200.
    for (BoardCell* cell : around(middle, kReading)) strike(cell, scaled(damage, 0.3f));
    strike(middle, damage);
}

void SpellBomb::strike(BoardCell* cell, int damage) {
    // Blocks that belong to no side pass this test too and are hit.
    if (cell->block && cell->block->team != teamInfo) hit(cell, damage);
}

}  // namespace RV
