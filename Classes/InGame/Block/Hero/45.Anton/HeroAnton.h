#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Punches sideways. Every ally who falls makes him stronger.
class HeroAnton : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassiveOnAllyDead() override;
    void doPassivOnDead() override { growAllies(); }

    int strengthOf(int power) const { return raised(power, grief_); }

    /// The heroes of his side turn into small figures, which whirl with him.
    void shrinkAllies();
    void growAllies();
    std::vector<Weak<BlockChar>> minis;

 private:
    bool isMourned() const override { return false; }

    float grief_ = 0;
};

class SkillAntonAttack : public Skill {
 public:
    SkillAntonAttack(BlockChar* owner, int power) : Skill(owner, power, kFighterAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Whirls several times, and so do the heroes of his side wherever they stand.
class SkillAntonSkill : public Skill {
 public:
    SkillAntonSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    void attackReady() override;

 private:
    Act act(BoardCell*) override;
    void whirl();
    void strikeAround(const BoardCell* middle);
    int rounds() const { return static_cast<int>(owner->sk(isSuper() ? 2 : 1)); }
};

/// More rounds.
class SkillAntonSuperSkill : public SkillAntonSkill {
 public:
    SkillAntonSuperSkill(BlockChar* owner, int power) : SkillAntonSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
