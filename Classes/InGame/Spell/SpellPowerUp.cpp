/*
 * Raises the attack of the unit on the cell, with `param()` as the strength; an empty cell just
 * waits.
 */
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Spell/Spells.h"
#include "Classes/Util/Sound.h"

namespace RV {

Act SpellPowerUp::act(BoardCell* cell) {
    if (BlockBase* unit = cell->block) {
        playFx("SE/spell_rage.mp3");
        unit->setAtkBuf(param(), 1);
        unit->getBuff();
    }
    co_await wait(1);
}

}  // namespace RV
