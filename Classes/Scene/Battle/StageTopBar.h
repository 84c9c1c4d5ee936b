#pragma once

#include "Classes/Util/Widgets.h"

namespace RV {

class Room;

/// Draws the top bar of an adventure stage anew, as the room needs it.
void drawTopUIAdventure(Node& layer, const Room& room, Callback onExit, Callback onItems);

/// Moves the HP of the bosses into the bar.
void drawBossGauge(Node* bar, const Room& room);

/// Tells the player that the blocks of this room don't fall down.
void showFallDirection(Node& layer, const Room& room);

}  // namespace RV
