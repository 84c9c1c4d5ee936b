#pragma once

#include "host/server/Call.h"

namespace server {

enum Position { Master = 1, CoMaster = 2, Member = 3 };

/// Takes name, language, msg, emblem, joinType and joinTrophy.
Json& addGuild(Json& world, const Json& about);
void join(Json& player, int guildId, Position position);
/// The player's; empty without one.
const Json& guildOf(const Json& world, const Json& player);
/// Refuses ids that none has.
Json& guildById(Json& world, int id);
/// Refuses players without a guild.
Json& myGuild(const Call& call);

/// As the client reads it. `me` may have asked to join.
Json guildView(const Json& world, const Json& guild, const Json& me);
/// Fits the replies of the guild and of its chat.
Json killBox(const Json& guild, const Json& me);
void addGuildKills(Json& world, Json& me, int kills);

}  // namespace server
