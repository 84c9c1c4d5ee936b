/*
 * Holds one row of a player ranking, and a season with its three best rows, each filled from a
 * JSON object.
 */
#pragma once

#include <string>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"

namespace RV {

struct RankInfo {
    // Not read by set. It follows from the order of a list, as rankBy numbers it.
    int rank = 0;
    std::string nick;
    int level = 0, heroId = 0, emblem = 0;
    std::string guildName;
    int trophy = 0;

    void set(const JSON::Value& value) {
        Fields read(value);
        read("nick", nick)("level", level)("heroId", heroId)("emblem", emblem);
        read("guildName", guildName)("trophy", trophy);
    }
};

/// The best three of a season.
struct ChampionsInfo {
    int season = 0;
    RankInfo first, second, third;

    void set(const JSON::Value& value);
};

}  // namespace RV
