#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Rams his neighbours on the diagonals; in the league all of them, while he is weak.
class HeroRocketRider : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnHPUpdate() override;
};

class SkillRocketRiderAttack : public Skill {
 public:
    SkillRocketRiderAttack(BlockChar* owner, int power);

 private:
    Act act(BoardCell* target) override;
};

/// Drops out of the sky on a colour block. That hurts him, too, but never kills.
class SkillRocketRiderSkill : public Skill {
 public:
    SkillRocketRiderSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    Act takeOff(const BoardCell* target) const;
    Act showAim(const BoardCell* target) const;
    bool markHeroes(const BoardCell* target) const;
    void land(BoardCell* target);
    Act recoil();
};

/// Costs more, and shows whom it will reach.
class SkillRocketRiderSuperSkill : public SkillRocketRiderSkill {
 public:
    SkillRocketRiderSuperSkill(BlockChar* owner, int power)
        : SkillRocketRiderSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
