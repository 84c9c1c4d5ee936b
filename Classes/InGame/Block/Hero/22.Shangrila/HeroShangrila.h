#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Strikes along the diagonals. Every enemy hero that she kills makes her stronger for the rest of the battle.
class HeroShangrila : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnKillEnemy(BlockBase* victim) override;
};

class SkillShangrilaAttack : public Skill {
 public:
    SkillShangrilaAttack(BlockChar* owner, int power) : Skill(owner, power, kAssassinAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Vanishes, strikes around a block anywhere on the board, and is back. Her cell stays hers all the while.
class SkillShangrilaSkill : public Skill {
 public:
    SkillShangrilaSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    void puff(const BoardCell* cell);
    Act dance(BoardCell* target);
    void comeBack();
};

/// Quicker, and it gives skill points back.
class SkillShangrilaSuperSkill : public SkillShangrilaSkill {
 public:
    SkillShangrilaSuperSkill(BlockChar* owner, int power) : SkillShangrilaSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
