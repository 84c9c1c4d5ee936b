/*
 * Shows the death god's blow on one cell, and lets the damage depend on who stands there.
 */
#include "Classes/InGame/Block/Gimic/SkillDeathGodAttack.h"

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/Util/Sound.h"

namespace RV {

SkillDeathGodAttack::SkillDeathGodAttack(BlockChar* owner, int power) : Skill(owner, power, SkillKind::Attack) {
    area = near(kClockwise);
    aiArea = chainables();
}

Act SkillDeathGodAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx("SE/dead_god_attack.mp3");
    const Weak<Node> scythe = fx("death_god_fx/fx_deathgod_attack", target, {.facing = owner->facing});
    const BlockBase* unit = target->block;
    // Gimmicks and bosses are marked as attacked without taking damage. An empty cell goes the
    // other way, to strike().
    if (unit && (unit->isGimic() || unit->isBoss())) {
        showAttackedTargets({target});
    } else {
        strike({target}, power);
    }
    co_await endOf(scythe);
}

}  // namespace RV
