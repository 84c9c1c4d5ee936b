#pragma once

#include "host/server/Call.h"

namespace server {

inline constexpr int kFullKillBox = 20;

/// Only a battle that has begun can be won, and only once.
void beginBattle(Json& player);
/// Who comes home without having told the result has lost.
void endLeftBattle(Json& player);

/// A battle between two players, for others to watch. Each side as it came, with its "kill"; the packets by number.
void addReplay(Json& world, int win, const Json& blue, const Json& red, int seed,
               const std::map<int, std::string>& packets);

}  // namespace server
