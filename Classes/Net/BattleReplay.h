#pragma once

namespace RV {

/// Plays a league battle again that the server has kept. Nothing happens when there is none of this number.
void showBattleReplay(int seq);

}  // namespace RV
