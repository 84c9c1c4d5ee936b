#pragma once

#include "host/server/Call.h"

namespace server {

inline constexpr int kFullKillBox = 20;

/// From now on the player owes its result, which counts once.
void beginBattle(Json& player);
/// Without a result nothing is lost, but one that comes still counts.
void excuseFromBattle(Json& player);
/// Who comes home without having told the result has lost, until it comes after all.
void endLeftBattle(Json& player);

/// A battle between two players, for others to watch. Each side as it came, with its "kill"; the packets by number.
void addReplay(Json& world, int win, const Json& blue, const Json& red, int seed,
               const std::map<int, std::string>& packets);

}  // namespace server
