#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Strikes over the next cell, through shields. A bolt may spring from there to another enemy hero.
class HeroGrimm : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
};

class SkillGrimmAttack : public Skill {
 public:
    SkillGrimmAttack(BlockChar* owner, int power) : Skill(owner, power, kGunnerAims) {}

 private:
    Act act(BoardCell* target) override;
    void springFrom(BoardCell* cell);
    Act sendBolt(BoardCell* from, BoardCell* to, int damage);
};

/// Bolts on a square of the board, the first one at an enemy hero if there is any.
class SkillGrimmSkill : public Skill {
 public:
    SkillGrimmSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    void attackReady() override;
    BoardCell* selectSkillTarget() const override;

 private:
    Act act(BoardCell* target) override;
    Cells drawBolts(BoardCell* middle) const;
};

/// More bolts.
class SkillGrimmSuperSkill : public SkillGrimmSkill {
 public:
    SkillGrimmSuperSkill(BlockChar* owner, int power) : SkillGrimmSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
