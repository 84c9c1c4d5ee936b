#pragma once

#include <array>
#include <string>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/Singleton.h"

namespace RV {

/// What the shop offers, as the server last listed it.
struct ShopInfo : Singleton<ShopInfo> {
    rapidjson::Document list;  // the offers, read by the shop's sections

    // The sections to show.
    bool commonSale = true, limitedItem = true, gold = true, runeSale = true, runeBox = true, runeGuide = true;
    bool adReward = true;

    std::string freeRuneBoxTimer;  // when the next free box may be opened

    struct AdReward {
        int level = 0, type = 0, value = 0;
        std::string updateTime;  // when it may be had again

        void setData(const JSON::Value& reward) {
            Fields(reward)("level", level)("type", type)("value", value)("date", updateTime);
        }
    } nextAdReward;
};

/// What a player pays in gems or gold, outside the shop.
struct Prices : Singleton<Prices> {
    int heart = 20;  // for all of them
    int turn = 50;   // for more turns in a stage
    std::array<int, 4> items{300, 400, 300, 300};
};

}  // namespace RV
