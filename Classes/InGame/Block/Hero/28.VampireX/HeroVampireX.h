#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Sends bats. In the areas that he lays, what his side deals strikes again. He gains skill points when his side is
/// attacked.
class HeroVampireX : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void doPassivOnAbsorbSpPoint(BlockBase* attacker) override;
    float doPassivOnBeginRealign() override;
};

/// Bursts two cells away.
class SkillVampireXAttack : public Skill {
 public:
    SkillVampireXAttack(BlockChar* owner, int power) : Skill(owner, power, kBomberAims) {}

 private:
    Act act(BoardCell* target) override;
};

class SkillVampireXSkill : public Skill {
 public:
    SkillVampireXSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
};

/// The same with a stronger echo.
class SkillVampireXSuperSkill : public SkillVampireXSkill {
 public:
    SkillVampireXSuperSkill(BlockChar* owner, int power) : SkillVampireXSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
