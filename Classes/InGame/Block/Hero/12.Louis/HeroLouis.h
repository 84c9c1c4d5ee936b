#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Throws bombs. In the league he leaves a cannon that fights on for his side.
class HeroLouis : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    void init() override;
    void doPassivOnDead() override;
};

/// Lobs a bomb over the next cell.
class SkillLouisAttack : public Skill {
 public:
    SkillLouisAttack(BlockChar* owner, int power) : Skill(owner, power, kBomberAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Bombs fall on anyone who does not stand at the border, and poison the enemies that they reach.
class SkillLouisSkill : public Skill {
 public:
    SkillLouisSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    Act drop(const BoardCell* target);
    void poison(const Cells& cells);
};

/// The same with stronger bombs.
class SkillLouisSuperSkill : public SkillLouisSkill {
 public:
    SkillLouisSuperSkill(BlockChar* owner, int power) : SkillLouisSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
