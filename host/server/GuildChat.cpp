/*
 * Keeps a list of numbered entries for each guild, with messages, invitations to a friendly match
 * and match results. Clients poll it by number through update, which first takes in what
 * newSayings brings and then cuts out the part that was asked for. An open invitation is erased or
 * marked as taken, either by an operation of its owner or of another member, or from outside
 * through the functions at the end.
 */
#include "host/server/GuildChat.h"

#include <algorithm>

#include "host/server/GuildTalk.h"
#include "host/server/Guilds.h"
#include "host/server/Missions.h"
#include "host/server/Players.h"
#include "host/server/Season.h"
#include "host/server/Time.h"

/// What members say, and their friendly matches. All poll the same list, each from where it stands.
namespace server {

namespace {

// OwnMessage is not stored: shownTo puts it in for the one who asks. The others are what the list
// holds.
enum Entry { OwnMessage = 0, Message = 1, Invitation = 2, TakenInvitation = 3, MatchResult = 4 };

constexpr size_t kKept = 200;
constexpr int kPage = 30, kKeyLength = 32;

bool isOpenInvitation(const Json& entry, const Json& player) {
    return entry["type"] == Invitation && entry["memberSeq"] == player["id"];
}

// The pointer leads into the list and holds until an entry is written or erased.
Json* entryOf(Json& guild, int seq) {
    for (Json& entry : guild["chat"]) {
        if (entry["seq"] == seq) return &entry;
    }
    return nullptr;
}

// Works on a copy, as the same entry has to stay a Message for everybody else.
Json shownTo(const Json& me, Json entry) {
    if (entry["type"] == Message && entry["memberSeq"] == me["id"]) entry["type"] = OwnMessage;
    return entry;
}

void write(Json& guild, const Json& me, Entry type, const std::string& msg, const std::string& matchInfo,
           const std::string& time = now()) {
    // Numbers only rise and aren't used again after an entry is dropped, so a client can ask for
    // what follows the last one it knows.
    const int seq = int(guild["lastChat"]) + 1;
    guild["lastChat"] = seq;
    guild["chat"].push_back({{"type", type},
                             {"seq", seq},
                             {"msg", msg},
                             {"matchInfo", matchInfo},
                             {"createdTime", time},
                             {"memberSeq", me["id"]},
                             {"nick", me["nick"]},
                             {"tier", tierClass(me["tierId"])},
                             {"memberPosition", me["position"]}});
    if (guild["chat"].size() > kKept) guild["chat"].erase(0);
}

/// The entries from one number to another (0: open), the newest ones if there are too many.
Json update(const Call& call, int from, int to) {
    Json& guild = myGuild(call);
    // These come first so that this same reply can hold them, each with its own time.
    for (const Saying& said : newSayings(call.world, guild))
        write(guild, *said.member, Message, said.text, "", said.time);
    Json list = Json::array();
    for (const Json& entry : guild["chat"]) {
        if (entry["seq"] >= from && (to <= 0 || entry["seq"] <= to)) list.push_back(shownTo(call.me, entry));
    }
    // Of 45 entries the first 15 go.
    if (list.size() > kPage) list.erase(list.begin(), list.end() - kPage);
    const Json view = guildView(call.world, guild, call.me);
    return {{"list", list},
            {"killbox", killBox(guild, call.me)},
            {"attendCount", view["attendCount"]},
            {"requestCount", view["requestCount"]}};
}

Json getChatList(const Call& call) {
    Json reply = update(call, call.number("from"), call.number("to"));
    reply["deletedSeq"] = Json::array();
    // What has become of the invitations that the client still shows.
    for (const int seq : call.numbers("checkList")) {
        const Json* entry = entryOf(myGuild(call), seq);
        // Gone means withdrawn or pushed out by newer entries; another type means that somebody
        // has taken it up. One still open isn't mentioned.
        if (!entry) reply["deletedSeq"].push_back(seq);
        if (entry && (*entry)["type"] != Invitation) reply["list"].push_back(*entry);
    }
    return reply;
}

Json sendChat(const Call& call) {
    Json& guild = myGuild(call);
    const std::string message = call.typed("msg", RV::kLongestChat);
    write(guild, call.me, Message, message, "");
    answer(guild, message);
    // Starts right after what the client knows, so its own message comes back with the others.
    return update(call, call.number("lastSeq") + 1, 0);
}

Json makeFriendlyMatch(const Call& call) {
    Json& guild = myGuild(call);
    // Must be done before the new one is written, which would go as well.
    withdrawInvitation(guild, call.me);  // one at a time
    write(guild, call.me, Invitation, "", call.typed("matchKey", kKeyLength));
    return update(call, call.number("lastSeq") + 1, 0);
}

/// Its owner takes an invitation back, somebody else takes it up.
void closeInvitation(Json& guild, const Json& me, int seq) {
    Json* entry = entryOf(guild, seq);
    if (!entry || (*entry)["type"] != Invitation) return;
    if ((*entry)["memberSeq"] == me["id"]) {
        // The elements lie side by side, so the difference of the addresses is the index. entry
        // must not be used after this.
        guild["chat"].erase(entry - &guild["chat"][0]);
    } else {
        (*entry)["type"] = TakenInvitation;
    }
}

Json cancelFriendlyMatch(const Call& call) {
    const int seq = call.number("seq");
    // Whoever has left the guild has taken it back with that.
    if (call.me["guildId"] != 0) closeInvitation(myGuild(call), call.me, seq);
    return {{"seq", seq}};
}

Json joinFriendlyMatch(const Call& call) {
    if (Json* entry = entryOf(myGuild(call), call.number("seq"))) (*entry)["type"] = TakenInvitation;
    countQuest(call.me, Quest::FriendlyMatch);
    return Json::object();
}

}  // namespace

void withdrawInvitation(Json& guild, const Json& player) {
    std::erase_if(guild["chat"].get_ref<Json::array_t&>(),
                  [&](const Json& entry) { return isOpenInvitation(entry, player); });
}

void withdrawInvitations(Json& world) {
    for (Json& guild : world["guilds"]) {
        // Only open ones go; those taken up stay as they are.
        std::erase_if(guild["chat"].get_ref<Json::array_t&>(),
                      [](const Json& entry) { return entry["type"] == Invitation; });
    }
}

void endInvitation(Json& world, int playerId, bool isTaken) {
    const Json& me = playerOf(world, playerId);
    if (me["guildId"] == 0) return;
    Json& guild = guildById(world, me["guildId"]);
    // Nobody took it, so no trace is kept; a taken one stays in the list, marked.
    if (!isTaken) return withdrawInvitation(guild, me);
    for (Json& entry : guild["chat"]) {
        if (isOpenInvitation(entry, me)) entry["type"] = TakenInvitation;
    }
}

void tellResult(Json& world, int playerId, const Json& winner, const Json& loser, bool isDraw) {
    const Json& me = playerOf(world, playerId);
    if (me["guildId"] == 0) return;
    const Json info{{"winTeam", winner}, {"loseTeam", loser}, {"draw", isDraw}};
    // matchInfo holds text, so the result goes in as dumped JSON.
    write(guildById(world, me["guildId"]), me, MatchResult, "", info.dump());
}

const Operations kGuildChat{
    {"/guild/getChatList", getChatList},
    {"/guild/sendChat", sendChat},
    {"/guild/makeFriendlyMatch", makeFriendlyMatch},
    {"/guild/cancelFriendlyMatch", cancelFriendlyMatch},
    {"/guild/joinFriendlyMatch", joinFriendlyMatch},
};

}  // namespace server
