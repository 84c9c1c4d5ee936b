#pragma once

#include "Classes/InGame/Block/BlockGimic.h"
#include "tests/InGame/TestHero.h"

/// 'M' is a gimmick of the AI's side.
inline BattleSetup withGimmick(int id) {
    return {.rail = "r b g y", .letters = {{'M', theirs(id, RV::BlockCategory::Gimmick)}}};
}

/// The first of that side.
inline RV::BlockBase& gimmick() {
    return *RV::teams().getTeamInfo(2)->units.front();
}

/// Lets it act as the referee does when its countdown is over.
inline void takeTurn(BattleTest& battle) {
    gimmick().pick();
    gimmick().takeTurn();
    battle.settle();
}
