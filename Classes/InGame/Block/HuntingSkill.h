#pragma once

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/HeroTools.h"

namespace RV {

/// A skill that the AI aims at the weakest enemy hero.
class HuntingSkill : public Skill {
 public:
    using Skill::Skill;
    BoardCell* selectSkillTarget() const override { return cellOf(weakestEnemyHero(*owner)); }
};

}  // namespace RV
