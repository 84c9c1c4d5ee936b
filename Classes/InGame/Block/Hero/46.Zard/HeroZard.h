#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Strikes along the diagonals. Her skills turn her into a lamp, out of which a genie comes in the enemy's turn: it
/// strikes all around when the turn of her side begins. As herself she may answer the attack of a hero beside her.
class HeroZard : public BlockChar {
 public:
    static const HeroLook kLook;

    enum class Form { Zard, Lamp, SuperLamp, Genie, SuperGenie };

    void init() override;
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    float doPassivOnBeginRealign() override;
    float doPassivOnTeamReady() override;
    void unTransform() override { become(Form::Zard); }
    Act hideInLamp(Form lamp);

 private:
    void become(Form form);
    void showSmoke() const;
    Act strikeBack(Weak<BlockBase> offender);
    Act callGenie();
    Act strikeAsGenie();
    Act endAsGenie();
    int genieStrength() const;

    Form form_ = Form::Zard;
    Weak<BlockBase> offender_;
};

class SkillZardAttack : public Skill {
 public:
    SkillZardAttack(BlockChar* owner, int power) : Skill(owner, power, kAssassinAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Strikes along all diagonals at once.
class SkillZardSkill : public Skill {
 public:
    SkillZardSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell*) override;
};

/// A stronger strike, and a stronger genie.
class SkillZardSuperSkill : public SkillZardSkill {
 public:
    SkillZardSuperSkill(BlockChar* owner, int power) : SkillZardSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
