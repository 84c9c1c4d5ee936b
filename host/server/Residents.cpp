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

constexpr int kBestTrophies = 3300, kBestLevel = 15, kEpic = 4;

/// Of somebody's heroes and spell, who has so many trophies.
int levelAt(int trophies) {
    return std::clamp(1 + (kBestLevel - 1) * trophies / kBestTrophies, 1, kBestLevel);
}

/// Share of the hit points that residents bring against a player with so many trophies. They always play equally well,
/// so whoever is new meets frail ones. With these, beginners win two of their first three battles, and casual players
/// ever fewer on their way up, until it is half of them at the top.
double powerAgainst(int trophies) {
    constexpr double kLeast = 0.13, kMore = 0.65, kHalfway = 800;
    const int reached = std::max(0, trophies);
    return kLeast + kMore * reached / (reached + kHalfway);
}

/// No beginner has epic heroes.
int heroOf(int place, int number, int trophies) {
    const int heroes = static_cast<int>(rows("Hero").size());
    int hero = (place * 5 + number * 13) % heroes + 1;
    while (trophies < 400 && row("Hero", hero)["GRADE"] == kEpic) hero = hero % heroes + 1;
    return hero;
}

/// The best come first, and fill the guilds. The last are beginners, as the player's first opponents should be.
void addResident(Json& world, const std::string& nick, int place) {
    Json& me = addPlayer(world, nick);
    const int trophies = kBestTrophies - 104 * place, level = 30 - 4 * place / 5, heroLevel = levelAt(trophies);
    for (int i = 0; i < 4; ++i) {
        const int hero = heroOf(place, i, trophies);
        me["heroes"][std::to_string(hero)] = {{"level", heroLevel}, {"cur_piece", 0}, {"medal", trophies / 10 - i}};
        me["party"].push_back({{"heroId", hero}, {"level", heroLevel}});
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

Json residentFor(const Json& world, const Json& opponent, bool isFriend) {
    // One of the three whose trophies come closest, so that a player meets others, too.
    const int trophies = opponent.value("trophy", 0);
    std::vector<const Json*> residents;
    for (const Json& player : world["players"]) {
        const bool isMember = player["guildId"] == opponent["guildId"] && isHereToday(player);
        if (isResident(player) && (isMember || !isFriend)) residents.push_back(&player);
    }
    if (residents.empty()) return {};
    std::ranges::sort(residents, {}, [&](const Json* player) { return std::abs(int((*player)["trophy"]) - trophies); });
    const Json& resident = *residents[randomFrom(0, std::min<int>(3, std::ssize(residents)) - 1)];
    Json data = profile(world, resident), party = Json::array();
    // A level that the player has paid for tells, but nobody is out of reach.
    const auto levelNextTo = [own = levelAt(resident["trophy"])](int theirs) {
        constexpr int kMostApart = 2;
        return std::clamp(own, std::max(1, theirs - kMostApart), theirs + kMostApart);
    };
    for (const Json& hero : opponent["party"]) {
        party.push_back(
            {{"id", data["party"].at(party.size())["heroId"]}, {"level", levelNextTo(hero.at("level"))}, {"skin", 1}});
    }
    const int spellLevel = opponent.value("/spell/level"_json_pointer, 1);
    data.update({{"party", party},
                 {"power", powerAgainst(trophies)},
                 {"spell", {{"id", randomFrom(1, 8)}, {"level", levelNextTo(spellLevel)}}},
                 {"spellTurn", randomFrom(2, 4)}});
    return data;
}

}  // namespace server
