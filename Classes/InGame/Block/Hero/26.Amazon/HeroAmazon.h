#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Throws a boomerang. After each throw she steps back to where she came from.
class HeroAmazon : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
};

/// Out along a diagonal and back from behind her, harder if there was a hero on the way out.
class SkillAmazonAttack : public Skill {
 public:
    SkillAmazonAttack(BlockChar* owner, int power) : Skill(owner, power, kArcherAims) {}

 private:
    Act act(BoardCell* target) override;
    void showThrow(Dir back, bool isRaised);
    Act stepBack();
};

/// Strikes the two strongest enemy heroes, and once more the weakest one if that kills.
class SkillAmazonSkill : public Skill {
 public:
    SkillAmazonSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    Act slash(Cells targets, int damage);
    int strength() const;
};

/// The same, and harder.
class SkillAmazonSuperSkill : public SkillAmazonSkill {
 public:
    SkillAmazonSuperSkill(BlockChar* owner, int power) : SkillAmazonSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
