#pragma once

#include <string>
#include <vector>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Singleton.h"
#include "Classes/Util/Text.h"
#include "engine/system/Settings.h"

namespace RV {

/// The account as the server last reported it, or the profile of another player.
struct UserInfo : Singleton<UserInfo> {
    struct PartyHero {
        int heroId = 0, level = 0;

        void setData(const JSON::Value& value) { Fields(value)("heroId", heroId)("level", level); }
    };

    bool isLoggedIn = false;  // of this device's own account: the server has told of it
    std::string nick;
    int level = 0, maxLevel = 0;
    int exp = 0, maxExp = 0;
    int gold = 0, cash = 0;
    int heart = 0, maxHeart = kMostHearts;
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
    bool showUnlockArena = false;  // the adventure map will announce the league
    int treasureBox = 0;
    std::string treasureRemainTime, treasureAdRemainTime;
    // What the buttons of the home screen show as news.
    int arenaBadge = 0, giftCount = 0, shopBadge = 0;
    int runeBadge = 0, dailyQuestBadge = 0;
    int curMMR = 0, mmr = 0;
    bool payingUser = false;

    void setData(const JSON::Value& value);

    /// With what has grown back since the server's last word.
    int getHeart() const;
    /// Until the next one has grown back, 0 when there are all.
    int secondsToHeart() const;
    bool isEnoughMoney(int type, int amount) const;
    std::string getSeasonOverTime() const;

    // --- league tiers ---
    int getTier() const { return tier + 1; }
    std::string getTierName() const { return getTierName(tier); }
    /// Of a class: 1 bronze to 6 champion.
    static std::string getTierName(int tierClass);
    static std::string getTierNameFromTierId(int tierId);
    static int getTierClass(int tierId) { return tierClass(tierId); }

    // --- conditions for unlocking heroes and spells ---
    int getUnlockValue(int type) const;
    static std::string getUnlockDesc(int type, int value);

    // --- league parties, which only this device knows: hero ids in slots, 0 in an empty one ---
    static constexpr int kPartyCount = 3, kPartySlots = 4;

    static int getCurrentPartyId() { return Settings::main().getInt("CURRENT_PARTY_ID", 1); }
    static void setCurrentPartyId(int party) { Settings::main().set("CURRENT_PARTY_ID", party); }
    static int getPartySlot(int party, int slot) { return Settings::main().getInt(partyKey(party, slot)); }
    static void setPartySlot(int party, int slot, int heroId) { Settings::main().set(partyKey(party, slot), heroId); }
    static int getCurrentPartySlot(int slot) { return getPartySlot(getCurrentPartyId(), slot); }
    static void setCurrentPartySlot(int slot, int heroId) { setPartySlot(getCurrentPartyId(), slot, heroId); }
    static int getLastPartySlot(int slot) { return Settings::main().getInt(lastPartyKey(slot)); }
    static void setLastPartySlot(int slot, int heroId) { Settings::main().set(lastPartyKey(slot), heroId); }
    static int getCurrentSpellId() { return Settings::main().getInt(spellKey(), 1); }
    static void setCurrentSpellId(int spellId) { Settings::main().set(spellKey(), spellId); }
    /// Fills the parties that have no hero.
    void checkAndInitPartyInfo() const;

 private:
    double secondsOfHeart() const;  // since the one that grows has begun to

    static std::string partyKey(int party, int slot) { return format("LeagueParty_%d_%d", party, slot); }
    static std::string lastPartyKey(int slot) { return format("LastLeagueParty_%d", slot); }
    static std::string spellKey() { return format("CURRENT_SPELL_ID_%d", getCurrentPartyId()); }
};

/// The player of this device.
inline UserInfo& user() {
    return *UserInfo::getInstance();
}

}  // namespace RV
