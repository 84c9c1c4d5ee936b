#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

// What Hellsing does as a werewolf.

class SkillWerewolfAttack : public Skill {
 public:
    SkillWerewolfAttack(BlockChar* owner, int power) : Skill(owner, power, kWarriorAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Three bites.
class SkillWerewolfSkill : public Skill {
 public:
    SkillWerewolfSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 protected:
    Act act(BoardCell* target) override;

 private:
    void bite(BoardCell* target);
};

/// Harder ones, which heal him.
class SkillWerewolfSuperSkill : public SkillWerewolfSkill {
 public:
    SkillWerewolfSuperSkill(BlockChar* owner, int power) : SkillWerewolfSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
