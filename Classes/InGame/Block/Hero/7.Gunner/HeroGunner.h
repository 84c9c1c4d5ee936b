#pragma once

#include "Classes/InGame/Block/HuntingSkill.h"

namespace RV {

/// Shoots over the next cell.
class HeroGunner : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
};

class SkillGunnerAttack : public Skill {
 public:
    SkillGunnerAttack(BlockChar* owner, int power) : Skill(owner, power, kGunnerAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// A shot at anyone on the board, through shields. A hero who falls by it earns her another one.
class SkillGunnerSkill : public HuntingSkill {
 public:
    SkillGunnerSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    void attackReady() override;

 protected:
    Act act(BoardCell* target) override;
    /// True when a hero has fallen.
    bool shoot(BoardCell* target);
    Act shootAgain(const BoardCell* fallen);

    bool isSecondShot_ = false;

 private:
    void makeReady();
};

/// The first shot also bursts around its target.
class SkillGunnerSuperSkill : public SkillGunnerSkill {
 public:
    SkillGunnerSuperSkill(BlockChar* owner, int power) : SkillGunnerSkill(owner, power, SkillKind::SuperSkill) {}

 private:
    Act act(BoardCell* target) override;
};

}  // namespace RV
