#pragma once

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Hero/38.Tana/TanaIllusion.h"

namespace RV {

/// Fights from the shadows. When she becomes weak she leaves an illusion of herself, and recovers if it lasts until
/// her side's next turn.
class HeroTana : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    void init() override;
    void setBoardCell(BoardCell* cell) override;
    void idle() override;
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void updateAttackTimes() override;
    float doPassivOnTeamReady() override;
    float doPassivOnBeginRealign() override;

    /// Off the board until her side's next turn. So many times a battle.
    bool canHide() const { return static_cast<float>(timesHidden_) < sk(2); }
    void hideInTheShadows();

    int markedHeroId = 0;  // whom she struck last

 private:
    void showFromTheShadows(BoardCell* cell);
    void showMark() const;
    float absorbIllusion();
    Act recover(Weak<Node> light);
    Act leaveIllusion();

    bool isHidden_ = false;
    int timesHidden_ = 0;
    Weak<GimicTanaIllusion> illusion_;
};

/// Each further blow at the same hero makes her attacks stronger for good.
class SkillTanaAttack : public Skill {
 public:
    SkillTanaAttack(BlockChar* owner, int power) : Skill(owner, power, kAssassinAims) {}

 private:
    Act act(BoardCell* target) override;
    void gainShadow(const BoardCell* target);
};

/// Strikes, then hides.
class SkillTanaSkill : public Skill {
 public:
    SkillTanaSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    Act act(BoardCell* target) override;
    Act showDash(BoardCell* target);
};

/// A stronger blow.
class SkillTanaSuperSkill : public SkillTanaSkill {
 public:
    SkillTanaSuperSkill(BlockChar* owner, int power) : SkillTanaSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
