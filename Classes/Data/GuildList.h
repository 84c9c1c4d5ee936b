#pragma once

#include <string>
#include <vector>

#include "Classes/Data/GuildInfo.h"
#include "Classes/Data/UserInfo.h"

namespace RV {

/// An entry of the guild chat: a message, or something about a friendly match.
struct GuildChat {
    static constexpr int kInvitation = 2;

    int type = 0;
    int seq = 0;
    std::string msg, createdTime;
    GuildMember member;  // who wrote it
    std::string matchInfo;

    void setData(const JSON::Value& value);
};

struct GuildList : Singleton<GuildList> {
    std::vector<GuildInfo> guilds;  // offered to join
    GuildInfo myGuild;
    GuildMember myMember;
    GuildInfo info;                // the guild last looked at
    UserInfo memberInfo;           // the player last looked at
    std::vector<GuildChat> chats;  // oldest first
    std::vector<GuildMember> requests;
    int requestGuildId = 0;  // where the player has asked to join

    GuildInfo* get(int guildId) { return findBy(guilds, &GuildInfo::guildId, guildId); }
    GuildMember* getMemberInfo(const std::string& nick) { return findBy(myGuild.members, &GuildMember::nick, nick); }
    int getEarlyChatSeq() const { return chats.empty() ? 0 : chats.front().seq; }
    int getLastChatSeq() const { return chats.empty() ? 0 : chats.back().seq; }

    void remove(int guildId) { eraseFirstBy(guilds, &GuildInfo::guildId, guildId); }
    void removeMember(int seq) { eraseFirstBy(myGuild.members, &GuildMember::seq, seq); }
    void removeRequest(int seq) { eraseFirstBy(requests, &GuildMember::seq, seq); }
    void removeChat(int seq) { eraseFirstBy(chats, &GuildChat::seq, seq); }
};

}  // namespace RV
