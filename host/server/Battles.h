#pragma once

#include "host/server/Call.h"

namespace server {

inline constexpr int kFullKillBox = 20;

/// A league battle is known by its seed. From now on the player owes the result, which counts once.
void beginBattle(Json& player, int seed, bool isAlone);
/// Without a result nothing is lost, but one that comes still counts.
void excuseFromBattle(Json& player, int seed);
/// No battle outlives the server. But whoever has ended it together with the game has left a battle that was theirs
/// alone.
void excuseEverybody(Json& world, bool endsWithGame);
/// Who comes home without having told a result has lost, until it comes after all. Returns the trophies that it cost.
int endLeftBattles(Json& player);

/// A battle between two players, for others to watch. Each side as it came, with its "kill"; the packets by number.
void addReplay(Json& world, int win, const Json& blue, const Json& red, int seed,
               const std::map<int, std::string>& packets);

}  // namespace server
