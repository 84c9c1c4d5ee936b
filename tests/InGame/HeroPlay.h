#pragma once

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "tests/InGame/BattleTest.h"

/// 'H' is this hero, the player's only one.
inline BattleSetup withHero(int id) {
    return {.rail = "r b g y", .letters = {{'H', ours(id)}}};
}

template <class Hero = RV::BlockChar>
Hero& hero() {
    return static_cast<Hero&>(*RV::teams().getTeamInfo(1)->units.front());
}

/// Chooses a cell among the boxes on show; without one the last of them.
inline void choose(RV::BoardCell* target = nullptr) {
    RV::BlockChar& unit = hero();
    if (unit.attackBoxMarkers.empty()) return;
    if (!target) target = unit.attackBoxMarkers.back().cell;
    if (unit.state == RV::BlockState::AimAttack) return unit.attack(target);
    unit.state == RV::BlockState::AimSkill ? unit.skillSelectTarget(target) : unit.superSkillSelectTarget(target);
}

/// The hero has landed; for a skill, its button is pressed. False when the skill is refused: then the attack still
/// waits for its target.
inline bool makeReady(RV::SkillKind kind) {
    RV::BlockChar& unit = hero();
    unit.attackTimes = 1;
    RV::currentBoard()->takeUp(unit);
    unit.attackSkill->attackReady();
    if (kind == RV::SkillKind::Attack) return true;
    unit.spGauge = kind == RV::SkillKind::Skill ? unit.skillCost : unit.superSkillCost;
    unit.skill();
    return unit.currentSkill != unit.attackSkill;
}

/// Acts as a player does, and chooses a box.
inline void use(RV::SkillKind kind, RV::BoardCell* target = nullptr) {
    ASSERT_TRUE(makeReady(kind)) << "there is nothing to aim the skill at";
    choose(target);
}
