#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Two casters shown as one hero. Their water runs along a straight line, and grows outside of adventures with everyone
/// it finds.
class HeroAryAndMory : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
};

class SkillAryAndMoryAttack : public Skill {
 public:
    SkillAryAndMoryAttack(BlockChar* owner, int power) : Skill(owner, power, kWizardAims) {}

 private:
    Act act(BoardCell* target) override;
    void strikeOneByOne(const Cells& path);
    int grownPower(int found) const;
};

/// Meteors of water on one enemy, who then loses some skill points.
class SkillAryAndMorySkill : public Skill {
 public:
    SkillAryAndMorySkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    void attackReady() override;
    BoardCell* selectSkillTarget() const override;

 private:
    Act act(BoardCell* target) override;
    size_t drawWay();
    Act dropMeteor(BoardCell* target, size_t way);
    void drain(const BoardCell* target) const;

    std::vector<size_t> pouch_;  // what one use leaves in it is there for the next
};

/// More meteors, and a greater loss.
class SkillAryAndMorySuperSkill : public SkillAryAndMorySkill {
 public:
    SkillAryAndMorySuperSkill(BlockChar* owner, int power)
        : SkillAryAndMorySkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
