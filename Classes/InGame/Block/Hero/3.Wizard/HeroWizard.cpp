/*
 * Sends lightning along lines of cells: one line for the attack, the lines of kReadingCross for
 * the skill. Both strike the whole reach at once and then wait for the art. A multi-shot heals
 * him, except in adventure stages.
 */
#include "Classes/InGame/Block/Hero/3.Wizard/HeroWizard.h"

#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Sound.h"

namespace RV {

constexpr HeroLook HeroWizard::kLook{.id = 3,
                                     .attack = {"attack_01", "attack_01", "attack_02", "attack_02", "attack_03"},
                                     .hurt = "SE/cha_003_hurt.mp3",
                                     .pick = "SE/voice_pick_wizard.mp3",
                                     .sheets = "_fx_01 common_fx_a_01",
                                     .sounds = "action_hero_atk_wizard action_hero_sk_wizard"};

void HeroWizard::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillWizardAttack, SkillWizardSkill, SkillWizardSuperSkill>();
}

void HeroWizard::doPassivOnMultiShot() {
    if (stage().isAdventure()) return;
    // The hp rises at once; only the signs of it wait 0.3 seconds.
    healHpByPercent(psv(1, 1), nullptr);
    ++passiveCount;
    node->run(after(0.3f, [this] {
        passiveEffect();
        healEffect();
    }));
}

Act SkillWizardAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    playAttackAnimation(target);
    playFx("SE/action_hero_atk_wizard.mp3");
    fx("common_fx_a_01/lighting", here(), {.layer = Layer::SkillFx, .turn = dir});
    fxOnOwner("cha_003_fx_01/lighting_cha");
    strike(line(here(), dir), power);
    co_await wait(0.3f);
}

SkillWizardSkill::SkillWizardSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    aiArea = rays(kReadingCross);
    hitKind = kShockHit;
}

Act SkillWizardSkill::discharge(int strength, const char* glow) {
    // The same cross serves the strike here and the art below, so the two must be changed
    // together.
    strike(lines(here(), kReadingCross), strength);
    playThenIdle("sk");
    playFx("SE/action_hero_sk_wizard.mp3");
    fxOnOwner(std::string("cha_003_fx_01/") + glow);
    fxAlong("common_fx_a_01/lighting", kReadingCross);
    co_await wait(0.3f);
}

void SkillWizardSuperSkill::attackReady() {
    // Queued first, so the repeats are in place when the base class takes over.
    queueRepeats(2);
    Skill::attackReady();
}

}  // namespace RV
