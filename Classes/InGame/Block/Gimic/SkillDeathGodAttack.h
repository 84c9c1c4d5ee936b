#pragma once

#include "Classes/InGame/Block/Skill.h"

namespace RV {

/// The death god's blow. It shows on any neighbour, but hurts only heroes and colour blocks.
class SkillDeathGodAttack : public Skill {
 public:
    SkillDeathGodAttack(BlockChar* owner, int power);

 private:
    Act act(BoardCell* target) override;
};

}  // namespace RV
