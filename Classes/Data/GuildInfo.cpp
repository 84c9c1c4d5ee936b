/*
 * Reads a guild and its kill chest from JSON and picks the localized texts for how to join and how
 * active the guild is.
 */
#include "Classes/Data/GuildInfo.h"

#include <algorithm>

#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"

namespace RV {

void GuildKillbox::setData(const JSON::Value& value) {
    Fields(value)("killpoint", killpoint)("killBoxLevel", killBoxLevel)("remainTime", remainTime);
    if (const JSON::Value* steps = JSON::find(value, "GuildKillPoint")) {
        Fields{*steps}("First", first)("Second", second)("Third", third);
    }
    // The cap needs the steps read above. With third at 300, a killpoint of 350 becomes 300; while
    // third is still 0, a positive killpoint becomes 0.
    killpoint = std::min(killpoint, third);
}

void GuildInfo::setData(const JSON::Value& value) {
    Fields read(value);
    read("guildId", guildId)("name", name)("language", language)("msg", msg)("emblem", emblem);
    read("joinType", joinType)("joinTrophy", joinTrophy)("requestCount", requestCount)("requestJoin", requestJoin);
    read("memberCount", memberCount)("attendCount", attendCount)("totalTrophy", totalTrophy);
    read("masterName", masterName)("createdTime", createdTime);
}

std::string GuildInfo::getJoinType() const {
    return localText("Guild_Lang", isOpen() ? "JOIN_AUTO" : "JOIN_APPROVE");
}

std::string GuildInfo::getActivity() const {
    // Levels 2 to 5 have their own text and anything else falls back to the first: 4 gives
    // ACTIVITY_4, 7 gives ACTIVITY_1.
    return localText("Guild_Lang", format("ACTIVITY_%d", activity >= 2 && activity <= 5 ? activity : 1));
}

}  // namespace RV
