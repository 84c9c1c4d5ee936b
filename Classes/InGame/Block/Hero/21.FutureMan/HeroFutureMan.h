#pragma once

#include "Classes/InGame/Block/HuntingSkill.h"

namespace RV {

/// Shoots along the row, and along the column too while he is weak.
class HeroFutureMan : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnHPUpdate() override;
};

/// Reaches two cells, and the far one harder.
class SkillFutureManAttack : public Skill {
 public:
    SkillFutureManAttack(BlockChar* owner, int power);

 private:
    Act act(BoardCell* target) override;
};

/// A saucer carries an enemy hero to him and drops it there.
class SkillFutureManSkill : public HuntingSkill {
 public:
    SkillFutureManSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    void drop(BlockBase& victim, BoardCell* landing, int damage);
};

/// The same, and it hurts more.
class SkillFutureManSuperSkill : public SkillFutureManSkill {
 public:
    SkillFutureManSuperSkill(BlockChar* owner, int power) : SkillFutureManSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
