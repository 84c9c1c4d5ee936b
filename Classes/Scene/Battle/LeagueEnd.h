#pragma once

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"

/// How a league battle ends on screen.
namespace RV {

struct BattleGains;

/// Who has won, and what it brings the player.
void showBattleOverPopup(Node& layer, const BattleGains& gains);
/// Home, where the server tells what has become of the player. From a friendly match it is back to the guild.
void leaveLeagueBattle();
/// Asks before the battle is left half-way, which loses it unless it was for practice.
void showExitLeaguePopup(Node& layer);

}  // namespace RV
