#pragma once

#include "host/server/Call.h"

/// The server's own people, whom nobody plays. They fill the rankings and the guilds.
namespace server {

/// What there is before the first player comes.
Json newWorld();
bool isResident(const Json& player);
/// Players have shown themselves. Residents stay away now and then.
bool isHereToday(const Json& player);
/// Somebody for a player who brings this to a battle and finds nobody else. Friends come from the player's guild; null
/// when none of them is there.
Json residentFor(const Json& world, const Json& opponent, bool isFriend = false);

}  // namespace server
