#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Calls illusions, which grow stronger with every enemy hero that he kills.
class HeroUkong : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnKillEnemy(BlockBase* victim) override;
};

class SkillUkongAttack : public Skill {
 public:
    SkillUkongAttack(BlockChar* owner, int power) : Skill(owner, power, kWarriorAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// An illusion on every free cell around him strikes the weakest enemy hero next to it.
class SkillUkongSkill : public Skill {
 public:
    SkillUkongSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    struct Illusion {
        BoardCell* cell;
        Weak<Node> shown;
    };

    Act act(BoardCell*) override;
    Act call();
    std::vector<Illusion> settle() const;
    void strikeFrom(const Illusion& illusion);
    Act showStrike(Illusion illusion, const BoardCell* target) const;
    Node* showMotion(const std::string& prefix, const BoardCell* from, const BoardCell* to) const;
    void heal();
};

/// Heals him, too.
class SkillUkongSuperSkill : public SkillUkongSkill {
 public:
    SkillUkongSuperSkill(BlockChar* owner, int power) : SkillUkongSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
