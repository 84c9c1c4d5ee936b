#pragma once

#include "host/server/Call.h"

/// What friendly matches leave in the guild's chat.
namespace server {

/// The one that the player has open, if any.
void withdrawInvitation(Json& guild, const Json& player);
/// At the start of the server, which knows no match behind them.
void withdrawInvitations(Json& world);
/// Somebody has taken it up, or nobody can any more.
void endInvitation(Json& world, int playerId, bool isTaken);
/// Each side as it came to the battle, with its "kill".
void tellResult(Json& world, int playerId, const Json& winner, const Json& loser, bool isDraw);

}  // namespace server
