/*
 * Reads a guild chat entry, whose reply keeps the writer's details beside the message instead of
 * nested.
 */
#include "Classes/Data/GuildList.h"

namespace RV {

void GuildChat::setData(const JSON::Value& value) {
    Fields read(value);
    read("type", type)("seq", seq)("msg", msg)("createdTime", createdTime)("matchInfo", matchInfo);
    read("memberSeq", member.seq)("tier", member.tier)("nick", member.nick)("memberPosition", member.position);
}

}  // namespace RV
