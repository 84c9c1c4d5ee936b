#pragma once

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "tests/InGame/BattleTest.h"

/// 'H' is this hero, the player's only one.
inline BattleSetup withHero(int id) {
    return {.rail = "r b g y", .letters = {{'H', {.type = 2, .id = id, .team = 1, .controlType = 1}}}};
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

/// Acts as a player does: the hero has landed, the skill button may be pressed, a box is chosen.
inline void use(RV::SkillKind kind, RV::BoardCell* target = nullptr) {
    RV::BlockChar& unit = hero();
    unit.attackTimes = 1;
    RV::currentBoard()->actingUnit = &unit;
    unit.attackSkill->attackReady();
    if (kind != RV::SkillKind::Attack) {
        unit.spGauge = kind == RV::SkillKind::Skill ? unit.skillCost : unit.superSkillCost;
        unit.skill();
    }
    choose(target);
}
