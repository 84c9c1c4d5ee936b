#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Fires beams along the straight lines. His skills turn him into a bomb, which goes off when his side's next turn
/// begins.
class HeroD3000 : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    float doPassivOnTeamReady() override;
    void becomeBomb();

 private:
    Act blowUp();

    bool isBomb_ = false;
};

class SkillD3000Attack : public Skill {
 public:
    SkillD3000Attack(BlockChar* owner, int power) : Skill(owner, power, kWizardAims) {}

 private:
    Act act(BoardCell* target) override;
};

class SkillD3000Skill : public Skill {
 public:
    SkillD3000Skill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
};

/// The same; the bomb is stronger.
class SkillD3000SuperSkill : public SkillD3000Skill {
 public:
    SkillD3000SuperSkill(BlockChar* owner, int power) : SkillD3000Skill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
