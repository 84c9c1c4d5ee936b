/*
 * Fills the account from the server's JSON and works out what follows from it. No timer counts the
 * hearts: getHeart and secondsToHeart both derive them from the time since heartLastUpdateTime,
 * which secondsOfHeart measures. Tier ids become classes for the names and unlock conditions, and
 * checkAndInitPartyInfo gives heroes to parties that have none.
 */
#include "Classes/Data/UserInfo.h"

#include <algorithm>

#include "Classes/Data/RecordList.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/TimeFormat.h"

namespace RV {

namespace {

constexpr const char* kTierTable = "Tessel_league_Lang";

const char* tierKey(int tierClass) {
    constexpr const char* keys[] = {"NO_TIER", "BRONZE", "SIVER", "GOLD", "DIAMOND", "MASTER", "CHAMPION"};
    // A class outside 1 to 6 becomes NO_TIER, which also keeps the index inside the array.
    return keys[tierClass >= 1 && tierClass <= 6 ? tierClass : 0];
}

}  // namespace

void UserInfo::setData(const JSON::Value& value) {
    Fields read(value);
    read("nick", nick)("level", level)("maxLevel", maxLevel)("exp", exp)("maxExp", maxExp);
    read("gold", gold)("cash", cash)("heart", heart)("heartLastUpdateTime", heartLastUpdateTime);
    read("profileThum", profileThum, 1)("emblem", emblem)("guildId", guildId)("guildName", guildName);
    read("trophy", trophy)("tier", tier)("tierId", tierId)("win", win);
    read("bestTrophy", bestTrophy)("bestTierId", bestTierId)("prevTierId", prevTierId);
    read("heroCount", heroCount)("spellCount", spellCount);
    read("CSCode", csCode)("nickChangeCount", nickChangeCount).flag("payingUser", payingUser);

    // The chests are objects of their own. When one is absent, its fields keep their values.
    if (const JSON::Value* chest = JSON::find(value, "freeChest")) {
        Fields{*chest}("lastUpdateTime", freeChestLastUpdateTime);
    }
    if (const JSON::Value* chest = JSON::find(value, "treasureChest")) {
        Fields{*chest}("box", treasureBox)("remainTime", treasureRemainTime)("adRemainTime", treasureAdRemainTime);
    }
    // Replaces the parties only when the member is an array. Otherwise the old ones stay.
    readList(value, "party", party);
}

int UserInfo::getHeart() const {
    const double grown = secondsOfHeart() / kHeartSeconds;
    // With a maximum of 5, 3 hearts and 4 grown ones make 5, while 7 hearts stay 7. The inner max
    // matters there, since std::clamp needs an upper bound that isn't below the lower one.
    // Clamping before the cast keeps a very long absence from overflowing the int.
    return heart + static_cast<int>(std::clamp<double>(grown, 0, std::max(0, maxHeart - heart)));
}

int UserInfo::secondsToHeart() const {
    // What is left of the running interval: if a heart took 600 seconds and 1500 had passed, 600 -
    // 300 = 300. On an exact multiple a whole interval is left, so 0 means only that the hearts
    // are full.
    return getHeart() >= maxHeart ? 0 : kHeartSeconds - static_cast<int>(secondsOfHeart()) % kHeartSeconds;
}

double UserInfo::secondsOfHeart() const {
    // A negative difference counts as no time, which keeps the remainder in secondsToHeart from
    // going negative.
    return std::max(0.0, TimeFormat(heartLastUpdateTime).getDiff(true));
}

bool UserInfo::isEnoughMoney(int type, int amount) const {
    // Any type but gold and gems gives false, whatever the amount.
    return (type == Good::Gold && gold >= amount) || (type == Good::Gems && cash >= amount);
}

std::string UserInfo::getSeasonOverTime() const {
    return TimeFormat(seasonEndTime).getRemainTimeStr();
}

std::string UserInfo::getTierName(int tierClass) {
    return localText(kTierTable, tierKey(tierClass));
}

std::string UserInfo::getTierNameFromTierId(int tierId) {
    // Only ids 2 to 19 have a name with a division, under a key like GOLD_2. The others read as no
    // tier.
    if (tierId < 2 || tierId > 19) return getTierName(0);
    return localText(kTierTable, format("%s_%d", tierKey(getTierClass(tierId)), division(tierId)));
}

int UserInfo::getUnlockValue(int type) const {
    switch (type) {
        case 1:
            return level;
        case 2:
            // Goes by the best tier, not the present one, so falling in the league doesn't lock
            // things again.
            return getTierClass(bestTierId);
        case 3:
            return StageProgress::clearedStage();
        case 4:
            return win;
        default:
            return 0;
    }
}

std::string UserInfo::getUnlockDesc(int type, int value) {
    if (type < 1) return {};
    const std::string text = localText("Hero_common_Lang", format("UNLOCK_%d", type));
    // For type 2 the value is a tier class and is shown by name. Other types show the number.
    return type == 2 ? formatText(text, {getTierName(value)}) : formatText(text, {value});
}

void UserInfo::checkAndInitPartyInfo() const {
    // Where four heroes aren't fielded, the last slot is neither looked at nor filled, so a hero
    // who stands only there doesn't keep the party from counting as empty.
    const int slots = fieldsFourHeroes(tierId) ? kPartySlots : kPartySlots - 1;
    for (int party = 1; party <= kPartyCount; ++party) {
        bool isEmpty = true;
        for (int slot = 1; slot <= slots; ++slot) isEmpty = isEmpty && getPartySlot(party, slot) < 1;
        // Slot 1 gets hero 1, slot 2 hero 2 and so on. A party with even one hero in these slots
        // is left as it is.
        for (int slot = 1; isEmpty && slot <= slots; ++slot) setPartySlot(party, slot, slot);
    }
}

}  // namespace RV
