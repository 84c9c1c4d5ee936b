#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Feeds the heroes of her side with skill points when their turn begins in the league.
class HeroSupporter : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    float doPassivOnTeamReady() override;
};

class SkillSupporterAttack : public Skill {
 public:
    SkillSupporterAttack(BlockChar* owner, int power) : Skill(owner, power, kSupporterAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Strikes along her row and column, and heals her side's heroes there.
class SkillSupporterSkill : public Skill {
 public:
    SkillSupporterSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
};

/// The healed ones gain skill points too.
class SkillSupporterSuperSkill : public SkillSupporterSkill {
 public:
    SkillSupporterSuperSkill(BlockChar* owner, int power) : SkillSupporterSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
