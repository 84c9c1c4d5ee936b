#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

enum class MandowTotem { Attack = 1, Heal, Spirit };
inline const std::vector kAllTotems{MandowTotem::Attack, MandowTotem::Heal, MandowTotem::Spirit};

/// Calls totems, each kind once before any comes again. A few hits cannot take his HP below a floor.
class HeroMandow : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;

    MandowTotem drawTotem();
    bool mayStillDraw(MandowTotem totem) const;

 private:
    int guards_ = 0, hpFloor_ = 0;
    std::vector<MandowTotem> bag_ = kAllTotems;
};

class SkillMandowAttack : public Skill {
 public:
    SkillMandowAttack(BlockChar* owner, int power) : Skill(owner, power, kSupporterAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// A totem falls on a colour block. When it breaks, another one comes out of it, which reaches to all sides.
class SkillMandowSkill : public Skill {
 public:
    SkillMandowSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    BoardCell* selectSkillTarget() const override;

 private:
    Act act(BoardCell* target) override;
    Act land(BoardCell* target, int damage);
    void breakTotem(const BoardCell* target, const std::string& art);
    Act reachOut(BoardCell* target, MandowTotem totem, const std::string& art, int damage);
    Act touch(const BoardCell* from, BoardCell* cell, MandowTotem totem, std::string art, int damage);
    void bless(BlockBase& ally, MandowTotem totem) const;
    int totemStrength() const;
    /// What the super skill adds to all that a totem does.
    float growth() const { return isSuper() ? 1 + owner->sk(4) : 1; }

    Weak<Node> bigTotem_;
    std::vector<Weak<Node>> smallTotems_;
};

/// The totems do more.
class SkillMandowSuperSkill : public SkillMandowSkill {
 public:
    SkillMandowSuperSkill(BlockChar* owner, int power) : SkillMandowSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
