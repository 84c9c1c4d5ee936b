#pragma once

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Gimic/Monsters.h"

namespace RV {

/// Strikes sideways, and farther while he is weak.
class HeroTanker : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    void init() override;
    void doPassivOnHPUpdate() override;
};

class SkillTankerAttack : public Skill {
 public:
    SkillTankerAttack(BlockChar* owner, int power) : Skill(owner, power, kFighterAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// All blocks of a colour turn into dogs, which bite whoever stands beside them and are gone.
class SkillTankerSkill : public Skill {
 public:
    SkillTankerSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    BoardCell* selectSkillTarget() const override;

 private:
    using Dogs = std::vector<Weak<BlockDog>>;

    Act act(BoardCell* target) override;
    Dogs callDogs(const Cells& cells);
    bool hasPrey(const BlockDog& dog) const;
};

/// Stronger dogs.
class SkillTankerSuperSkill : public SkillTankerSkill {
 public:
    SkillTankerSuperSkill(BlockChar* owner, int power) : SkillTankerSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
