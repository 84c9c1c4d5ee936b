/*
 * Adds whole skill points to the hero on the cell; without a hero only the wait remains.
 */
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Spell/Spells.h"

namespace RV {

Act SpellMeditation::act(BoardCell* cell) {
    if (cell->hasHero()) {
        cell->block->increaseSuperSkillGauge(count());
        cell->block->holyEffect();
    }
    co_await wait(1);
}

}  // namespace RV
