/*
 * Sets up the warrior and plays his three skills. The attack is a slash at one target, with a
 * second one in the league if the draw in attackReady() succeeded; the other two share swing(),
 * which strikes all around him. passiveActive carries the result of the draw from attackReady() to
 * act().
 */
#include "Classes/InGame/Block/Hero/1.Warrior/HeroWarrior.h"

#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/kxMath.h"

namespace RV {

/// Its motions come with its skin.
constexpr HeroLook HeroWarrior::kLook{.id = 1,
                                      .hurt = "SE/cha_001_hurt.mp3",
                                      .pick = "SE/voice_pick_warrior.mp3",
                                      .sheets = "_fx_02",
                                      .sounds = "action_hero_atk_warrior action_hero_sk_warrior"};

void HeroWarrior::init() {
    BlockChar::init();
    arm<SkillWarriorAttack, SkillWarriorSkill, SkillWarriorSuperSkill>();
}

/// Says each time he becomes weak enough that his passive may work.
void HeroWarrior::doPassivOnHPUpdate() {
    if (!stage().isTesselLeague()) return;
    const bool isWeak = isRemainHPBelow(psv(1, 1));
    if (isWeak && !passiveShown) passiveEffect();
    // Kept so that the effect shows when he crosses the limit, not at each further loss below it.
    // Healed above it, he can show it again.
    passiveShown = isWeak;
}

/// The draw is made in every mode, the second blow only in the league.
void SkillWarriorAttack::attackReady() {
    // The draw is skipped while he is not weak. With a chance of 0.25, draws from 0 to 25 succeed.
    owner->passiveActive =
        owner->isRemainHPBelow(owner->psv(1, 1)) && static_cast<float>(kx::random(0, 100)) / 100 <= owner->psv(1, 2);
    Skill::attackReady();
}

Act SkillWarriorAttack::act(BoardCell* target) {
    // Lifted for the whole act, both slashes included. The addToLayer() at the end takes him back,
    // so a new way out of this method would need it as well.
    owner->addToEffectLayer();
    co_await slash(target);
    if (owner->passiveActive && stage().isTesselLeague()) {
        co_await wait(0.5f);
        owner->passiveEffect();
        co_await followUp(slash(target));
    }
    owner->addToLayer();
}

Act SkillWarriorAttack::slash(BoardCell* target) {
    playAttackAnimation(target);
    owner->playSoundFx("attack");
    const Weak<Node> sword = fx("sword", target, {.facing = owner->facing});
    strike({target}, power);
    co_await endOf(sword);
}

SkillWarriorSkill::SkillWarriorSkill(BlockChar* owner, int power, SkillKind kind)
    : Skill(owner, power, kind, Aim::None) {
    aiArea = chainables();
}

Act SkillWarriorSkill::swing(int strength) {
    // The damage falls before the motion starts. The strength is the caller's: full power for the
    // skill, a fading one for the super skill.
    strike(around(here(), kCrossFirst), strength);
    playThenIdle("sk");
    owner->playSoundFx("skill");
    fx("swing", here());
    co_await wait(0.3f);
}

void SkillWarriorSuperSkill::attackReady() {
    // act() makes a single swing; the further ones come from the repeats queued here.
    queueRepeats(owner->sk(1));
    Skill::attackReady();
}

}  // namespace RV
