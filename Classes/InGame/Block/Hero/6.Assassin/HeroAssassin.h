#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Strikes along the diagonals, and harder while he is weak in the league.
class HeroAssassin : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnHPUpdate() override;
};

class SkillAssassinAttack : public Skill {
 public:
    SkillAssassinAttack(BlockChar* owner, int power) : Skill(owner, power, kAssassinAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Slashes two cells out along the diagonals, and back.
class SkillAssassinSkill : public Skill {
 public:
    SkillAssassinSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    Act sweep(Cells first, Cells then, float pause, int damage);
    void hit(const Cells& cells, int damage);
    Act showSlash(Dir dir);
};

/// The same in all eight directions.
class SkillAssassinSuperSkill : public SkillAssassinSkill {
 public:
    SkillAssassinSuperSkill(BlockChar* owner, int power) : SkillAssassinSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
