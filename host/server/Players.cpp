/*
 * Creates accounts, finds them in the world, and brings stored ones up to date. Accounts lie in
 * the world's players under their id as text, so playerOf goes straight there, while the searches
 * by nick and session walk through the players. beginner is the template for new and stored
 * accounts alike, so a top-level field added there reaches old ones once completePlayers has run.
 * What comes back points into the world itself, so a change through it changes the account.
 */
#include "host/server/Players.h"

#include "host/server/Collection.h"
#include "host/server/Secrets.h"
#include "host/server/Time.h"

namespace server {

namespace {

Json beginner() {
    return Json::parse(R"({
        "secrets": [], "session": "", "googlePlayId": "", "language": "EN",
        "answers": [],
        "level": 1, "exp": 0, "gold": 3000, "cash": 150, "profileThum": 1, "nickChangeCount": 0,
        "heart": 5, "heartLastUpdateTime": "", "sword": 3, "swordTime": "",
        "heroes": {}, "spells": {}, "runes": [], "lastRune": 0,
        "items": {"item1": 1, "item2": 1, "item3": 1, "item4": 1},
        "stage": 0, "stars": [], "episodes": [],
        "missions": {}, "quest": {"until": "", "count": 0, "gained": 0},
        "attendance": {"until": "", "days": 0}, "gifts": [], "lastGift": 0, "codes": [],
        "freeChest": {"lastUpdateTime": ""}, "freeRuneBox": "", "ad": {"level": 0, "date": ""},
        "treasureChest": {"box": 2, "remainTime": "", "adRemainTime": ""},
        "heroOffers": {"until": ""},
        "trophy": 0, "tierId": 1, "bestTrophy": 0, "bestTierId": 1, "prevTierId": 1, "win": 0, "lose": 0,
        "killpoint": 0, "killpointUpdateTime": "", "battles": [], "party": [], "games": [],
        "seasons": [], "seasonReward": 0, "seasonWin": 0, "seasonLose": 0,
        "guildId": 0, "position": 3, "guildKills": 0, "guildChests": {"until": "", "count": 0},
        "request": {"guildId": 0, "until": ""}
    })");
}

}  // namespace

Json& addPlayer(Json& world, const std::string& nick) {
    // The counter is kept in the world, so an id doesn't depend on how many players there are.
    const int id = int(world["lastPlayer"]) + 1;
    world["lastPlayer"] = id;
    Json& me = world["players"][std::to_string(id)] = beginner();
    me["id"] = id;
    me["nick"] = nick;
    me["heartLastUpdateTime"] = me["swordTime"] = now();
    // What the training gives, and with what the first level and the first rune are shown.
    for (int hero = 1; hero <= 4; ++hero) addPieces(me, kHero, hero, 5);
    addPieces(me, kSpell, 1, 0);
    addRune(me, 1);
    return me;
}

void completePlayers(Json& world) {
    for (Json& player : world["players"]) {
        Json complete = beginner();
        // Whatever the account has wins over the template, but whole fields at a time: a stored
        // quest replaces the template's quest entirely, so a field added inside it doesn't reach
        // old accounts.
        complete.update(player);
        // Earlier versions knew the latest battle only.
        if (const auto latest = complete.find("battle"); latest != complete.end()) {
            if ((*latest)["state"] != 0) complete["battles"].push_back(*latest);
            complete.erase("battle");
        }
        player = std::move(complete);
    }
}

Json* findPlayer(Json& world, const std::string& nick) {
    for (Json& player : world["players"]) {
        if (player["nick"] == nick) return &player;
    }
    return nullptr;
}

// Accounts keep the digest of a session key, not the key, so it is digested once before the
// comparing.
Json* findSession(Json& world, const std::string& key) {
    const std::string session = digest(key);
    for (Json& player : world["players"]) {
        if (player["session"] == session) return &player;
    }
    return nullptr;
}

Json& playerOf(Json& world, int id) {
    const auto place = world["players"].find(std::to_string(id));
    require(place != world["players"].end());
    return *place;
}

}  // namespace server
