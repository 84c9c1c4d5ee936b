#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Lightning along the straight lines; every hit is a shock hit. Hitting several enemies at once heals the wizard.
class HeroWizard : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnMultiShot() override;
};

class SkillWizardAttack : public Skill {
 public:
    SkillWizardAttack(BlockChar* owner, int power) : Skill(owner, power, kWizardAims) { hitKind = kShockHit; }

 private:
    Act act(BoardCell* target) override;
};

/// Lightning along all four lines.
class SkillWizardSkill : public Skill {
 public:
    SkillWizardSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 protected:
    Act act(BoardCell*) override { return discharge(power, "lighting_cha"); }
    Act discharge(int strength, const char* glow);
};

/// The same twice, the second time weaker.
class SkillWizardSuperSkill : public SkillWizardSkill {
 public:
    SkillWizardSuperSkill(BlockChar* owner, int power) : SkillWizardSkill(owner, power, SkillKind::SuperSkill) {}
    void attackReady() override;

 private:
    Act act(BoardCell*) override { return discharge(fadingPower(owner->sk(2)), "lighting_cha_ing"); }
};

}  // namespace RV
