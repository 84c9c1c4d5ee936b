#pragma once

#include <string>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"

namespace RV {

/// A member of a guild, or a player who asks to join.
struct GuildMember {
    int seq = 0;
    int rank = 0;  // place in the guild, from 1
    int tierId = 0, tier = 0;
    std::string nick;
    int level = 0;
    int position = 3;  // 1 master, 2 co-master, else a plain member
    int trophy = 0, killpoint = 0;

    void setData(const JSON::Value& value);
    std::string getPosition() const;
};

}  // namespace RV
