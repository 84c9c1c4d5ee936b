#pragma once

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Hero/27.Juliana/HeroJulianaMini.h"

namespace RV {

/// Shoots along the straight lines and calls small helpers, whom her skills blow up. Takes skill points from the enemy
/// heroes in every turn of her side.
class HeroJuliana : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    void init() override;
    float doPassivOnTeamReady() override;
    void doPassivOnDead() override;

    std::vector<Weak<HeroJulianaMini>> minis;  // the newest one last
};

class SkillJulianaAttack : public Skill {
 public:
    SkillJulianaAttack(BlockChar* owner, int power) : Skill(owner, power, kWizardAims) {}

 private:
    Act act(BoardCell* target) override;
    BoardCell* drawSummonCell() const;
    Act summon(BoardCell* cell);
};

/// The helpers blow up, the newest one first, then Juliana herself.
class SkillJulianaSkill : public Skill {
 public:
    SkillJulianaSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    Act blowUp(Weak<BlockBase> unit);
    int strengthOf(int base) const { return isSuper() ? raised(base, owner->sk(1)) : base; }
};

/// Stronger blasts, in quicker succession.
class SkillJulianaSuperSkill : public SkillJulianaSkill {
 public:
    SkillJulianaSuperSkill(BlockChar* owner, int power) : SkillJulianaSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
