#pragma once

#include "Classes/InGame/Block/HuntingSkill.h"

namespace RV {

/// Throws lightning over the next cell. May answer the attack of a hero who strikes from afar.
class HeroZeus : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    float explodeBomb() override;

 private:
    Weak<BlockBase> offender_;
};

class SkillZeusAttack : public Skill {
 public:
    SkillZeusAttack(BlockChar* owner, int power) : Skill(owner, power, kBomberAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Bolt after bolt at one enemy hero, then at the next one; at the end he calls the heroes of his side to him.
class SkillZeusSkill : public HuntingSkill {
 public:
    SkillZeusSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    Act throwBolts(BoardCell* target);
    Act recallAllies();
    Act recall(Weak<BlockBase> ally);
    Act blastAround();
};

/// Ends in a blast around him.
class SkillZeusSuperSkill : public SkillZeusSkill {
 public:
    SkillZeusSuperSkill(BlockChar* owner, int power) : SkillZeusSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
