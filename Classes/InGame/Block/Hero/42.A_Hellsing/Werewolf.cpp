/*
 * Strikes a single cell, once for the attack and three times for the skill, with psv(1, 2) added
 * to the strength in both. HeroA_Hellsing arms these in place of his human skills. The super skill
 * runs the same act as the skill, told apart by isSuper(), and ends with a heal.
 */
#include "Classes/InGame/Block/Hero/42.A_Hellsing/Werewolf.h"

#include "Classes/Util/Sound.h"

namespace RV {

Act SkillWerewolfAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    owner->addToEffectLayer();
    playFx("SE/cha_042_wolf_attack.mp3");
    fx("cha_042_fx_01/cha_042_passive_fx", target);
    strike({target}, raised(power, owner->psv(1, 2)));
    co_await wait(0.3f);
    owner->addToLayer();
    co_await wait(0.3f);
}

SkillWerewolfSkill::SkillWerewolfSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = near(kRing);
    aiArea = chainables();
}

Act SkillWerewolfSkill::act(BoardCell* target) {
    playSkillAnimation(target);
    owner->addToEffectLayer();
    playFx("SE/cha_042_wolf_sk.mp3");
    for (int i = 0; i < 3; ++i) {
        bite(target);
        co_await wait(0.3f);
    }
    co_await wait(0.5f);
    // Done before the plain skill returns, so that both kinds put him back on his layer.
    owner->addToLayer();
    if (!isSuper()) co_return;
    playThenIdle("wolfskill");
    // The heal depends on sk(3) and not on how many of the bites found someone.
    owner->healHpByPercent(owner->sk(3), nullptr);
    owner->healEffect();
    co_await wait(1);
}

void SkillWerewolfSkill::bite(BoardCell* target) {
    fx("cha_042_fx_01/cha_042_passive_fx", target);
    // An earlier bite may have emptied the cell. The effect is still shown, and the remaining
    // bites go on.
    if (!target->block) return;
    const auto whole = static_cast<float>(power);
    // With power 100, psv(1, 2) at 0.5 and a skill share of 0.5, a bite has 0.5 * (100 + 50) = 75,
    // so three have 225 before caculateDamage, which is asked anew for each bite.
    const float strength = owner->sk(isSuper() ? 2 : 1) * (whole + whole * owner->psv(1, 2));
    const int damage = owner->caculateDamage(static_cast<int>(strength));
    target->block->explode(owner, target, damage, hitKind);
}

}  // namespace RV
