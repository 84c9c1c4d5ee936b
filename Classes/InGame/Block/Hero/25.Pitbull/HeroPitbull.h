#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Strikes whoever stands next to him, and harder while he is weak.
class HeroPitbull : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnHPUpdate() override;
    /// What his rage adds to a blow.
    int rageOf(int power) const;

    void becomeBall();
    void becomeDog();
};

class SkillPitbullAttack : public Skill {
 public:
    SkillPitbullAttack(BlockChar* owner, int power) : Skill(owner, power, kWarriorAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Rolls up and runs down everyone to the border, then drops from the sky on another cell, which is his from then on.
class SkillPitbullSkill : public Skill {
 public:
    SkillPitbullSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    void roll(Dir dir, const Cells& path);
    Act runDown(Cells path, int damage);
    Act hop(Vec2 target, float spin);
    void crash(BoardCell* cell);
    Act land();

    HeroPitbull& hero() const { return static_cast<HeroPitbull&>(*owner); }
};

/// Bounces on some units before he lands.
class SkillPitbullSuperSkill : public SkillPitbullSkill {
 public:
    SkillPitbullSuperSkill(BlockChar* owner, int power) : SkillPitbullSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
