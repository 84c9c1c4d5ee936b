#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// A baby dragon. His skills make him a grown one for some of his side's turns: he takes four cells, nothing harms him,
/// and he does not act.
class HeroRagoon : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void comboReady() override;
    void updateAttackTimes() override;
    float doPassivOnTeamReady() override;

    /// He is in the air then, and holds no cell.
    void transform() override;
    void unTransform() override;

 private:
    int turnsLeft_ = 0;
};

/// Lobs fire over the next cell.
class SkillRagoonAttack : public Skill {
 public:
    SkillRagoonAttack(BlockChar* owner, int power) : Skill(owner, power, kBomberAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Pays with HP, grows, lands on the weakest enemy and burns everyone around him.
class SkillRagoonSkill : public Skill {
 public:
    SkillRagoonSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
    int strength() const;
    void payHp();
    Act takeOff();
    Act flyTo(BoardCell* corner);
    void land(const Cells& square, int damage);
    Act bringOthersBack();
    Act breatheFire();
};

/// Quicker, and harder.
class SkillRagoonSuperSkill : public SkillRagoonSkill {
 public:
    SkillRagoonSuperSkill(BlockChar* owner, int power) : SkillRagoonSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
