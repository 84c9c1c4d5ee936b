#pragma once

#include <deque>

#include "Classes/Data/HeroInfo.h"

namespace RV {

/// Every hero of the account, in the server's order.
struct HeroInfoList : Singleton<HeroInfoList> {
    std::deque<HeroInfo> heroes;  // adding one moves no other

    HeroInfo* get(int heroId) { return findBy(heroes, &HeroInfo::heroId, heroId); }
    int getCountOfOwned() const;
    /// Takes in this week's free heroes, and out of the league parties those that the player can't use any more.
    void updateRotation(const JSON::Value& value);
};

}  // namespace RV
