#pragma once

#include "Classes/InGame/Block/HuntingSkill.h"

namespace RV {

/// Throws roses over the next cell, through shields. Leaves a bomb for the enemy heroes while his side fights on.
class HeroHector : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    void init() override;
    void doPassivOnDead() override;
};

class SkillHectorAttack : public Skill {
 public:
    SkillHectorAttack(BlockChar* owner, int power) : Skill(owner, power, kGunnerAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Rose after rose at one enemy. When that one falls, the weakest enemy hero gets the rest.
class SkillHectorSkill : public HuntingSkill {
 public:
    SkillHectorSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    void attackReady() override;

 private:
    Act act(BoardCell* target) override;
    void throwRose(BoardCell* target);
};

/// Stronger roses.
class SkillHectorSuperSkill : public SkillHectorSkill {
 public:
    SkillHectorSuperSkill(BlockChar* owner, int power) : SkillHectorSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
