#pragma once

#include "host/server/Call.h"

namespace server {

/// What everybody may know of a player.
Json profile(const Json& world, const Json& player);

}  // namespace server
