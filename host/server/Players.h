#pragma once

#include "host/server/Call.h"

namespace server {

/// With what a beginner has.
Json& addPlayer(Json& world, const std::string& nick);
/// At the start: gives accounts of before what has been added to the server since.
void completePlayers(Json& world);

// Null when there is none.
Json* findPlayer(Json& world, const std::string& nick);
Json* findSession(Json& world, const std::string& key);
/// Refuses ids that nobody has.
Json& playerOf(Json& world, int id);

}  // namespace server
