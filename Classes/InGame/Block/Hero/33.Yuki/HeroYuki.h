#pragma once

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Hero/33.Yuki/GimicYukiSword.h"

namespace RV {

/// Plants her sword beside her. A chain through it calls it back, and makes her rage for one strike.
class HeroYuki : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    void init() override;
    void doPassivOnGameBegin() override;
    float doPassivOnJumpDone() override;
    float doPassivOnTeamReady() override;
    void doPassivOnDead() override;

    void setNormal();
    void setRageReady() { form_ = Form::RageReady; }
    void setRage();
    bool isRaging() const { return form_ == Form::Rage; }
    /// The rage is over, and the sword flies off to a new place.
    void toNormal();

 private:
    Act callSword();
    Act throwSword(BoardCell* target);
    Act flySword(Vec2 from, Vec2 to) const;
    void startRage();
    Node* showOnHerself(const char* effect, std::function<void()> done = {}) const;

    enum class Form { Normal, RageReady, Rage } form_ = Form::Normal;
    Weak<GimicYukiSword> sword_;
    Weak<Node> aura_;
};

/// Stronger while she is unhurt.
class SkillYuki : public Skill {
 protected:
    SkillYuki(BlockChar* owner, int power, SkillKind kind);
    HeroYuki& yuki() const { return static_cast<HeroYuki&>(*owner); }
    int strength(float bonus) const;
    /// The sword's way when she rages. `strike` is "attack" or "skill".
    void showSlash(const BoardCell* target, const char* strike) const;
};

class SkillYukiAttack : public SkillYuki {
 public:
    SkillYukiAttack(BlockChar* owner, int power) : SkillYuki(owner, power, SkillKind::Attack) {}

 private:
    Act act(BoardCell* target) override;
    Act rage(BoardCell* target);
};

/// Three strikes.
class SkillYukiSkill : public SkillYuki {
 public:
    SkillYukiSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill) : SkillYuki(owner, power, kind) {}

 private:
    Act act(BoardCell* target) override;
    Act rage(BoardCell* target);
};

/// Stronger strikes.
class SkillYukiSuperSkill : public SkillYukiSkill {
 public:
    SkillYukiSuperSkill(BlockChar* owner, int power) : SkillYukiSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
