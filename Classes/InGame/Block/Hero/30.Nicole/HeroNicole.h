#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Leaves a speaker wherever she moves from. On stage she strikes a neighbour with lightning and seals it.
class HeroNicole : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    void init() override;
    void doPassivOnMoveOnDone() override;
};

class SkillNicoleAttack : public Skill {
 public:
    SkillNicoleAttack(BlockChar* owner, int power) : Skill(owner, power, kAssassinAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Four bolts, then the final blow.
class SkillNicoleSkill : public Skill {
 public:
    SkillNicoleSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    void lightUp();
    void lightDown();
    void seal(const BoardCell& cell);

    Weak<Node> spotlight_;
};

/// Stronger blows.
class SkillNicoleSuperSkill : public SkillNicoleSkill {
 public:
    SkillNicoleSuperSkill(BlockChar* owner, int power);
};

}  // namespace RV
