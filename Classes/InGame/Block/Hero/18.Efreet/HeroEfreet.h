#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Burns whole diagonals. When he falls he waits, out of reach, and comes back with the next turn of his side.
class HeroEfreet : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    float doPassivOnTeamReady() override;
    void updateAttackTimes() override;
    void waitForRevival() override;
    void revive() override;
};

class SkillEfreetAttack : public Skill {
 public:
    SkillEfreetAttack(BlockChar* owner, int power) : Skill(owner, power, kArcherAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Fire on a block runs along the diagonals through it.
class SkillEfreetSkill : public Skill {
 public:
    SkillEfreetSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    BoardCell* selectSkillTarget() const override;

 private:
    Act act(BoardCell* target) override;
    void burn(const BoardCell* middle);
    void setOnFire(const Cells& cells);
};

/// The enemies that it reaches go on burning.
class SkillEfreetSuperSkill : public SkillEfreetSkill {
 public:
    SkillEfreetSuperSkill(BlockChar* owner, int power) : SkillEfreetSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
