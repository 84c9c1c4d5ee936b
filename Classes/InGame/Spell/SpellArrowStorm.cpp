/*
 * Picks random units that aren't on the caster's side and shoots an arrow at each. The picture and
 * the damage run apart: the arrow flies on its own node, while the hit follows after a fixed time.
 */
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Spell/Prop.h"
#include "Classes/InGame/Spell/Spells.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr float kFlight = 0.1f;  // seconds, however far: so that every device counts the same hits at the same time

/// The arrow sticks where it hits, and quivers.
Act fly(Prop arrow, Vec2 end) {
    co_await moveTo(arrow.node, end, kFlight);
    co_await playFrames(arrow.node, arrow.timeline, {0, arrow.timeline ? arrow.timeline->lastFrame : 0});
    co_await fadeOut(arrow.node, 0.1f);
    if (arrow.node) arrow.node->remove();
}

}  // namespace

SpellArrowStorm::SpellArrowStorm()
    : SpellWithMachine({"common_fx_spell_arrow/Spell_arrow_on", "Crossbow__turn_00020_1", "arrow", 0.5f}) {}

// A drawn entry leaves the list, so none is drawn twice. With a count of 5 and 3 targets, all 3
// are drawn and the loop ends early.
Units SpellArrowStorm::drawTargets() const {
    Units targets, drawn;
    for (const auto& cell : board().cells()) {
        if (cell->block && cell->block->team != teamInfo) targets.push_back(cell->block);
    }
    while (!targets.empty() && static_cast<int>(drawn.size()) < count()) drawn.push_back(random_slice(targets));
    return drawn;
}

Act SpellArrowStorm::shoot(Weak<Node> crossbow, Weak<BlockBase> target) {
    // Without a crossbow or a target to be seen, only the arrow is left out; the wait below stays,
    // and with it the moment of the hit.
    if (crossbow && target && target->node) {
        Node* space = crossbow->parent();
        // Both points are in the space of the crossbow's parent, where the arrow is added; the
        // angle would be wrong otherwise.
        const Vec2 start = getCenter(crossbow), end = convertToNodeSpace(target->node, Spot::Centre, space);
        const Prop arrow = bring("common_fx_spell_arrow/spell_arrow_fx", space, start + Vec2{-10, 20}, -1);
        arrow.node->rotation = getDegree(start, end);
        arrow.node->run(fly(arrow, end));
        playFx("SE/action_minion_atk_archer.mp3");
    }
    co_await wait(kFlight);
    // Looked up after the flight, since the target may have gone by then; without a cell nobody is
    // hit.
    BoardCell* cell = cellOf(target);
    if (!cell) co_return;
    showAttackedTargets({cell});
    hit(cell, atk());
}

}  // namespace RV
