#pragma once

#include <array>

#include "host/server/Call.h"

/// Whom players bring to their battles.
namespace server {

/// Everybody may play them this week.
std::array<int, 4> heroesOfWeek(long week);

// What a game names for a battle, nothing of it stronger than the account has it.
Json chosenParty(const Json& me, const Json& named);
/// The same heroes after the battle, with what they did there, as a game tells it.
Json toldParty(const Json& me, const Json& told);
Json chosenSpell(const Json& me, const Json& named);

}  // namespace server
