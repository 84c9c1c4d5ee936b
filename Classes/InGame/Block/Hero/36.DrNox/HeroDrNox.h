#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Throws potions. Wherever he jumps from, he leaves a rainbow block.
class HeroDrNox : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    float doPassivOnJumpDone() override;
};

class SkillDrNoxAttack : public Skill {
 public:
    SkillDrNoxAttack(BlockChar* owner, int power) : Skill(owner, power, kBomberAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// A potion for any cell. What it does not hurt turns red.
class SkillDrNoxSkill : public Skill {
 public:
    SkillDrNoxSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    void splash(Cells cells);
    static void paint(const Cells& cells);
};

/// It also poisons enemy heroes.
class SkillDrNoxSuperSkill : public SkillDrNoxSkill {
 public:
    SkillDrNoxSuperSkill(BlockChar* owner, int power) : SkillDrNoxSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
