#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Drops cubes. The death of an ally gives her skill points.
class HeroKiko : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassiveOnAllyDead() override;

 private:
    bool isMourned() const override { return false; }
};

/// Lobs a bomb over the next cell.
class SkillKikoAttack : public Skill {
 public:
    SkillKikoAttack(BlockChar* owner, int power) : Skill(owner, power, kBomberAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Cubes blow up where they fall, then fly together and do so once more.
class SkillKikoSkill : public Skill {
 public:
    SkillKikoSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    Act combine(Cells cubes, Cells places, int strength);
    Act dropCube(BoardCell* cell, int strength, bool isHeard);
    Act throwCube(const BoardCell* from, const BoardCell* to) const;
    Act showCombined(const BoardCell* cell) const;
    Act blowUp(BoardCell* cell, int strength);
    void playThenWait(const std::string& motion);
};

/// The cubes fly together twice.
class SkillKikoSuperSkill : public SkillKikoSkill {
 public:
    SkillKikoSuperSkill(BlockChar* owner, int power) : SkillKikoSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
