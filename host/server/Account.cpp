/*
 * Answers the calls with which players get an account, get into it, and read or change what
 * belongs to it. create and getByGooglePlayId hand out a user key and a secret, login trades these
 * for a session key, and the world keeps only digests of secrets and session keys. The handlers of
 * the entrance find their player in the world themselves, while those that change an account later
 * work on call.me. They change the player's JSON in place and answer with what the game has to
 * know.
 */
#include "host/server/Account.h"

#include "host/server/Collection.h"
#include "host/server/Guilds.h"
#include "host/server/Mail.h"
#include "host/server/Players.h"
#include "host/server/Season.h"
#include "host/server/Secrets.h"
#include "host/server/Tables.h"
#include "host/server/Time.h"

namespace server {

namespace {

// Serves both as an operation of its own and as the start of checkVersion's reply.
Json addresses(const Call& call) {
    return {{"arena", call.address}, {"res", call.address + "/res"}};
}

Json checkVersion(const Call& call) {
    // The dot matters: "1.4" may enter, "10.2" may not.
    require(call.text("version").starts_with("1."), Refusal::OldVersion);
    Json reply = addresses(call);
    // A beginner's gems, as a present.
    reply["promotion"] = {{"tutorial_present", 1}, {"tutorial_present_type", Gems}, {"tutorial_present_value", 100}};
    return reply;
}

// An empty name and a taken one get the same refusal. Nothing is reserved, so the caller has to
// store the name at once.
std::string freeNick(const Call& call, const std::string& field) {
    const std::string nick = call.name(field);
    require(!nick.empty() && !findPlayer(call.world, nick), Refusal::NameTaken);
    return nick;
}

/// Every device has a secret of its own.
Json newKeys(Json& player) {
    // The secret itself is only in this reply. Its digest joins those of other devices, which stay
    // valid.
    const std::string secret = newSecret();
    player["secrets"].push_back(digest(secret));
    return {{"userKey", player["userKey"]}, {"secretKey", secret}};
}

Json create(const Call& call) {
    Json& me = addPlayer(call.world, freeNick(call, "nick"));
    // Must be set before newKeys, which copies it into the reply.
    me["userKey"] = newSecret();
    for (const Reward& gift : {Reward{Gold, 1000}, {Gems, 20}, {Keys, 1}}) sendGift(me, "", gift);
    return newKeys(me);
}

// Both keys have to belong to the same player, and a wrong one of either kind gets the same
// refusal. The result refers into the world, so login can write to it.
Json& whoHasKeys(const Call& call) {
    const std::string key = call.text("userKey"), secret = digest(call.text("secretKey"));
    for (Json& player : call.world["players"]) {
        const Json& secrets = player["secrets"];
        if (player["userKey"] == key && std::find(secrets.begin(), secrets.end(), secret) != secrets.end())
            return player;
    }
    throw Refusal::NoAccount;
}

/// A later login ends the one before.
Json login(const Call& call) {
    const std::string key = newSecret();
    whoHasKeys(call)["session"] = digest(key);
    return {{"sessionKey", key}};
}

// Checks the keys and stores nothing.
Json termsagree(const Call& call) {
    whoHasKeys(call);
    return Json::object();
}

Json getByGooglePlayId(const Call& call) {
    const std::string id = call.text("googlePlayId");
    for (Json& player : call.world["players"]) {
        // Players whose id has been taken away have an empty one, so an empty id in the call must
        // not find them.
        if (id.empty() || player["googlePlayId"] != id) continue;
        Json reply = newKeys(player);
        reply.update({{"nick", player["nick"]}, {"level", player["level"]}});
        return reply;
    }
    throw Refusal::NoAccount;
}

Json info(const Call& call) {
    Json& me = call.me;
    me["language"] = call.text("language");
    Json reply = profile(call.world, me);
    reply.update(assets(me));
    // The last row has the highest level, as long as the rows are in the order of their keys.
    reply.update({{"maxLevel", rows("HeroExp").rbegin()->first},
                  {"CSCode", "T" + std::to_string(int(me["id"]))},
                  {"nickChangeCount", me["nickChangeCount"]},
                  {"payingUser", 0},
                  {"freeChest", me["freeChest"]},
                  {"treasureChest", me["treasureChest"]},
                  {"tmOffset", 0},
                  {"heartPrice", kHeartPrice},
                  {"goldLimit", 9990000},
                  {"gemLimit", 990000},
                  {"runeLimit", kMostRunes}});
    return reply;
}

Json getUserInfo(const Call& call) {
    const Json* player = findPlayer(call.world, call.text("nick"));
    require(player);
    return {{"info", profile(call.world, *player)}};
}

Json heartFullCharge(const Call& call) {
    Json& me = call.me;
    const int missing = kHearts.most - kHearts.now(me);
    // The price is the same however many hearts are missing, so with none missing the call ends
    // before anything is paid.
    require(missing > 0);
    pay(me, Gems, kHeartPrice);
    kHearts.add(me, missing);
    return assets(me);
}

Json updateThum(const Call& call) {
    const int hero = call.number("thumId");
    row("Hero", hero);
    call.me["profileThum"] = hero;
    return Json::object();
}

Json changeNick(const Call& call) {
    Json& me = call.me;
    // The name is checked before it is stored, so a refusal leaves both name and count as they
    // were.
    me["nick"] = freeNick(call, "newNick");
    add(me["nickChangeCount"], 1);
    return {{"nick", me["nick"]}};
}

/// The player moves: an account that the id led to before is no longer found by it.
Json setGooglePlayId(const Call& call) {
    const std::string id = call.text("googlePlayId");
    // Empty means that an account has no id, so it can't be set as one.
    require(!id.empty());
    // Comes before the new id is stored, otherwise it would clear that one too. Afterwards at most
    // one player has the id.
    for (Json& player : call.world["players"]) {
        if (player["googlePlayId"] == id) player["googlePlayId"] = "";
    }
    call.me["googlePlayId"] = id;
    return Json::object();
}

}  // namespace

// Goes out to other players through getUserInfo, so nothing secret may be added to its list of
// names.
Json profile(const Json& world, const Json& player) {
    const Json guild = guildOf(world, player);
    // Without a guild's values the emblem is 0 and the name is empty.
    Json shown{{"tier", tierClass(player["tierId"])},
               {"heroCount", player["heroes"].size()},
               {"spellCount", player["spells"].size()},
               {"emblem", guild.value("emblem", 0)},
               {"guildName", guild.value("name", "")}};
    // The player is const here, and reading can't add a field: each of these has to exist in every
    // account.
    for (const char* name : {"nick", "level", "profileThum", "guildId", "trophy", "tierId", "win", "bestTrophy",
                             "bestTierId", "prevTierId", "party"}) {
        shown[name] = player[name];
    }
    return shown;
}

// None of these handlers touches call.me, as their callers have yet to log in.
const Operations kEntrance{
    {"/checkVersion", checkVersion},
    {"/getServerAddress", addresses},
    {RV::kGamePath + "/account/create", create},
    {RV::kGamePath + "/account/login", login},
    {RV::kGamePath + "/account/termsagree", termsagree},
    {RV::kGamePath + "/account/getByGooglePlayId", getByGooglePlayId},
};

const Operations kAccount{
    {"/account/info", info},
    {"/account/getUserInfo", getUserInfo},
    {"/account/updateThum", updateThum},
    {"/account/changeNick", changeNick},
    {"/account/setGooglePlayId", setGooglePlayId},
    {"/heart/fullCharge", heartFullCharge},
};

}  // namespace server
