#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Strikes whoever stands beside her. In the league everyone around her is struck after that.
class HeroDrJane : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
};

class SkillDrJaneAttack : public Skill {
 public:
    SkillDrJaneAttack(BlockChar* owner, int power) : Skill(owner, power, kSupporterAims) {}

 private:
    Act act(BoardCell* target) override;
    Act burst();
};

/// A bomb reaches every enemy, and the other heroes of her side get shields.
class SkillDrJaneSkill : public Skill {
 public:
    SkillDrJaneSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    Act dropBomb();
    Units shielded() const;
    Cells enemyCells() const;
};

/// She gets a shield herself, too.
class SkillDrJaneSuperSkill : public SkillDrJaneSkill {
 public:
    SkillDrJaneSuperSkill(BlockChar* owner, int power) : SkillDrJaneSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
