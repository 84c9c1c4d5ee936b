#pragma once

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Hero/47.Roarhead/RoarheadWolf.h"

namespace RV {

/// Hunts with a wolf, which stays by his side and bites after each of his actions.
class HeroRoarhead : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    void init() override;
    void doPassivOnGameBegin() override;
    float doPassivOnJumpDone() override;
    void doPassivOnDead() override;

    /// Null when it has fallen, or has stayed behind in another room.
    GimicRoarheadWolf* wolf() const;

 private:
    Weak<GimicRoarheadWolf> wolf_;
};

class SkillRoarhead : public Skill {
 protected:
    using Skill::Skill;
    void throwClaws(BoardCell* target, const std::string& art);
    /// The wolf goes for whoever was struck.
    Act sendWolf(const BoardCell* target) const;
    GimicRoarheadWolf* wolf() const { return static_cast<HeroRoarhead*>(owner)->wolf(); }
};

/// Reaches two cells far.
class SkillRoarheadAttack : public SkillRoarhead {
 public:
    SkillRoarheadAttack(BlockChar* owner, int power) : SkillRoarhead(owner, power, kGunnerAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Then there is meat for the wolf and for himself.
class SkillRoarheadSkill : public SkillRoarhead {
 public:
    SkillRoarheadSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    Act feed(Weak<BlockBase> unit, float size);
};

class SkillRoarheadSuperSkill : public SkillRoarheadSkill {
 public:
    SkillRoarheadSuperSkill(BlockChar* owner, int power) : SkillRoarheadSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
