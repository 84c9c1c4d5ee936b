#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Throws a mace. Whenever he reaches several enemies at once, he gains skill points at the end of the action.
class HeroOrga : public BlockChar {
 public:
    static const HeroLook kLook;

    void init() override;
    void doPassivOnMultiShot() override;
    /// False when there is nothing to gain.
    bool rewardMultiShot();

 private:
    int shots_ = 0;  // 1 for a double shot, 2 for a triple one
};

/// Along a diagonal.
class SkillOrgaAttack : public Skill {
 public:
    SkillOrgaAttack(BlockChar* owner, int power) : Skill(owner, power, kArcherAims) {}

 private:
    Act act(BoardCell* target) override;
    Act showMace(const BoardCell* target) const;
};

/// Every enemy hero on its way splits the mace in two, which fly on to the sides and hit harder; and so once more.
class SkillOrgaSkill : public Skill {
 public:
    SkillOrgaSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    struct Mace {
        BoardCell* from;
        Dir dir;
        Weak<Node> shown = {};
    };
    using Maces = std::vector<Mace>;
    using Generations = std::array<Maces, 4>;  // the last one stays empty

    Act act(BoardCell* target) override;
    Maces split(const Maces& maces) const;
    void throwAll(Maces& maces, const Cells& allCells, int strength);
    Act charge(Maces halves) const;
    Act takeBack(Generations generations) const;
    void showReturn(const Mace& mace) const;
    void playThrow(const BoardCell* target);
    FxStyle style(const Mace& mace) const;
    std::string art(const char* part) const;
    static Cells pathsOf(const Maces& maces);
};

/// Stronger from the start.
class SkillOrgaSuperSkill : public SkillOrgaSkill {
 public:
    SkillOrgaSuperSkill(BlockChar* owner, int power) : SkillOrgaSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
