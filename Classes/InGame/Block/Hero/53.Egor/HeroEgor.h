#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Fires sideways, and leaves a bomb wherever he moves from.
class HeroEgor : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    static constexpr int kBombId = 1015;

    void init() override;
    void doPassivOnMoveOnDone() override;
};

/// Reaches two cells; the near one takes less.
class SkillEgorAttack : public Skill {
 public:
    SkillEgorAttack(BlockChar* owner, int power) : Skill(owner, power, kFighterAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Makes rocket pads of the longest chain from a colour block. Each fires at an enemy hero.
class SkillEgorSkill : public Skill {
 public:
    SkillEgorSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    Cells padsFrom(BoardCell* first) const;
    Cells drawTargets(size_t count) const;
    Act launch(BoardCell* pad, BoardCell* target, int damage);
    std::string art(const char* part) const;
};

/// Larger rockets.
class SkillEgorSuperSkill : public SkillEgorSkill {
 public:
    SkillEgorSuperSkill(BlockChar* owner, int power) : SkillEgorSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
