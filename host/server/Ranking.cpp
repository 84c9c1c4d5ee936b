/*
 * Answers the game's requests for rankings of players, masters of heroes, guilds and past seasons.
 * Each request gathers its rows afresh from the world, and best then sorts them by one column and
 * cuts the list. Rows of players come from rowOf; playersOfSeason and mastersOf add or replace
 * columns on top of it.
 */
#include <algorithm>

#include "host/server/Guilds.h"
#include "host/server/Tables.h"

namespace server {

namespace {

constexpr size_t kPlaces = 100, kHeroPlaces = 30, kSeasonsOfAPage = 5;

// Guild columns fall back to 0 and an empty name when the guild lacks them. guildOf has to give an
// object even then, as value() throws on anything else.
Json rowOf(const Json& world, const Json& player) {
    const Json& guild = guildOf(world, player);
    return {{"nick", player["nick"]},     {"level", player["level"]},           {"profileThum", player["profileThum"]},
            {"trophy", player["trophy"]}, {"emblem", guild.value("emblem", 0)}, {"guildName", guild.value("name", "")}};
}

/// The highest numbers of a column come first.
Json best(Json rows, const char* column, size_t places) {
    // Rows with equal numbers keep the order in which they were gathered. Each row needs the
    // column, since a const Json can't make up a missing one.
    std::stable_sort(rows.begin(), rows.end(), [&](const Json& a, const Json& b) { return a[column] > b[column]; });
    if (rows.size() > places) rows.erase(rows.begin() + static_cast<long>(places), rows.end());
    return rows;
}

/// With the trophies that they had at the end of a season.
Json playersOfSeason(const Json& world, int season) {
    Json rows = Json::array();
    for (const Json& player : world["players"]) {
        for (const Json& record : player["seasons"]) {
            if (record["season"] != season) continue;
            rows.push_back(rowOf(world, player));
            // Nick, level and guild are today's; only the trophies go back to that season. The
            // language is there for the filter in players.
            rows.back().update({{"trophy", record["trophy"]}, {"language", player["language"]}});
        }
    }
    return rows;
}

// An empty language lets everybody in. The previous ranking takes the season before the world's
// current one, and leaves out whoever has no record of it.
Json players(const Call& call, const std::string& language) {
    Json now = Json::array(), before = Json::array();
    for (const Json& player : call.world["players"]) {
        if (language.empty() || player["language"] == language) now.push_back(rowOf(call.world, player));
    }
    for (const Json& player : playersOfSeason(call.world, int(call.world["season"]) - 1)) {
        if (language.empty() || player["language"] == language) before.push_back(player);
    }
    return {{"ranking", best(now, "trophy", kPlaces)}, {"prevRanking", best(before, "trophy", kPlaces)}};
}

Json getRankingTop100(const Call& call) {
    return players(call, "");
}

Json getRankingLocalTop100(const Call& call) {
    return players(call, call.me["language"]);
}

Json mastersOf(const Json& world, const std::string& hero, size_t places) {
    Json rows = Json::array();
    for (const Json& player : world["players"]) {
        const auto card = player["heroes"].find(hero);
        const int medals = card == player["heroes"].end() ? 0 : card->value("medal", 0);
        // Without the card or without medals there is no place, so a hero that nobody has medals
        // with gives an empty list and is missing from getRankingHeroTop.
        if (medals == 0) continue;
        rows.push_back(rowOf(world, player));
        rows.back().update({{"heroId", std::stoi(hero)}, {"medal", medals}});
    }
    return best(rows, "medal", places);
}

Json getRankingHeroTop(const Call& call) {
    Json masters = Json::array();
    for (const auto& [hero, row] : rows("Hero")) {
        for (const Json& master : mastersOf(call.world, std::to_string(hero), 1)) masters.push_back(master);
    }
    return {{"ranking", masters}};
}

Json getRankingHero(const Call& call) {
    const int hero = call.number("heroId");
    return {{"heroId", hero}, {"ranking", mastersOf(call.world, std::to_string(hero), kHeroPlaces)}};
}

Json getRankingGuild(const Call& call) {
    Json guilds = Json::array();
    for (const Json& guild : call.world["guilds"]) guilds.push_back(guildView(call.world, guild, call.me));
    return {{"ranking", best(guilds, "totalTrophy", kPlaces)}};
}

Json getSeasonChampion(const Call& call) {
    Json champions = Json::array();
    // Every season that somebody has played has one, down to the first.
    for (int season = int(call.world["season"]) - 1;; --season) {
        const Json three = best(playersOfSeason(call.world, season), "trophy", 3);
        if (three.empty()) break;
        Json& row = champions.emplace_back(Json{{"season", season}});
        // With fewer than three players the later places are missing from the row.
        for (size_t place = 0; place < three.size(); ++place) {
            row[std::array{"first", "second", "third"}[place]] = three[place];
        }
    }
    // Pages count from 1, and lower numbers give the first. With 12 champions there are (12 + 4) /
    // 5 = 3 pages; the third starts at index 10 and shows two, and a fourth would be empty.
    const size_t page = static_cast<size_t>(std::max(1, call.number("page"))), first = (page - 1) * kSeasonsOfAPage;
    Json shown = Json::array();
    for (size_t i = first; i < std::min(champions.size(), first + kSeasonsOfAPage); ++i) shown.push_back(champions[i]);
    return {{"list", shown}, {"totalPage", (champions.size() + kSeasonsOfAPage - 1) / kSeasonsOfAPage}};
}

}  // namespace

const Operations kRanking{
    {"/ranking/getRankingTop100", getRankingTop100},   {"/ranking/getRankingLocalTop100", getRankingLocalTop100},
    {"/ranking/getRankingHeroTop", getRankingHeroTop}, {"/ranking/getRankingHero", getRankingHero},
    {"/ranking/getRankingGuild", getRankingGuild},     {"/ranking/getSeasonChampion", getSeasonChampion},
};

}  // namespace server
