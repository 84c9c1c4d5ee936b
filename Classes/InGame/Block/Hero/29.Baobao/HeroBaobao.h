#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// The guardian: takes the blows that are meant for the heroes of his side, and feels only a share of them.
class HeroBaobao : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    int doPassivOnChainDamage(BlockBase* attacker, BoardCell* cell, int damage) override;

 private:
    void showGuard(const BlockBase& ally) const;
};

/// Strikes two cells to one side, the farther one harder.
class SkillBaobaoAttack : public Skill {
 public:
    SkillBaobaoAttack(BlockChar* owner, int power) : Skill(owner, power, kFighterAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Roots an enemy, and heals himself.
class SkillBaobaoSkill : public Skill {
 public:
    SkillBaobaoSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
};

/// Heals more.
class SkillBaobaoSuperSkill : public SkillBaobaoSkill {
 public:
    SkillBaobaoSuperSkill(BlockChar* owner, int power) : SkillBaobaoSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
