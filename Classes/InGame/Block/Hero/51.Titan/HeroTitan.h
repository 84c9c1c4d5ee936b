#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Strikes whole lines. After every strike rocks fall, on whoever it may be.
class HeroTitan : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
};

class SkillTitan : public Skill {
 protected:
    using Skill::Skill;
    /// One after the other, anywhere on the board.
    Act dropRocks(int count, int damage);

 private:
    Act dropRock(BoardCell* cell, int damage);
};

class SkillTitanAttack : public SkillTitan {
 public:
    SkillTitanAttack(BlockChar* owner, int power) : SkillTitan(owner, power, kWizardAims) {}

 private:
    Act act(BoardCell* target) override;
    void showBlow(const BoardCell* target) const;
};

/// Throws a boulder on a colour block, which breaks all four lines from there.
class SkillTitanSkill : public SkillTitan {
 public:
    SkillTitanSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    void throwBoulder(const BoardCell* target) const;
    void showBreak(const BoardCell* target) const;
};

/// A stronger blow, and more rocks.
class SkillTitanSuperSkill : public SkillTitanSkill {
 public:
    SkillTitanSuperSkill(BlockChar* owner, int power) : SkillTitanSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
