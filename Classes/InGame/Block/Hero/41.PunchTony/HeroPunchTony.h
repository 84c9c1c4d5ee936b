#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// A boxer. A punch may be followed by a stronger one.
class HeroPunchTony : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
};

class SkillPunchTonyAttack : public Skill {
 public:
    SkillPunchTonyAttack(BlockChar* owner, int power) : Skill(owner, power, kWarriorAims) {}
    void attackReady() override;

 private:
    Act act(BoardCell* target) override;
    Act punch(BoardCell* target, int strength);
};

/// Punches an enemy hero off the board; the shock runs on behind it. The hero comes back on a random colour block.
class SkillPunchTonySkill : public Skill {
 public:
    SkillPunchTonySkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    Act knockOut(BoardCell* target, int shock);
    void sendFlying(BlockBase& hero, const BoardCell* last, Dir dir, int cells);
    Act putBack(Weak<BlockBase> hero, BoardCell* stood);
};

/// A harder punch.
class SkillPunchTonySuperSkill : public SkillPunchTonySkill {
 public:
    SkillPunchTonySuperSkill(BlockChar* owner, int power) : SkillPunchTonySkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
