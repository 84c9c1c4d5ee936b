#pragma once

#include <map>
#include <vector>

#include "Classes/Data/GuildInfo.h"
#include "Classes/Data/RankInfo.h"
#include "Classes/Util/Singleton.h"

namespace RV {

struct RankingList : Singleton<RankingList> {
    using Ranking = std::vector<RankInfo>;

    // The best first, of this season and of the one before.
    Ranking all, prevAll;
    Ranking local, prevLocal;

    Ranking heroTop;                // the best player of each hero
    std::map<int, Ranking> heroes;  // by hero id
    std::vector<GuildInfo> guilds;

    std::vector<ChampionsInfo> champions;
    int championPages = 0;
};

}  // namespace RV
