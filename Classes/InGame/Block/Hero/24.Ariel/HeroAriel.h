#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Heals the heroes of her side next to her: when their turn begins, and after each of her attacks. Her skills lay an
/// area that strengthens her side, and which goes when she falls.
class HeroAriel : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    float doPassivOnTeamReady() override;

    /// Shows itself next to any hero. False where there is none.
    bool healNeighbours();
    /// A share of what each one on these cells has at most.
    void healAllies(const Cells& cells, float share) const;
};

class SkillArielAttack : public Skill {
 public:
    SkillArielAttack(BlockChar* owner, int power) : Skill(owner, power, kSupporterAims) {}

 private:
    Act act(BoardCell* target) override;
};

class SkillArielSkill : public Skill {
 public:
    SkillArielSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
};

/// Heals her side in the new area, too.
class SkillArielSuperSkill : public SkillArielSkill {
 public:
    SkillArielSuperSkill(BlockChar* owner, int power) : SkillArielSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
