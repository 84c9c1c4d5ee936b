#pragma once

#include "Classes/Util/Widgets.h"

namespace RV {

class BlockChar;

/// The heroes and spells of both sides around the board, their timers, and in a replay its speed. Calls back once all
/// of it has come in.
void drawTopUIBattle(Node& layer, const Callback& onShown);
/// A hero has left the bench, where a panel keeps the place for them.
void seatNewcomer(Node& layer, BlockChar& hero);
void hideTopUIBattle(Node& layer);

/// Tells whose turn it is when nobody has touched the board for a while. Call it at each touch.
void updateCurrentTurnText(Node& layer);

}  // namespace RV
