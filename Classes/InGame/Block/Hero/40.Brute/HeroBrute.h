#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// A glutton. His super skill swallows an enemy hero, whom he spits out when his side's next turn begins, or when he
/// dies.
class HeroBrute : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    float doPassivOnTeamReady() override;
    void doPassivOnDead() override;

    bool canSwallow(const BlockBase& unit) const;
    /// The damage is what it takes when it comes out.
    void swallow(BlockBase& unit, int damage);

 private:
    Act spitOut(Weak<BlockBase> unit, BoardCell* landing);

    Weak<BlockBase> swallowed_;
    int spitDamage_ = 0;
};

/// A bite costs an enemy hero skill points.
class SkillBruteAttack : public Skill {
 public:
    SkillBruteAttack(BlockChar* owner, int power) : Skill(owner, power, kSupporterAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Leaps up, falls on an enemy, and climbs back.
class SkillBruteSkill : public Skill {
 public:
    SkillBruteSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    BoardCell* selectSkillTarget() const override;

 private:
    Act act(BoardCell* target) override;
    Node* show(const char* clip, const BoardCell* at, bool mirrored) const;
    void fallOn(BoardCell* target);
};

/// Swallows whom it can, and hits the others harder.
class SkillBruteSuperSkill : public SkillBruteSkill {
 public:
    SkillBruteSuperSkill(BlockChar* owner, int power) : SkillBruteSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
