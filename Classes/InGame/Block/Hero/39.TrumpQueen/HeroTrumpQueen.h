#pragma once

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Fights with playing cards. Each move leaves an armed one where she stood.
class HeroTrumpQueen : public BlockChar {
 public:
    static const HeroLook kLook;
    static std::vector<GimicKind> gimmicks();

    void init() override;
    void doPassivOnMoveOnDone() override;
    void doPassivOnDead() override;
};

class SkillTrumpQueenAttack : public Skill {
 public:
    SkillTrumpQueenAttack(BlockChar* owner, int power) : Skill(owner, power, kGunnerAims) {}

 private:
    Act act(BoardCell* target) override;
};

/// Card soldiers rise along the way of her last move: lancers next to enemy heroes, archers elsewhere. They strike the
/// weakest they can reach, and are gone.
class SkillTrumpQueenSkill : public Skill {
 public:
    SkillTrumpQueenSkill(BlockChar* owner, int power, SkillKind kind = SkillKind::Skill);

 private:
    using Soldiers = std::vector<Weak<BlockGimic>>;

    Act act(BoardCell*) override;
    Cells clearPath() const;
    bool isBesideEnemy(const BoardCell* cell) const;
    BoardCell* preyNextTo(const BoardCell* lancer) const;
    Soldiers raise(const Cells& cells, int id) const;
    Act stab(Soldiers lancers, int damage);
    Act shoot(Soldiers archers, int damage);
    Act shootOnce(Weak<BlockGimic> archer, BoardCell* target, int damage, float delay);
    void dismiss(const Soldiers& soldiers, const char* farewell) const;
};

/// Stronger soldiers.
class SkillTrumpQueenSuperSkill : public SkillTrumpQueenSkill {
 public:
    SkillTrumpQueenSuperSkill(BlockChar* owner, int power)
        : SkillTrumpQueenSkill(owner, power, SkillKind::SuperSkill) {}
};

}  // namespace RV
