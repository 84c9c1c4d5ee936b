#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Strikes whoever stands next to him. When he is weak, a blow may be followed by a second one.
class HeroWarrior : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnHPUpdate() override;
};

class SkillWarriorAttack : public Skill {
 public:
    SkillWarriorAttack(BlockChar* owner, int power) : Skill(owner, power, kWarriorAims) {}
    void attackReady() override;

 private:
    Act act(BoardCell* target) override;
    Act slash(BoardCell* target);
};

/// A swing at all neighbours.
class SkillWarriorSkill : public Skill {
 public:
    SkillWarriorSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 protected:
    Act act(BoardCell*) override { return swing(power); }
    Act swing(int strength);
};

/// Several swings, each weaker than the one before.
class SkillWarriorSuperSkill : public SkillWarriorSkill {
 public:
    SkillWarriorSuperSkill(BlockChar* owner, int power) : SkillWarriorSkill(owner, power, SkillKind::SuperSkill) {}
    void attackReady() override;

 private:
    Act act(BoardCell*) override { return swing(fadingPower(owner->sk(2))); }
};

}  // namespace RV
