#pragma once

#include "host/server/Call.h"

namespace server {

/// The first stages come before the league.
inline bool isLeagueOpen(const Json& me) {
    return me["stars"].size() >= 5;
}

}  // namespace server
