#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Strikes the two cells at one side, the far one harder. Once he has shut himself in he stays where he is until the
/// next turn of his side.
class HeroTeo : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    float doPassivOnTeamReady() override;
};

class SkillTeoAttack : public Skill {
 public:
    SkillTeoAttack(BlockChar* owner, int power) : Skill(owner, power, kFighterAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Caged blocks fall all around him, and whoever survives them is thrown off the board.
class SkillTeoSkill : public Skill {
 public:
    SkillTeoSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    Act raiseShield();
};

/// Stronger, and he gets a shield.
class SkillTeoSuperSkill : public SkillTeoSkill {
 public:
    SkillTeoSuperSkill(BlockChar* owner, int power) : SkillTeoSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
