#pragma once

#include <string>
#include <vector>

#include "Classes/Data/BattleGains.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/UserInfo.h"

namespace RV {

/// A league battle that has been played.
struct GameInfo {
    int seq = 0;
    int win = 0;
    std::string playedTime;
    UserInfo first, second;  // each side, with its kills as kill points
};

/// The player's own, who is the first side.
struct RecentGameList : Singleton<RecentGameList> {
    std::vector<GameInfo> games;
};

/// Battles to watch, the newest first.
struct ReplayInfoList : Singleton<ReplayInfoList> {
    std::vector<GameInfo> games;
};

/// The last league battle's. The home screen counts them in and sets them back.
struct LeagueGains : Singleton<LeagueGains>, BattleGains {
    struct Medals {
        int count = 0, heroId = 0;
        bool operator==(const Medals&) const = default;
    };
    std::vector<Medals> medals;  // the best heroes
    Box keyBox = Box::None;      // filled by the battle
    int forfeited = 0;           // trophies, for battles that the player has left; not told yet
};

}  // namespace RV
