#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Strikes over the next cell. In the league the wound goes on hurting.
class HeroRed : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
};

class SkillRedAttack : public Skill {
 public:
    SkillRedAttack(BlockChar* owner, int power) : Skill(owner, power, kGunnerAims) {}

 private:
    Act act(BoardCell* target) override;
    void wound(BlockBase* unit);
};

/// Dashes at the weakest enemy heroes at once, through shields. Where there are too few of them gimmicks take their
/// place, then any blocks.
class SkillRedSkill : public Skill {
 public:
    SkillRedSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    Cells chooseTargets(size_t count) const;
    BoardCell* drawBlock() const;
    void dashAt(const BoardCell* target);
    void showStrikes(const Cells& targets);
    Dir towards(const BoardCell* target) const;
};

/// At one target more, and whoever survives is struck again.
class SkillRedSuperSkill : public SkillRedSkill {
 public:
    SkillRedSuperSkill(BlockChar* owner, int power) : SkillRedSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
