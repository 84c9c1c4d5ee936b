#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Commands mummies: one stays where he jumped from and runs at the weakest enemy hero.
class HeroGogoing : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    void init() override;
    float doPassivOnJumpDone() override;
};

class SkillGogoingAttack : public Skill {
 public:
    SkillGogoingAttack(BlockChar* owner, int power) : Skill(owner, power, kArcherAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Mummies rise along the way that he came: big ones run at the strongest enemy hero, then small ones at the weakest.
class SkillGogoingSkill : public Skill {
 public:
    SkillGogoingSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    struct Kind {
        const char *files, *smoke, *strike, *sound;
    };
    static const Kind kBig, kSmall;
    struct Mummy {
        BoardCell* cell;
        Weak<Node> picture;
    };

    Act act(BoardCell*) override;
    std::vector<Mummy> raise(const Kind& kind, const Cells& cells) const;
    Act charge(Kind kind, std::vector<Mummy> mummies, BoardCell* target, int damage);
    Act rush(Kind kind, Mummy mummy, BoardCell* target, int damage);
    int bigDamage() const;
    int smallDamage() const;
};

/// Stronger mummies.
class SkillGogoingSuperSkill : public SkillGogoingSkill {
 public:
    SkillGogoingSuperSkill(BlockChar* owner, int power) : SkillGogoingSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
