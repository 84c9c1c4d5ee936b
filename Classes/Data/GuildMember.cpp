/*
 * Reads a guild member from JSON and names the position held; rank is not part of what is read.
 */
#include "Classes/Data/GuildMember.h"

#include "Classes/Util/JsonTable.h"

namespace RV {

void GuildMember::setData(const JSON::Value& value) {
    Fields read(value);
    read("seq", seq)("nick", nick)("level", level)("position", position);
    read("tierId", tierId)("tier", tier)("trophy", trophy)("killpoint", killpoint);
}

std::string GuildMember::getPosition() const {
    // Any position other than 1 or 2 counts as a plain member.
    const char* key = position == 1 ? "GUILD_MASTER" : position == 2 ? "GUILD_CO_MASTER" : "GUILD_MEMBER";
    return localText("Guild_Lang", key);
}

}  // namespace RV
