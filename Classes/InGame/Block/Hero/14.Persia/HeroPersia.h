#pragma once

#include "Classes/InGame/Block/HuntingSkill.h"

namespace RV {

/// Strikes along the diagonals, and changes places with whom she strikes. A long chain makes her stronger.
class HeroPersia : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnMoveOnDone() override;
};

class SkillPersiaAttack : public Skill {
 public:
    SkillPersiaAttack(BlockChar* owner, int power) : Skill(owner, power, kAssassinAims) {}

 private:
    Act act(BoardCell* target) override;
    /// Answers where whoever was aimed at is then.
    BoardCell* changePlaces(BoardCell* target);
};

/// Runs to an enemy, strikes again and again, and runs home. When that one falls, an enemy hero gets the rest.
class SkillPersiaSkill : public HuntingSkill {
 public:
    SkillPersiaSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    void attackReady() override;

 private:
    Act act(BoardCell* target) override;
    Act strikeAll(BoardCell* target);
    BoardCell* nextTarget() const;
    Vec2 drawScatter() const;
    void spin();
    void slash(Vec2 scatter);
    void runTo(Vec2 place, float delay = 0);

    Vec2 place_;  // where she has run to
};

/// More strikes.
class SkillPersiaSuperSkill : public SkillPersiaSkill {
 public:
    SkillPersiaSuperSkill(BlockChar* owner, int power) : SkillPersiaSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
