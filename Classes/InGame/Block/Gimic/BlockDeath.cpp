/*
 * Gives the death god fixed stats and its attack skill, and passes each hit on as a plain one with
 * a damage of zero.
 */
#include "Classes/InGame/Block/Gimic/BlockDeath.h"

#include "Classes/InGame/Block/Gimic/SkillDeathGodAttack.h"
#include "Classes/Util/Sound.h"

namespace RV {

void BlockDeath::init() {
    falls = respawns = true;
    hp = maxHp = 2200;
    atk = 1200;
    attackSkill = std::make_shared<SkillDeathGodAttack>(this, atk);
}

void BlockDeath::onHit(BlockBase* attacker, BoardCell* cell, int, int) {
    BlockChar::onHit(attacker, cell, 0, kPlainHit);
}

void BlockDeath::doPassivOnMoveOnDone() {
    playFx("SE/dead_god_move.mp3");
}

}  // namespace RV
