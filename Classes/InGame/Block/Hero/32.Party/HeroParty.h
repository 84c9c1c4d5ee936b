#pragma once

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Hero/32.Party/HeroPartyPotion.h"

namespace RV {

/// Leaves potions for her side where she moves from, and where she dies.
class HeroParty : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    void init() override;
    void doPassivOnMoveOnDone() override;
    void doPassivOnDead() override;

 private:
    void leavePotion(int turns);
};

class SkillPartyAttack : public Skill {
 public:
    SkillPartyAttack(BlockChar* owner, int power) : Skill(owner, power, kSupporterAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Drops a box on somebody, who flies off. It throws potions around it: shields first.
class SkillPartySkill : public Skill {
 public:
    SkillPartySkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    BoardCell* selectSkillTarget() const override;

 private:
    Act act(BoardCell* target) override;
    Act crush(BoardCell* cell);
    Act throwPotion(BoardCell* from, BoardCell* to, PartyMix mix);
    void land(BoardCell* cell, const PartyMix& mix) const;
    int rank(const BoardCell* cell) const;
};

/// A heavier box.
class SkillPartySuperSkill : public SkillPartySkill {
 public:
    SkillPartySuperSkill(BlockChar* owner, int power) : SkillPartySkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
