#pragma once

#include "host/server/Goods.h"

namespace server {

/// Those that wait. Old ones go.
Json& giftsOf(Json& player);
/// An empty title reads as the client's own.
void sendGift(Json& player, const std::string& title, const Reward& reward);

}  // namespace server
