#pragma once

#include "Classes/InGame/Block/BlockChar.h"

namespace RV {

/// Leaves a mushroom that blows up wherever she moves from, and calls her friends.
class HeroNamu : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    static constexpr int kMushroom = 1014;

    void init() override;
    void doPassivOnMoveOnDone() override;
};

class SkillNamuAttack : public Skill {
 public:
    SkillNamuAttack(BlockChar* owner, int power) : Skill(owner, power, kWizardAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Asks which friend shall strike: Jake around her, Margie along the diagonals or Ravie along the straight lines.
class SkillNamuSkill : public Skill {
 public:
    SkillNamuSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);
    void attackReady() override;
    /// The choice, whoever makes it. The numbers are part of the battle protocol.
    bool selectValue(int value) override;

 private:
    enum Friend { Nobody = 0, Jake = 1, Margie = 2, Ravie = 3 };

    Act act(BoardCell*) override;
    Act ask();
    void decide(Friend choice);
    Vec2 menuPlace(const Node* layer) const;
    bool showMenu(Node* layer);
    Cells reachForAI(BoardCell* from);
    std::string motion(const char* step) const;
    Act swing(int strength);
    Act shoot(int strength);
    Act strikeLightning(int strength);

    Friend friend_ = Nobody, friendOfAI_ = Nobody;
};

/// The same friend strikes several times, each time weaker.
class SkillNamuSuperSkill : public SkillNamuSkill {
 public:
    SkillNamuSuperSkill(BlockChar* owner, int power) : SkillNamuSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
