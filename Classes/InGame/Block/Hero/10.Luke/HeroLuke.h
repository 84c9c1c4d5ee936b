#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Shoots along the diagonals, and takes skill points from whoever he hits in the league.
class HeroLuke : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
};

class SkillLukeAttack : public Skill {
 public:
    SkillLukeAttack(BlockChar* owner, int power) : Skill(owner, power, kArcherAims) {}

 private:
    Act act(BoardCell* target) override;
    void stealSkillPoints(const Cells& path);
};

/// Arrows of light come down on anyone: allied heroes gain skill points, the others are hit.
class SkillLukeSkill : public Skill {
 public:
    SkillLukeSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    Act sendLight(BoardCell* cell, int damage);
    Act bless(BoardCell* cell);
    Act smite(BoardCell* cell, int damage);
};

/// More arrows, and stronger ones.
class SkillLukeSuperSkill : public SkillLukeSkill {
 public:
    SkillLukeSuperSkill(BlockChar* owner, int power) : SkillLukeSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
