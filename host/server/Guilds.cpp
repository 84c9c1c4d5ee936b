/*
 * Answers the /guild/ requests and keeps the rules of guilds for the rest of the server. A guild
 * stores no list of its members: each player carries a "guildId", a "position" and one "request",
 * and members, requests and sums are found by walking through all players. Entering and leaving
 * both go through join, where guild 0 means none. What only leaders may do passes ledGuild first,
 * in which a lower position stands higher. Weekly counts carry an "until" and read as 0 once it
 * has come, so no job has to clear them.
 */
#include "host/server/Guilds.h"

#include <algorithm>
#include <cctype>

#include "host/server/Account.h"
#include "host/server/Goods.h"
#include "host/server/GuildChat.h"
#include "host/server/GuildTalk.h"
#include "host/server/Missions.h"
#include "host/server/Players.h"
#include "host/server/Residents.h"
#include "host/server/Season.h"
#include "host/server/Time.h"

namespace server {

namespace {

// With a joinType other than 1, joining leaves a request, which lapses after three days.
constexpr int kFoundingGold = 10000, kOpenToAll = 1, kRequestTime = 3 * kDay;
// Totals of the week, not steps: the second chest needs 60 kills in all, not 60 more after the
// first.
constexpr int kChestKills[] = {30, 60, 90};

// The pointers lead into the world itself, so they hold only while no player is added or removed.
std::vector<const Json*> membersOf(const Json& world, const Json& guild) {
    std::vector<const Json*> members;
    for (const Json& player : world["players"]) {
        if (player["guildId"] == guild["guildId"]) members.push_back(&player);
    }
    return members;
}

/// The players who wait for an answer.
std::vector<const Json*> requestsTo(const Json& world, const Json& guild) {
    std::vector<const Json*> requests;
    for (const Json& player : world["players"]) {
        const Json& request = player["request"];
        // A lapsed request is not deleted, only passed over here, so whoever reads a request has
        // to look at "until" as well.
        if (request["guildId"] == guild["guildId"] && !hasCome(request["until"])) requests.push_back(&player);
    }
    return requests;
}

// join itself does not count members, so this has to come before it.
void requireRoom(const Json& world, const Json& guild) {
    require(membersOf(world, guild).size() < RV::kGuildSize, Refusal::GuildFull);
}

/// Of whoever may lead the guild together with its master.
Json& ledGuild(const Call& call, Position least = CoMaster) {
    Json& guild = myGuild(call);
    // Master is 1 and Member 3, so by default positions 1 and 2 pass; with Master as the bound
    // only 1 does.
    require(call.me["position"] <= least);
    return guild;
}

/// Somebody of the player's own guild.
Json& memberOf(const Call& call) {
    Json& member = playerOf(call.world, call.number("memberSeq"));
    // Keeps leaders from changing people of other guilds, as the number comes from the client.
    require(member["guildId"] == myGuild(call)["guildId"]);
    return member;
}

Json memberView(const Json& player) {
    // "killpoint" is the member's own share here; in killBox the same name means the sum of the
    // guild.
    return {{"seq", player["id"]},
            {"nick", player["nick"]},
            {"level", player["level"]},
            {"tierId", player["tierId"]},
            {"tier", tierClass(player["tierId"])},
            {"trophy", player["trophy"]},
            {"position", player["position"]},
            {"killpoint", player["guildKills"]}};
}

// --- founding, joining, leaving ---

Json create(const Call& call) {
    Json& me = call.me;
    require(me["guildId"] == 0);
    const std::string name = call.name("name");
    require(!name.empty(), Refusal::NoGuildName);
    for (const Json& guild : call.world["guilds"]) require(guild["name"] != name, Refusal::NameTaken);
    // Paid only after the checks above, so that a name already taken costs nothing.
    pay(me, Gold, kFoundingGold);
    Json about{
        {"name", name}, {"language", call.text("language")}, {"msg", call.typed("msg", RV::kLongestGuildMessage)}};
    for (const char* name : {"emblem", "joinType", "joinTrophy"}) about[name] = call.number(name);
    const Json& guild = addGuild(call.world, about);
    // The founder joins before the view is made, so that it already counts one member and names
    // the master.
    join(me, guild["guildId"], Master);
    // Some of the server's own people look for a guild.
    for (Json& player : call.world["players"]) {
        if (player["guildId"] == 0 && isResident(player) && player["trophy"] >= guild["joinTrophy"]) {
            // They only ask, even where the guild is open to all, and the founder has to let them
            // in. An earlier request of theirs to another guild is replaced.
            player["request"] = {{"guildId", guild["guildId"]}, {"until", in(kRequestTime)}};
        }
    }
    return assets(me, {{"info", guildView(call.world, guild, me)}});
}

/// The server's own masters let everybody in, but take a moment for it.
void hearOwnMasters(const Call& call) {
    constexpr int kThinking = 20;
    const Json request = call.me["request"];
    // A fresh request ends in three days, so more than three days less 20 seconds left means that
    // it is younger than 20 seconds. Asked at 12:00:00, it is heard from 12:00:20 on.
    if (hasCome(request["until"]) || request["until"] > in(kRequestTime - kThinking)) return;
    Json& guild = guildById(call.world, request["guildId"]);
    const auto members = membersOf(call.world, guild);
    const bool isLedByResident = std::ranges::any_of(
        members, [](const Json* member) { return (*member)["position"] == Master && isResident(*member); });
    // Guilds led by a player decide for themselves. A full guild refuses nothing here: the request
    // stays open and is tried again at the next look. Trophies were checked when the player asked.
    if (!isLedByResident || members.size() >= RV::kGuildSize) return;
    join(call.me, guild["guildId"], Member);
    welcome(guild, call.me);
}

// Asked for guild 0, it shows the player's own guild; any other id shows that guild, with
// "guildId" in the reply only if it is the player's.
Json getInfo(const Call& call) {
    Json& me = call.me;
    const int asked = call.number("guildId");
    // Has to come before the player's guild is read, so that somebody let in just now sees the new
    // guild in this very reply.
    if (asked == 0) hearOwnMasters(call);
    const int own = me["guildId"];
    Json reply;
    // A reply that names the player's guild as 0 says nothing else.
    if (asked == 0 || asked == own) reply["guildId"] = own;
    if (asked == 0 && own == 0) return reply;
    const Json& guild = guildById(call.world, asked ? asked : own);
    if (guild["guildId"] == own) countQuest(me, Quest::VisitGuild);
    reply["info"] = guildView(call.world, guild, me);
    reply["member"] = Json::array();
    // Built from the players at each call, so there is no second list that could fall behind them.
    for (const Json* member : membersOf(call.world, guild)) reply["member"].push_back(memberView(*member));
    reply["killbox"] = killBox(guild, me);
    return reply;
}

Json askToJoin(const Call& call) {
    Json& me = call.me;
    Json& guild = guildById(call.world, call.number("guildId"));
    require(me["guildId"] == 0);
    require(me["trophy"] >= guild["joinTrophy"], Refusal::TooFewTrophies);
    requireRoom(call.world, guild);
    // A player has one request at a time, so asking a second guild gives up the first. The empty
    // reply tells that nobody has joined yet.
    if (guild["joinType"] != kOpenToAll) {
        me["request"] = {{"guildId", guild["guildId"]}, {"until", in(kRequestTime)}};
        return Json::object();
    }
    join(me, guild["guildId"], Member);
    // Only those who come in at once are welcomed here; for requests hearOwnMasters does it.
    welcome(guild, me);
    return {{"guildId", guild["guildId"]}, {"guildName", guild["name"]}};
}

Json cancelRequest(const Call& call) {
    call.me["request"]["guildId"] = 0;
    return Json::object();
}

Json leave(const Call& call) {
    Json& guild = myGuild(call);
    // A master who left would leave the guild without a head. He has to hand it over with
    // setGuildMemberAsBoss or dissolve it with removeGuild.
    require(call.me["position"] != Master);
    // The invitation stands in the guild's chat, which join does not touch, so it has to be taken
    // back here.
    withdrawInvitation(guild, call.me);
    join(call.me, 0, Member);
    return Json::object();
}

Json removeGuild(const Call& call) {
    // A copy of the number, as the guild it comes from is erased below.
    const int id = ledGuild(call, Master)["guildId"];
    for (Json& player : call.world["players"]) {
        // Those who only asked have no guild yet; for them join just clears the request, which
        // would otherwise point to an id that guildById refuses.
        if (player["guildId"] == id || player["request"]["guildId"] == id) join(player, 0, Member);
    }
    call.world["guilds"].erase(std::to_string(id));
    return Json::object();
}

// --- finding guilds ---

/// Between two bounds, of which the upper one may be left out as 0.
bool isWithin(int number, int from, int to) {
    return number >= from && (to <= 0 || number <= to);
}

template <class Test>
Json guildsWhere(const Call& call, Test test) {
    Json found = Json::array();
    for (const Json& guild : call.world["guilds"]) {
        // The test gets the view, not the stored guild, because the number of members and the sum
        // of trophies exist only there. Each view walks through all players, so a search costs
        // guilds times players.
        const Json view = guildView(call.world, guild, call.me);
        const std::string language = call.text("language");
        // No language in the call means any language.
        if ((language.empty() || guild["language"] == language) && test(view)) found.push_back(view);
    }
    return found;
}

Json recommendList(const Call& call) {
    const int trophies = call.me["trophy"];
    const Json& request = call.me["request"];
    const Json fitting = guildsWhere(call, [trophies](const Json& guild) {
        return guild["memberCount"] < RV::kGuildSize && guild["joinTrophy"] <= trophies;
    });
    // The guild that the player waits for, or 0 once the request has lapsed.
    return {{"result", fitting}, {"requestGuildId", hasCome(request["until"]) ? Json(0) : request["guildId"]}};
}

bool hasWord(const std::string& name, const std::string& word) {
    // Bytes of Korean names may be negative as char, for which tolower is not defined; hence
    // unsigned char. Only single bytes are folded, as with "dra" in "Red Dragons".
    const auto isSame = [](unsigned char one, unsigned char other) { return std::tolower(one) == std::tolower(other); };
    // An empty word is found in every name that is not empty, so a search without a name goes by
    // the bounds alone.
    return std::search(name.begin(), name.end(), word.begin(), word.end(), isSame) != name.end();
}

Json searchGuild(const Call& call) {
    return {{"result", guildsWhere(call, [&](const Json& guild) {
                 return hasWord(guild["name"], call.text("name")) &&
                        isWithin(guild["totalTrophy"], call.number("trophyFrom"), call.number("trophyTo")) &&
                        isWithin(guild["memberCount"], call.number("memberFrom"), call.number("memberTo"));
             })}};
}

// --- leading a guild ---

Json getGuildJoinList(const Call& call) {
    Json list = Json::array();
    for (const Json* player : requestsTo(call.world, ledGuild(call))) list.push_back(memberView(*player));
    return {{"list", list}};
}

Json& whoAsks(const Call& call) {
    Json& player = playerOf(call.world, call.number("requestId"));
    const Json& request = player["request"];
    // ledGuild also checks the caller's rank here, so the two operations that answer requests need
    // no check of their own.
    require(request["guildId"] == ledGuild(call)["guildId"] && !hasCome(request["until"]));
    return player;
}

Json acceptGuildJoinRequest(const Call& call) {
    // Room is checked at the answer, not only at the request, since others may have joined in
    // between.
    requireRoom(call.world, myGuild(call));
    join(whoAsks(call), call.me["guildId"], Member);
    return Json::object();
}

Json removeGuildJoinRequest(const Call& call) {
    whoAsks(call)["request"]["guildId"] = 0;
    return Json::object();
}

Json change(const Call& call, const char* name, const Json& value) {
    // Stores the value and replies with it under the same name: emblem 7 gives {"emblem": 7}.
    // ledGuild refuses before anything is written.
    return {{name, ledGuild(call)[name] = value}};
}

Json setEmblem(const Call& call) {
    return change(call, "emblem", call.number("emblem"));
}

Json changeGuildLanguage(const Call& call) {
    return change(call, "language", call.text("language"));
}

Json changeGuildJoinType(const Call& call) {
    return change(call, "joinType", call.number("type"));
}

Json changeGuildJoinTrophy(const Call& call) {
    // Counts for those who ask from now on. Members stay, and requests already made can still be
    // accepted.
    return change(call, "joinTrophy", call.number("trophy"));
}

Json changeGuildMsg(const Call& call) {
    return change(call, "msg", call.typed("msg", RV::kLongestGuildMessage));
}

Json getGuildMemberInfo(const Call& call) {
    // Looks among all players, not only the guild's, so that a leader can also view somebody who
    // asks to join.
    return {{"info", profile(call.world, playerOf(call.world, call.number("memberSeq")))}};
}

Json banishGuildMember(const Call& call) {
    Json& guild = ledGuild(call);
    Json& member = memberOf(call);
    // Strictly lower in rank: a co-master may remove members, but neither another co-master nor
    // the master, and nobody can remove himself.
    require(member["position"] > call.me["position"]);
    withdrawInvitation(guild, member);
    join(member, 0, Member);
    return {{"seq", member["id"]}};
}

Json appoint(const Call& call, Position position) {
    ledGuild(call, Master);
    Json& member = memberOf(call);
    // The caller is the master here; giving himself another position would leave the guild without
    // one.
    require(member["id"] != call.me["id"]);
    member["position"] = position;
    return Json::object();
}

Json setGuildMemberAsManager(const Call& call) {
    return appoint(call, CoMaster);
}

Json dropGuildManager(const Call& call) {
    return appoint(call, Member);
}

Json setGuildMemberAsBoss(const Call& call) {
    // Must come before the caller steps down, because appoint demands a master. Afterwards there
    // is again exactly one, and the old master is a plain member.
    const Json reply = appoint(call, Master);
    call.me["position"] = Member;
    return reply;
}

// --- the chest that all members fill ---

/// Nothing is left of the week before.
int killsOf(const Json& guild) {
    // The stored number stays as it was until addGuildKills writes the next one, so "kills" should
    // not be read directly.
    return hasCome(guild["until"]) ? 0 : int(guild["kills"]);
}

/// Every member opens each of the three chests once a week.
int chestsOpened(const Json& me) {
    // Kept with the player and left alone by join, so changing guilds brings no second set of
    // chests in the same week.
    return hasCome(me["guildChests"]["until"]) ? 0 : int(me["guildChests"]["count"]);
}

Json openKillPointBox(const Call& call) {
    Json& me = call.me;
    const Json& guild = myGuild(call);
    const int opened = chestsOpened(me);
    // The bound is tested first, as it keeps the index within the table. With one chest opened,
    // the guild needs kChestKills[1], that is 60.
    require(opened < int(std::size(kChestKills)) && killsOf(guild) >= kChestKills[opened], Refusal::NotReady);
    me["guildChests"] = {{"until", endOf(kWeek)}, {"count", opened + 1}};
    const Json reward = openChest(me, opened + 1);
    // Built after the count has gone up, so that the client sees the chest as opened.
    return {{"reward", reward}, {"killbox", killBox(guild, me)}};
}

}  // namespace

Json& addGuild(Json& world, const Json& about) {
    // The counter only goes up, so the id of a removed guild is not given out again. It starts at
    // 1, which leaves 0 free for "no guild".
    const int id = world.value("lastGuild", 0) + 1;
    world["lastGuild"] = id;
    Json& guild = world["guilds"][std::to_string(id)] = about;
    // Added after the copy, so these fields win over any of the same name in what was passed in.
    guild.update({{"guildId", id},
                  {"createdTime", now()},
                  {"kills", 0},
                  {"until", ""},
                  {"chat", Json::array()},
                  {"lastChat", 0}});
    return guild;
}

void join(Json& player, int guildId, Position position) {
    // Everything tied to the old guild starts anew: own kills and any open request. The kills
    // already given to the old guild stay there.
    player.update({{"guildId", guildId},
                   {"position", position},
                   {"guildKills", 0},
                   {"request", {{"guildId", 0}, {"until", ""}}}});
}

const Json& guildOf(const Json& world, const Json& player) {
    // Static, because a reference to it is returned and has to outlive the call.
    static const Json none = Json::object();
    const auto place = world["guilds"].find(std::to_string(int(player["guildId"])));
    return place == world["guilds"].end() ? none : *place;
}

Json& guildById(Json& world, int id) {
    const auto place = world["guilds"].find(std::to_string(id));
    require(place != world["guilds"].end());
    return *place;
}

Json& myGuild(const Call& call) {
    require(call.me["guildId"] != 0, Refusal::NoMember);
    return guildById(call.world, call.me["guildId"]);
}

Json guildView(const Json& world, const Json& guild, const Json& me) {
    Json view;
    for (const char* name : {"guildId", "name", "language", "msg", "emblem", "joinType", "joinTrophy", "createdTime"}) {
        view[name] = guild[name];
    }
    const auto members = membersOf(world, guild);
    int trophies = 0, here = 0;
    for (const Json* member : members) {
        trophies += int((*member)["trophy"]);
        here += isHereToday(*member);
        // Without a master the view has no "masterName" at all.
        if ((*member)["position"] == Master) view["masterName"] = (*member)["nick"];
    }
    const auto requests = requestsTo(world, guild);
    const bool mayAnswer = me["guildId"] == guild["guildId"] && me["position"] <= CoMaster;
    // "requestJoin" compares addresses, so `me` has to be the very player inside the world; a copy
    // would never be found. Others than the guild's leaders see 0 requests.
    view.update({{"memberCount", members.size()},
                 {"totalTrophy", trophies},
                 {"attendCount", here},
                 {"requestCount", mayAnswer ? requests.size() : 0},
                 {"requestJoin", std::find(requests.begin(), requests.end(), &me) != requests.end()}});
    return view;
}

Json killBox(const Json& guild, const Json& me) {
    return {{"killpoint", killsOf(guild)},
            {"killBoxLevel", chestsOpened(me)},
            {"GuildKillPoint", {{"First", kChestKills[0]}, {"Second", kChestKills[1]}, {"Third", kChestKills[2]}}},
            {"remainTime", endOf(kWeek)}};
}

void addGuildKills(Json& world, Json& me, int kills) {
    if (me["guildId"] == 0) return;
    add(me["guildKills"], kills);
    Json& guild = guildById(world, me["guildId"]);
    // Read before "until" is renewed. With 80 kills left from last week and 5 new ones this gives
    // 5; the other way round, the old ones would come back as 85.
    guild["kills"] = killsOf(guild) + kills;
    guild["until"] = endOf(kWeek);
}

// The handlers are local to this unit, so an operation can be reached only through its entry here.
const Operations kGuild{
    {"/guild/create", create},
    {"/guild/getInfo", getInfo},
    {"/guild/join", askToJoin},
    {"/guild/cancelRequest", cancelRequest},
    {"/guild/leave", leave},
    {"/guild/removeGuild", removeGuild},
    {"/guild/recommendList", recommendList},
    {"/guild/searchGuild", searchGuild},
    {"/guild/getGuildJoinList", getGuildJoinList},
    {"/guild/acceptGuildJoinRequest", acceptGuildJoinRequest},
    {"/guild/removeGuildJoinRequest", removeGuildJoinRequest},
    {"/guild/setEmblem", setEmblem},
    {"/guild/changeGuildLanguage", changeGuildLanguage},
    {"/guild/changeGuildJoinType", changeGuildJoinType},
    {"/guild/changeGuildJoinTrophy", changeGuildJoinTrophy},
    {"/guild/changeGuildMsg", changeGuildMsg},
    {"/guild/getGuildMemberInfo", getGuildMemberInfo},
    {"/guild/banishGuildMember", banishGuildMember},
    {"/guild/setGuildMemberAsManager", setGuildMemberAsManager},
    {"/guild/dropGuildManager", dropGuildManager},
    {"/guild/setGuildMemberAsBoss", setGuildMemberAsBoss},
    {"/guild/openKillPointBox", openKillPointBox},
};

}  // namespace server
