#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Throws dynamite over the next cell. In the league he recovers when an enemy hero falls to him.
class HeroBomber : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnKillEnemy(BlockBase* victim) override;
};

/// What all of his bombs have in common.
class SkillBomberBlast : public Skill {
 protected:
    using Skill::Skill;
    /// Unlike other blasts it hits a wide unit in the middle once.
    void burst(BoardCell* middle);
};

class SkillBomberAttack : public SkillBomberBlast {
 public:
    SkillBomberAttack(BlockChar* owner, int power) : SkillBomberBlast(owner, power, kBomberAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// An airplane drops bombs on anyone but him: one a column, on different rows.
class SkillBomberSkill : public SkillBomberBlast {
 public:
    SkillBomberSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    Cells drawByColumn() const;
    Cells drawByRow() const;
    Act flyPast();
    Act drop(BoardCell* target);
};

/// One bomb a row, and none for his own side.
class SkillBomberSuperSkill : public SkillBomberSkill {
 public:
    SkillBomberSuperSkill(BlockChar* owner, int power) : SkillBomberSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
