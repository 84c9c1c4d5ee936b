#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Shoots along the diagonals. Hitting several enemies at once makes her attacks stronger for the rest of the battle.
class HeroArcher : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnMultiShot() override;
};

/// Arrows go through everything up to the border.
class SkillArrow : public Skill {
 protected:
    using Skill::Skill;
    void shoot(const Cells& cells, int strength);
};

class SkillArcherAttack : public SkillArrow {
 public:
    SkillArcherAttack(BlockChar* owner, int power) : SkillArrow(owner, power, kArcherAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// An arrow along each diagonal.
class SkillShotArrow : public SkillArrow {
 public:
    SkillShotArrow(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 protected:
    Act act(BoardCell*) override;
    void volley(const DirOrder& dirs, int strength);
};

/// Several volleys, each weaker than the one before, along the diagonals and one straight line.
class SkillSuperShotArrow : public SkillShotArrow {
 public:
    SkillSuperShotArrow(BlockChar* owner, int power) : SkillShotArrow(owner, power, SkillKind::SuperSkill) {}
    void attackReady() override;

 private:
    Act act(BoardCell*) override;
};

}  // namespace RV
