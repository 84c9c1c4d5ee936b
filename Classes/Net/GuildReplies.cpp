/*
 * Writes the server's answers about guilds into GuildList and the player's UserInfo. GuildList
 * keeps the guild being looked at (info) apart from the player's own (myGuild), and getInfo copies
 * the first into the second when they are the same guild. UserInfo holds the guild's id, name and
 * emblem once more, so a handler that changes one of these in myGuild has to bring the other up to
 * date.
 */
#include <algorithm>

#include "Classes/Data/GuildList.h"
#include "Classes/Data/MissionList.h"
#include "Classes/Data/RecordList.h"
#include "Classes/Net/Exchange.h"
#include "Classes/Net/Replies.h"

namespace RV::Http::Res::Guild {

namespace {

constexpr int kGuildQuest = 2;  // of the daily quests

GuildList& list() {
    return *GuildList::getInstance();
}

/// The player's name is shown with its guild.
void wearMyGuild() {
    UserInfo& user = *UserInfo::getInstance();
    const GuildInfo& guild = list().myGuild;
    user.guildId = guild.guildId;
    user.guildName = guild.name;
    user.emblem = guild.emblem;
}

void readMembers(const JSON::Value& reply) {
    std::vector<GuildMember>& members = list().info.members;
    if (!readList(reply, "member", members)) return;
    // Copied before the ranking, which may move the element that me points to.
    if (const auto* me = findBy(members, &GuildMember::nick, UserInfo::getInstance()->nick)) list().myMember = *me;
    rankBy(&GuildMember::trophy, members);
}

}  // namespace

void create(const JSON::Value& info) {
    list().myGuild.setData(info);
    wearMyGuild();
}

void getInfo(const JSON::Value& reply) {
    UserInfo& user = *UserInfo::getInstance();
    GuildInfo& guild = list().info;
    // Cleared first, so that an answer without info fails the check further down instead of
    // passing off the guild looked at before as the player's own.
    guild.guildId = 0;
    if (JSON::find(reply, "guildId")) {
        // The player's own guild, whichever was asked for.
        const int myGuildId = JSON::getInt(reply, "guildId");
        // A 0 ends the reading before info and members. A number above 0 becomes the player's
        // guild, and one below leaves it as it was while the rest is still read.
        if (myGuildId == 0) return;
        if (myGuildId > 0) user.guildId = myGuildId;
    }
    if (const JSON::Value* info = JSON::find(reply, "info")) guild.setData(*info);
    readMembers(reply);
    if (guild.guildId == 0 || guild.guildId != user.guildId) return;

    // Filled before the copy, so that myGuild gets the killbox along with the rest.
    if (const JSON::Value* killbox = JSON::find(reply, "killbox")) guild.killbox.setData(*killbox);
    list().myGuild = guild;
    wearMyGuild();
    MissionList::getInstance()->increaseDailyQuest(kGuildQuest);
}

void join(const JSON::Value& reply) {
    UserInfo& user = *UserInfo::getInstance();
    Fields::keep(reply)("guildId", user.guildId)("guildName", user.guildName);
}

void leave(const JSON::Value&) {
    list().chats.clear();
}

void removeGuild(const JSON::Value&) {
    UserInfo& user = *UserInfo::getInstance();
    user.guildId = 0;
    user.guildName.clear();
    list().chats.clear();
}

void recommendList(const JSON::Value& reply) {
    // Suggestions and search results share one list, so each replaces the other.
    searchGuild(reply);
    list().requestGuildId = JSON::getInt(reply, "requestGuildId");
}

void searchGuild(const JSON::Value& reply) {
    readList(reply, "result", list().guilds);
}

void getGuildJoinList(const JSON::Value& reply) {
    readList(reply, "list", list().requests);
}

void setEmblem(const JSON::Value& reply) {
    Fields::keep(reply)("emblem", list().myGuild.emblem)("emblem", UserInfo::getInstance()->emblem);
}

void banishGuildMember(const JSON::Value& reply) {
    // Without a seq in the answer nobody is taken off the list.
    if (JSON::find(reply, "seq")) list().removeMember(JSON::getInt(reply, "seq"));
}

void fillKillbox(const JSON::Value& killbox) {
    list().myGuild.killbox.setData(killbox);
}

void updateChat(const JSON::Value& reply) {
    // Deletions come first, then known chats are overwritten in place and new ones appended. With
    // 4, 5 and 7 held, deletedSeq 5 and a list of 7 and 6 leave 4, 7, 6, which the sort turns into
    // 4, 6, 7.
    for (const JSON::Value& seq : JSON::elements(reply, "deletedSeq")) {
        if (seq.IsInt()) list().removeChat(seq.GetInt());
    }
    std::vector<GuildChat>& chats = list().chats;
    for (const JSON::Value& entry : JSON::elements(reply, "list")) {
        // Looked up anew for each entry, because emplace_back may move the chats and leave an
        // earlier pointer dangling.
        GuildChat* held = findBy(chats, &GuildChat::seq, JSON::getInt(entry, "seq"));
        (held ? *held : chats.emplace_back()).setData(entry);
    }
    std::ranges::sort(chats, {}, &GuildChat::seq);

    Folds{{"killbox", fillKillbox}}(reply);
    GuildInfo& guild = list().myGuild;
    Fields::keep(reply)("attendCount", guild.attendCount)("requestCount", guild.requestCount);
}

void cancelFriendlyMatch(const JSON::Value& reply) {
    list().removeChat(JSON::getInt(reply, "seq"));
}

}  // namespace RV::Http::Res::Guild
