#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Slashes along rays. Once he has become weak he is a werewolf for the rest of the battle.
class HeroA_Hellsing : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    float doPassivOnBeginRealign() override;

 private:
    Act changeForm();
};

class SkillA_HellsingAttack : public Skill {
 public:
    SkillA_HellsingAttack(BlockChar* owner, int power) : Skill(owner, power, kArcherAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Three rays above him, or three below.
class SkillA_HellsingSkill : public Skill {
 public:
    SkillA_HellsingSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill, Aim aim = Aim::Cell);

 protected:
    Act act(BoardCell* target) override;
    Act sweep(DirOrder dirs);
};

/// All six.
class SkillA_HellsingSuperSkill : public SkillA_HellsingSkill {
 public:
    SkillA_HellsingSuperSkill(BlockChar* owner, int power)
        : SkillA_HellsingSkill(owner, power, SkillKind::SuperSkill, Aim::None) {
        area = nullptr;
    }

 private:
    Act act(BoardCell*) override;
};

}  // namespace RV
