/*
 * Takes a share of an enemy hero's skill points; the AI picks the hero who has the most.
 */
#include <algorithm>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/InGame/Spell/Spells.h"
#include "Classes/Util/Sound.h"

namespace RV {

BoardCell* SpellCurse::getTargetForAI(const Cells& cells) const {
    // Needs at least one cell, and a hero on each; the first wins a tie.
    return *std::ranges::max_element(
        cells, {}, [](const BoardCell* cell) { return static_cast<const BlockChar*>(cell->block)->spGauge; });
}

Act SpellCurse::act(BoardCell* cell) {
    if (cell->hasHero()) {
        auto* hero = static_cast<BlockChar*>(cell->block);
        // A gauge of 80 and a parameter of 0.5 make a loss of 40.
        hero->decreaseSuperSkillGauge(scaled(hero->spGauge, param()));
    }
    playFx("SE/spell_Curse.mp3");
    SpEffect::poison(*cell);
    co_await wait(1);
}

}  // namespace RV
