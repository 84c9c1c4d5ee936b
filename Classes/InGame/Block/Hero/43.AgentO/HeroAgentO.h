#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Shoots along the straight lines, and pays back what he was dealt when the turn of his side begins. His skills turn
/// him into an orange until then, which takes less and strikes back.
class HeroAgentO : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    float explodeBomb() override;
    float doPassivOnTeamReady() override;
    void unTransform() override;
    /// From now on he is spared this share of every hit.
    void becomeOrange(float sparedShare);

 private:
    void becomeAgent();
    Act changeBack();
    Act strikeBack();
    Act payBack(Weak<BlockBase> victim);
    int counterStrength() const;

    bool isOrange_ = false;
    int debt_ = 0;
    float sparedShare_ = 0;
};

class SkillAgentOAttack : public Skill {
 public:
    SkillAgentOAttack(BlockChar* owner, int power) : Skill(owner, power, kWizardAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Every enemy hero on the line is followed by a blast around it.
class SkillAgentOSkill : public Skill {
 public:
    SkillAgentOSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    Act blastAround(const BoardCell* middle);
    Act change();
};

/// Stronger blasts, and a thicker peel.
class SkillAgentOSuperSkill : public SkillAgentOSkill {
 public:
    SkillAgentOSuperSkill(BlockChar* owner, int power) : SkillAgentOSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
