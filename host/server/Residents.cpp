#include "host/server/Residents.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>
#include <vector>

#include "host/server/Account.h"
#include "host/server/Guilds.h"
#include "host/server/Players.h"
#include "host/server/Season.h"
#include "host/server/Tables.h"
#include "host/server/Time.h"

namespace server {

namespace {

struct GuildSeed {
    const char *name, *language, *msg;
    int emblem, joinType, joinTrophy;
};
constexpr GuildSeed kGuilds[] = {
    {"Orchard", "EN", "Everybody is welcome.", 7, 1, 0},
    {"Night Owls", "EN", "We play when others sleep.", 21, 1, 400},
    {"Old Guard", "EN", "Ask, and we will see.", 33, 2, 800},
    {"달토끼", "KR", "함께 즐겨요!", 45, 1, 0},
};
constexpr int kMembers = 7, kResidents = 32;

/// The best come first, and fill the guilds. The last are beginners, as the player's first opponents should be.
void addResident(Json& world, const std::string& nick, int place) {
    Json& me = addPlayer(world, nick);
    const int trophies = 3300 - 104 * place, level = 30 - 4 * place / 5;
    for (int i = 0; i < 4; ++i) {
        const int hero = (place * 5 + i * 13) % 56 + 1;
        me["heroes"][std::to_string(hero)] = {{"level", level / 2 + 1}, {"cur_piece", 0}, {"medal", trophies / 10 - i}};
        me["party"].push_back({{"heroId", hero}, {"level", level / 2 + 1}});
    }
    me.update({{"level", level},
               {"profileThum", me["party"].front()["heroId"]},
               {"trophy", trophies},
               {"bestTrophy", trophies},
               {"win", trophies / 20},
               {"lose", trophies / 30},
               {"tierId", tierIdOf(trophies)},
               {"bestTierId", tierIdOf(trophies)},
               {"prevTierId", tierIdOf(trophies)}});
    const int season = int(world["season"]) - 1;
    me["seasons"].push_back({{"season", season},
                             {"tierId", me["tierId"]},
                             {"tier", tierClass(me["tierId"])},
                             {"division", 1},
                             {"trophy", trophies - 17 * (place % 4)},
                             {"win", 20},
                             {"lose", 10}});
    const int guild = place / kMembers, rank = place % kMembers;
    if (guild >= int(std::size(kGuilds))) return;
    me["language"] = kGuilds[guild].language;
    join(me, guild + 1, rank == 0 ? Master : rank == 1 ? CoMaster : Member);
}

}  // namespace

Json newWorld() {
    Json world{{"players", Json::object()}, {"lastPlayer", 0}, {"guilds", Json::object()}, {"replays", Json::array()}};
    turnSeason(world);
    for (const GuildSeed& guild : kGuilds) {
        addGuild(world, {{"name", guild.name},
                         {"language", guild.language},
                         {"msg", guild.msg},
                         {"emblem", guild.emblem},
                         {"joinType", guild.joinType},
                         {"joinTrophy", guild.joinTrophy}});
    }
    int place = 0;
    for (const auto& [id, name] : rows("Nick_name")) {
        if (place < kResidents) addResident(world, name["NICK"], place++);
    }
    return world;
}

bool isResident(const Json& player) {
    return player["secrets"].empty();
}

bool isHereToday(const Json& player) {
    if (isResident(player)) return (int(player["id"]) + periodsOf(kDay)) % 4 != 0;
    return !hasCome(player["attendance"]["until"]);
}

Json residentFor(const Json& world, const Json& opponent) {
    // One of the three whose trophies come closest, so that a player meets others, too.
    const int trophies = opponent.value("trophy", 0);
    std::vector<const Json*> residents;
    for (const Json& player : world["players"]) {
        if (isResident(player)) residents.push_back(&player);
    }
    std::ranges::sort(residents, {}, [&](const Json* player) { return std::abs(int((*player)["trophy"]) - trophies); });
    Json data = profile(world, *residents.at(randomFrom(0, 2))), party = Json::array();
    for (const Json& hero : opponent["party"]) {
        // As strong as the hero in the same place.
        party.push_back({{"id", data["party"].at(party.size())["heroId"]}, {"level", hero.at("level")}, {"skin", 1}});
    }
    data.update(
        {{"party", party}, {"spell", {{"id", randomFrom(1, 8)}, {"level", 1}}}, {"spellTurn", randomFrom(2, 4)}});
    return data;
}

}  // namespace server
