/*
 * Settles league battles. Each player carries a short list of battles, each with a seed and a
 * state. A reported result is looked up there, turned into trophies, gold, experience, a chest,
 * medals and a record, and stored with its reply so that it counts once. beginBattle opens an
 * entry as owed; the excuse functions free it from a penalty, and endLeftBattles books those still
 * owed as losses. A result that comes after such a loss first undoes it. Replays are apart from
 * this: they lie in the world, are added by addReplay and are read by two operations.
 */
#include "host/server/Battles.h"

#include <algorithm>
#include <array>

#include "engine/system/Utf8.h"
#include "host/server/Goods.h"
#include "host/server/Guilds.h"
#include "host/server/Missions.h"
#include "host/server/Party.h"
#include "host/server/Players.h"
#include "host/server/Season.h"
#include "host/server/Tables.h"
#include "host/server/Time.h"

/// League battles: what their results change, and the records of them.
namespace server {

namespace {

constexpr int kMostKills = 20, kGamesKept = 20, kBattlesKept = 10;

/// What is known of a league battle of a player's.
enum State { Owed = 1, Excused = 2, Forfeited = 3, Told = 4 };

/// Each player reports how it went for them.
struct Result {
    // The client sends these numbers as "win", and moveInLeague takes them as an index into its
    // trophies, so their order matters.
    enum Outcome { Lost = 0, Won = 1, Drawn = 2 };

    int outcome = Lost, kills = 0;
    Json mine = {}, theirs = {};  // how each side did

    bool isWon() const { return outcome == Won; }
};

/// Comes as a text that holds JSON itself, an empty one when there was nobody.
Json sideOf(const Call& call, const char* name) {
    Json side{{"nick", ""}, {"guildName", ""}, {"info", Json::array()}};
    if (const std::string told = call.text(name); !told.empty()) side.update(readJson(told));
    for (const char* shown : {"nick", "guildName"})
        side[shown] = engine::firstCharacters(side[shown], RV::kLongestName);
    return side;
}

Result resultOf(const Call& call) {
    const int outcome = call.number("win");
    require(outcome >= Result::Lost && outcome <= Result::Drawn);
    Json mine = sideOf(call, "myTeam");
    mine["info"] = toldParty(call.me, mine["info"]);
    return {outcome, std::clamp(call.number("kill"), 0, kMostKills), mine, sideOf(call, "enemyTeam")};
}

// A loss costs 20 trophies and 2 more for each class up to the fifth: 26 in class 3, at most 30.
// Since trophies stop at 0, a player with 10 loses 10, and gainTrophy tells this real change. Gold
// and experience are only named in the reply; the caller has to grant them.
Json moveInLeague(Json& me, const Result& result) {
    const int lost = 20 + 2 * std::min(5, tierClass(me["tierId"])), trophies[] = {-lost, 30, 0};
    const int before = me["trophy"], after = std::max(0, before + trophies[result.outcome]);
    // Read before the update below, so a win pays by the tier in which it was fought.
    const int gold = result.isWon() ? tier(me["tierId"]).winGold : 0, exp = result.isWon() ? 60 : 30;
    me.update({{"trophy", after}, {"tierId", tierIdOf(after)}, {"bestTrophy", std::max(int(me["bestTrophy"]), after)}});
    if (result.outcome != Result::Drawn) {
        add(me[result.isWon() ? "win" : "lose"], 1);
        add(me[result.isWon() ? "seasonWin" : "seasonLose"], 1);
    }
    return {{"gainTrophy", after - before}, {"gainGold", gold}, {"gainExp", exp}, {"gainBonusGold", 0}};
}

/// A win opens a chest for each key.
void openKeyBox(Json& me, const Result& result, Json& reply) {
    if (!result.isWon() || kKeys.now(me) == 0) return;
    kKeys.add(me, -1);
    // The repeats set the odds: five entries of ten are box 1, three are box 2, and boxes 3 and 4
    // have one each.
    const int box = anyOf(std::array{1, 1, 1, 1, 1, 2, 2, 2, 3, 4});
    reply["keybox"] = openChest(me, box);
    reply["keybox"]["box"] = box;
}

// Falling and climbing back pays nothing, as bestTierId only rises here. It needs the tierId that
// moveInLeague has just set.
void rewardNewTier(Json& me, Json& reply) {
    if (me["tierId"] <= me["bestTierId"]) return;
    me["bestTierId"] = me["tierId"];
    const int gems = tier(me["tierId"]).firstGems;
    gain(me, {{Gems, gems}});
    reply.update({{"tierBonusType", Gems}, {"tierBonus", gems}});
}

/// Every hero of the side earns some, and they count for its record.
Json giveMedals(Json& me, const Result& result) {
    constexpr size_t kKills = 1;
    Json medals = Json::array();
    for (const Json& hero : result.mine["info"]) {
        // Four kills and a win make 5 medals; the cap of 20 comes before the extra one, so 21 is
        // the most.
        const int id = hero.at("id"),
                  count = std::clamp(int(hero.at("data").at(kKills)), 0, kMostKills) + result.isWon();
        medals.push_back({{"heroId", id}, {"medal", count}});
        const auto card = me["heroes"].find(std::to_string(id));
        // A hero without a card in the account is still listed in the reply, but has no record to
        // count in.
        if (card == me["heroes"].end()) continue;
        add((*card)["medal"], count);
        add((*card)["league_play"], 1);
        add((*card)[result.isWon() ? "league_win" : "league_lose"], 1);
    }
    return medals;
}

// Takes a copy of the result, for it writes the trophies into both sides. It has to run after
// moveInLeague to record the new trophies. An enemy whose nick findPlayer doesn't know gets 0.
void remember(const Call& call, Result result) {
    Json &me = call.me, &games = me["games"];
    const Json* enemy = findPlayer(call.world, result.theirs["nick"]);
    result.mine["trophy"] = me["trophy"];
    result.theirs["trophy"] = enemy ? (*enemy)["trophy"] : Json(0);
    const Json game{{"seq", int(me["win"]) + int(me["lose"])},
                    {"win", result.outcome},
                    {"playedTime", now()},
                    {"myInfo", result.mine.dump()},
                    {"enemyInfo", result.theirs.dump()}};
    games.insert(games.begin(), game);
    if (games.size() > kGamesKept) games.erase(kGamesKept);

    me["party"] = Json::array();
    for (const Json& hero : result.mine["info"]) {
        me["party"].push_back({{"heroId", hero.at("id")}, {"level", hero.at("level")}});
    }
}

/// The result has come after all.
void takeBackForfeit(Json& me, const Json& battle) {
    // gainTrophy is zero or negative here: a stored -26 gives 26 back. The tier stays as it is
    // until moveInLeague sets it again.
    add(me["trophy"], -int(battle["gainTrophy"]));
    for (const char* count : {"lose", "seasonLose"}) me[count] = std::max(0, int(me[count]) - 1);
}

constexpr int kNoSeed = 0;  // from a game that tells none

/// Null when there is none, or none any more.
Json* findBattle(Json& player, int seed) {
    // Searches from the back, where the newest battles are. The pointer leads into the array and
    // holds until a battle is added or dropped.
    const auto latest = [&](const auto& isMeant) -> Json* {
        auto& battles = player["battles"].get_ref<Json::array_t&>();
        const auto battle = std::find_if(battles.rbegin(), battles.rend(), isMeant);
        return battle == battles.rend() ? nullptr : &*battle;
    };
    if (seed == kNoSeed) return latest([](const Json&) { return true; });
    // A match opened by begin has no seed at first. end gives it the told seed, so the same result
    // told again finds it here.
    Json* const own = latest([&](const Json& battle) { return battle.value("seed", kNoSeed) == seed; });
    // Or the one that has begun without a seed.
    return own ? own : latest([](const Json& battle) {
        return battle.value("seed", kNoSeed) == kNoSeed && battle["state"] == Excused;
    });
}

void addBattle(Json& player, int seed, State state) {
    Json& battles = player["battles"];
    battles.push_back({{"seed", seed}, {"state", state}});
    if (battles.size() > kBattlesKept) battles.erase(0);
}

int seedOf(const Call& call) {
    return call.form.contains("seed") ? call.number("seed") : kNoSeed;
}

/// A beginner's match against the game itself, which may be left at any time.
Json begin(const Call& call) {
    addBattle(call.me, kNoSeed, Excused);
    return Json::object();
}

/// Whoever has missed the answer tells the result again, perhaps in another start of the game.
Json end(const Call& call) {
    Json& me = call.me;
    Json* const known = findBattle(me, seedOf(call));
    require(known);
    // Nothing below may add to the player's battles while this reference is in use.
    Json& battle = *known;
    if (battle["state"] == Told) return battle["reply"];
    // Reads and checks the result before anything changes, as it may refuse.
    const Result result = resultOf(call);
    // The order counts: 100 trophies, 74 after a forfeit of 26, 100 again here, then 130 by a win.
    if (battle["state"] == Forfeited) takeBackForfeit(me, battle);
    if (hasCome(me["killpointUpdateTime"])) {
        me["killpoint"] = std::min(kFullKillBox, int(me["killpoint"]) + result.kills);
    }
    addGuildKills(call.world, me, result.kills);
    if (result.isWon()) countQuest(me, Quest::WinBattles);

    Json reply = moveInLeague(me, result);
    gain(me, {{Gold, int(reply["gainGold"])}, {Exp, int(reply["gainExp"])}});
    openKeyBox(me, result, reply);
    rewardNewTier(me, reply);
    reply["medalInfo"] = giveMedals(me, result);
    remember(call, result);

    const int tierId = me["tierId"];
    reply.update({{"trophy", me["trophy"]},
                  {"tierId", tierId},
                  {"tier", tierClass(tierId)},
                  {"subTier", division(tierId)},
                  {"gem", me["cash"]},
                  {"mmr", {{"mmr", me["trophy"]}, {"curMMR", me["trophy"]}}}});
    // Comes after everything that was gained, so that the client sees the final balance.
    reply["reward"].push_back({{"result", assets(me)}});
    if (const int seed = seedOf(call); seed != kNoSeed) battle["seed"] = seed;
    battle.update({{"state", Told}, {"reply", reply}});
    return reply;
}

/// The server may have missed how it began.
Json endAgainstAI(const Call& call) {
    const int seed = seedOf(call);
    if (seed != kNoSeed && !findBattle(call.me, seed)) addBattle(call.me, seed, Excused);
    return end(call);
}

Json getRecentRecords(const Call& call) {
    return call.me["games"];
}

Json getReplayList(const Call& call) {
    Json list = Json::array();
    for (const Json& replay : call.world["replays"]) {
        const Json &blue = replay["data"]["blue"], &red = replay["data"]["red"];
        // The lowest league also shows those who are in none yet.
        if (std::max(1, tierClass(blue["tierId"])) != call.number("tier")) continue;
        list.push_back({{"seq", replay["seq"]},
                        {"win", replay["win"]},
                        {"playedTime", replay["playedTime"]},
                        {"blue", blue.dump()},
                        {"red", red.dump()}});
    }
    return list;
}

Json getReplayData(const Call& call) {
    for (const Json& replay : call.world["replays"]) {
        if (replay["seq"] == call.number("seq")) return {{"data", replay["data"]}};
    }
    throw Refusal::Unknown;
}

}  // namespace

void beginBattle(Json& player, int seed, bool isAlone) {
    addBattle(player, seed, Owed);
    player["battles"].back()["isAlone"] = isAlone;
}

void excuseFromBattle(Json& player, int seed) {
    Json* battle = findBattle(player, seed);
    if (!battle) return addBattle(player, seed, Excused);  // already open for one of the two
    // A told battle keeps its reply and a forfeited one its loss, which end still needs to take
    // back.
    if ((*battle)["state"] == Owed) (*battle)["state"] = Excused;
}

void excuseEverybody(Json& world, bool endsWithGame) {
    for (Json& player : world["players"]) {
        for (Json& battle : player["battles"]) {
            // A battle alone stays owed when the game ends along with the server, and
            // endLeftBattles later counts it as lost.
            const bool isLeft = endsWithGame && battle.value("isAlone", false);
            if (battle["state"] == Owed && !isLeft) battle["state"] = Excused;
        }
    }
}

int endLeftBattles(Json& player) {
    int lost = 0;
    for (Json& battle : player["battles"]) {
        if (battle["state"] != Owed) continue;
        const int gain = moveInLeague(player, {.outcome = Result::Lost})["gainTrophy"];
        // The real change is kept in each battle, since takeBackForfeit returns just that. Gains
        // of -24 and -10 add up to 34 lost.
        battle.update({{"state", Forfeited}, {"gainTrophy", gain}});
        lost -= gain;
    }
    return lost;
}

void addReplay(Json& world, int win, const Json& blue, const Json& red, int seed,
               const std::map<int, std::string>& packets) {
    // The client plays the members in their order, which is that of their names.
    Json events = Json::object();
    // Keys of a JSON object are sorted as text, where "10" comes before "9". With the million
    // added, 1000009 comes before 1000010.
    for (const auto& [number, packet] : packets) events[std::to_string(1000000 + number)] = packet;
    add(world["lastReplay"], 1);
    world["replays"].push_back({{"seq", world["lastReplay"]},
                                {"win", win},
                                {"playedTime", now()},
                                {"data", {{"seed", seed}, {"blue", blue}, {"red", red}, {"event", events}}}});
    if (world["replays"].size() > kGamesKept) world["replays"].erase(0);
}

const Operations kBattles{
    {"/tesselleague/battleBegin", begin},           {"/tesselleague/battleEnd", end},
    {"/tesselleague/aiBattleEnd", endAgainstAI},    {"/tesselleague/getRecentRecords", getRecentRecords},
    {"/tesselleague/getReplayList", getReplayList}, {"/tesselleague/getReplayData", getReplayData},
};

}  // namespace server
