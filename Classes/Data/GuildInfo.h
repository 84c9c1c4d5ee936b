#pragma once

#include <string>
#include <vector>

#include "Classes/Data/GuildMember.h"

namespace RV {

/// The chest that a guild fills with its kills.
struct GuildKillbox {
    int killpoint = 0, killBoxLevel = 0;
    int first = 0, second = 0, third = 0;  // kill points for each step
    std::string remainTime;

    void setData(const JSON::Value& value);
};

struct GuildInfo {
    int guildId = 0;
    std::string name, language, msg;
    int emblem = 1;
    int joinType = 1;  // see isOpen
    int joinTrophy = 0;
    int memberCount = 0, totalTrophy = 0;
    std::string masterName;
    int activity = 3;
    std::string createdTime;
    int requestCount = 0;
    bool requestJoin = false;  // the player has asked to join
    std::vector<GuildMember> members;
    GuildKillbox killbox;
    int attendCount = 0;
    bool nameEntered = false, msgEntered = false;  // while the guild is being founded

    void setData(const JSON::Value& value);
    /// Whether everybody is in at once, without an approval.
    bool isOpen() const { return joinType == 1; }
    std::string getJoinType() const;
    std::string getActivity() const;
};

}  // namespace RV
