#pragma once

#include "host/server/Call.h"

/// What friendly matches leave in the guild's chat.
namespace server {

void takeBackInvitation(Json& world, int playerId, int seq);
/// Each side as it came to the battle, with its "kill".
void tellResult(Json& world, int playerId, const Json& winner, const Json& loser, bool isDraw);

}  // namespace server
