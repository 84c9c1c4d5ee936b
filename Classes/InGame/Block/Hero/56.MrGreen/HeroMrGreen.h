#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Shuts a hero in a cube and vanishes with it, until his side's next turn. In every turn of it he gives skill points
/// to an ally.
class HeroMrGreen : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    float doPassivOnTeamReady() override;
    void doPassivOnRoomEnd() override;

    /// An ally gains this share of its HP when the cube opens, and he as much.
    void box(BlockChar& unit, float healing);

 private:
    Act open(BoardCell* landing);
    bool comeBack(BoardCell* landing);
    /// An ally joins its side again, and is healed.
    void release(BlockChar& unit);
    Act sharePoints();

    Weak<BlockChar> boxed_;
    float healing_ = 0;
};

class SkillMrGreenAttack : public Skill {
 public:
    SkillMrGreenAttack(BlockChar* owner, int power) : Skill(owner, power, kSupporterAims) {}

 private:
    Act act(BoardCell* target) override;
};

class SkillMrGreenSkill : public Skill {
 public:
    SkillMrGreenSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    BoardCell* selectSkillTarget() const override;

 private:
    Act act(BoardCell* target) override;
};

/// Strikes everyone around the cube, too.
class SkillMrGreenSuperSkill : public SkillMrGreenSkill {
 public:
    SkillMrGreenSuperSkill(BlockChar* owner, int power) : SkillMrGreenSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
