#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Punches whoever stands next to him. In some rounds of the league a stronger punch follows.
class HeroRedbelt : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnRoundBegin() override;
    /// Outside of the league the rounds are not counted.
    bool isSecondPunchDue() const { return passiveCount > 0 && static_cast<float>(passiveCount) >= psv(1, 1); }
};

class SkillRedbeltAttack : public Skill {
 public:
    SkillRedbeltAttack(BlockChar* owner, int power) : Skill(owner, power, kWarriorAims) {}

 private:
    Act act(BoardCell* target) override;
    Act punch(BoardCell* target, int strength);
};

/// Runs once around his row and strikes it with the rows above and below, column by column.
class SkillRedbeltSkill : public Skill {
 public:
    SkillRedbeltSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    std::vector<Cells> sweep() const;
    Act showRun();
};

/// The same with more power.
class SkillRedbeltSuperSkill : public SkillRedbeltSkill {
 public:
    SkillRedbeltSuperSkill(BlockChar* owner, int power) : SkillRedbeltSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
