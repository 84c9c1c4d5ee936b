/*
 * Copies ranking replies into the shared `RankingList`, where each kind of ranking has its own
 * list. Player rankings are ordered here by trophies, while those of heroes keep the order of the
 * reply.
 */
#include "Classes/Data/RankingList.h"
#include "Classes/Data/RecordList.h"
#include "Classes/Net/Replies.h"

namespace RV::Http::Res::Ranking {

namespace {

RankingList& rankings() {
    return *RankingList::getInstance();
}

void readPlayer(RankInfo& player, const JSON::Value& value) {
    player.set(value);
    player.heroId = JSON::getInt(value, "profileThum");
}

/// A player who is known for a hero.
void readMaster(RankInfo& master, const JSON::Value& value) {
    // `set` goes first, so that the rank and trophy written below it stand. Rank 1 suits a list of
    // the best player of each hero; `getRankingHero` numbers its list anew.
    master.set(value);
    master.rank = 1;
    master.trophy = JSON::getInt(value, "medal");
}

// The two lists are read independently, and each is ranked only if `readList` returns true for it.
void readPlayers(const JSON::Value& reply, RankingList::Ranking& now, RankingList::Ranking& before) {
    if (readList(reply, "ranking", now, readPlayer)) rankBy(&RankInfo::trophy, now);
    if (readList(reply, "prevRanking", before, readPlayer)) rankBy(&RankInfo::trophy, before);
}

}  // namespace

void getRankingTop100(const JSON::Value& reply) {
    readPlayers(reply, rankings().all, rankings().prevAll);
}

void getRankingLocalTop100(const JSON::Value& reply) {
    readPlayers(reply, rankings().local, rankings().prevLocal);
}

void getRankingHeroTop(const JSON::Value& reply) {
    readList(reply, "ranking", rankings().heroTop, readMaster);
}

void getRankingHero(const JSON::Value& reply) {
    RankingList::Ranking& masters = rankings().heroes[JSON::getInt(reply, "heroId")];
    readList(reply, "ranking", masters, readMaster);
    // Ranks follow the position in the reply, not the medals: three masters get 1, 2 and 3.
    int rank = 0;
    for (RankInfo& master : masters) master.rank = ++rank;
}

void getRankingGuild(const JSON::Value& reply) {
    readList(reply, "ranking", rankings().guilds);
}

void getSeasonChampion(const JSON::Value& reply) {
    readList(reply, "list", rankings().champions, &ChampionsInfo::set);
    rankings().championPages = JSON::getInt(reply, "totalPage");
}

}  // namespace RV::Http::Res::Ranking
