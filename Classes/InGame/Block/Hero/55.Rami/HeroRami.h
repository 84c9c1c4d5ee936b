#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Fires rockets at all enemy heroes. The last one of a side is stronger for the rest of the battle.
class HeroRami : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    float doPassivOnTeamReady() override;
};

/// Reaches two cells far.
class SkillRamiAttack : public Skill {
 public:
    SkillRamiAttack(BlockChar* owner, int power) : Skill(owner, power, kGunnerAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// A rocket for every enemy hero. For each who falls, the weakest of the others gets one more.
class SkillRamiSkill : public Skill {
 public:
    SkillRamiSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    Act fireBonus(int damage);
    Act launch(BoardCell* target, int damage);
    Act launchBonus(BoardCell* target, int damage);
    Act flyRocket(BoardCell* target, const char* smoke);

    // Of the running action.
    int kills_ = 0;
};

/// Stronger rockets.
class SkillRamiSuperSkill : public SkillRamiSkill {
 public:
    SkillRamiSuperSkill(BlockChar* owner, int power) : SkillRamiSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
