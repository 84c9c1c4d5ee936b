#pragma once

#include <rapidjson/document.h>

#include <string>
#include <vector>

#include "Classes/Util/Singleton.h"

namespace RV {

/// The account as the server last reported it, or the profile of another player.
struct UserInfo : kx::Singleton<UserInfo> {
    struct PartyHero {
        int heroId = 0, level = 0;
    };

    std::string nick;
    int level = 0, maxLevel = 0;
    int exp = 0, maxExp = 0;
    int gold = 0, cash = 0;
    int heart = 0, maxHeart = 5;
    std::string heartLastUpdateTime, freeChestLastUpdateTime;
    int season = 0, seasonState = 0;
    int profileThum = 1, emblem = 1;
    int trophy = 0;
    int killpoint = 0, maxKillpoint = 10;
    std::string killpointUpdateTime;
    int tier = 0, subTier = 1, tierId = 0, nextTierTrophy = 500;
    int sword = 0;
    std::string lastSwordUpdateTime, seasonEndTime;
    int win = 0, lose = 0;
    int guildId = 0;
    std::string guildName;
    int bestTrophy = 0, bestTierId = 0, prevTierId = 0;
    int heroCount = 0, spellCount = 0;
    std::vector<PartyHero> party;
    int spellId = 0, spellLevel = 0;
    std::string csCode;
    int nickChangeCount = 0;
    int leagueLock = 0;
    int treasureBox = 0;
    std::string treasureRemainTime, treasureAdRemainTime;
    // What the buttons of the home screen show as news.
    int arenaBadge = 0, giftCount = 0, missionBadge = 0, shopBadge = 0, adventureBadge = 0, guildBadge = 0;
    int runeBadge = 0, dailyQuestBadge = 0;
    int curMMR = 0, mmr = 0;
    bool payingUser = false;

    void setData(const rapidjson::Value& value);

    int getCurrentSpellId() const;
};

}  // namespace RV
