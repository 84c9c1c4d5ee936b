#pragma once

#include <string>
#include <vector>

#include "host/server/Call.h"

/// The server's own people talk in their guilds: among themselves, and with the players there.
namespace server {

struct Saying {
    const Json* member;
    std::string text, time;
};
/// What they have said since somebody last looked.
std::vector<Saying> newSayings(Json& world, Json& guild);

/// In a few seconds somebody will react.
void welcome(Json& guild, const Json& newcomer);
void answer(Json& guild, const std::string& message);

}  // namespace server
