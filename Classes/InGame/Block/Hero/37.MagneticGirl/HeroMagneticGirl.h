#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Strikes to her sides, and reaches further when she is weak.
class HeroMagneticGirl : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnHPUpdate() override;
};

/// Cell by cell. Whatever comes first softens the blow for an enemy hero.
class SkillMagneticGirlAttack : public Skill {
 public:
    SkillMagneticGirlAttack(BlockChar* owner, int power) : Skill(owner, power, kFighterAims) {}

 private:
    Act act(BoardCell* target) override;
    Cells reach(Dir dir) const;
};

/// Pulls every enemy hero to her side, where they take more damage for some turns.
class SkillMagneticGirlSkill : public Skill {
 public:
    SkillMagneticGirlSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    std::vector<Weak<BlockBase>> pull();
    void drop(BlockBase& hero);
};

/// The pull hurts more.
class SkillMagneticGirlSuperSkill : public SkillMagneticGirlSkill {
 public:
    SkillMagneticGirlSuperSkill(BlockChar* owner, int power)
        : SkillMagneticGirlSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
