#pragma once

#include <array>

#include "host/server/Call.h"

/// Whom players bring to their battles.
namespace server {

/// Everybody may play them this week.
std::array<int, 4> heroesOfWeek(long week);

// What a game names for a battle, nothing of it stronger than the account has it.
Json chosenParty(const Json& me, const Json& named);
Json chosenSpell(const Json& me, const Json& named);

}  // namespace server
