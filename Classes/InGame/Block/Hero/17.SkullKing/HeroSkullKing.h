#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Whoever falls to him rises again as a soldier of his side. Each use of a skill makes him stronger for the rest of
/// the battle, and the first one shows his other form.
class HeroSkullKing : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void transform() override;
};

class SkillSkullKingAttack : public Skill {
 public:
    SkillSkullKingAttack(BlockChar* owner, int power) : Skill(owner, power, kWarriorAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// A swing at all neighbours.
class SkillSkullKingSkill : public Skill {
 public:
    SkillSkullKingSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 protected:
    Act act(BoardCell*) override;
    void swing(int strength);
};

/// Two swings. He changes with the second one, which is stronger.
class SkillSkullKingSuperSkill : public SkillSkullKingSkill {
 public:
    SkillSkullKingSuperSkill(BlockChar* owner, int power) : SkillSkullKingSkill(owner, power, SkillKind::SuperSkill) {}
    void attackReady() override;

 private:
    Act act(BoardCell*) override;
};

}  // namespace RV
