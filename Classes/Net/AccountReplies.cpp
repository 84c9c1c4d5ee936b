/*
 * Takes the server's answers about the account, league lock, stages, gifts, items, missions and
 * notices into the stored settings and the shared records. The functions have the shape of a fold:
 * each gets a reply, or one member of it, and returns nothing. Account keys go through
 * storeKeys(), which writes a full set or leaves the old one. Lists are read whole into their
 * singletons, and values that depend on a list change only once it has been read.
 */
#include <algorithm>
#include <initializer_list>

#include "Classes/Data/GiftList.h"
#include "Classes/Data/GuildList.h"
#include "Classes/Data/ItemList.h"
#include "Classes/Data/MissionList.h"
#include "Classes/Data/NoticeList.h"
#include "Classes/Data/RecordList.h"
#include "Classes/Data/ShopInfo.h"
#include "Classes/Data/ShopLimits.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/Net/LostAnswers.h"
#include "Classes/Net/Replies.h"
#include "Classes/Util/TimeFormat.h"

namespace RV::Http::Res {

namespace Account {

namespace {

struct Key {
    const char *member, *setting;
};

/// All or none: with half of its keys an account could neither log in nor be restored.
bool storeKeys(const JSON::Value& reply, std::initializer_list<Key> keys) {
    // A key counts as missing when its text is empty. Every key is checked before the first is
    // written, so a partial reply leaves the stored keys untouched.
    const auto isMissing = [&](const Key& key) { return JSON::getStr(reply, key.member).empty(); };
    if (std::any_of(keys.begin(), keys.end(), isMissing)) return false;
    for (const Key& key : keys) Settings::main().set(key.setting, JSON::getStr(reply, key.member));
    Settings::main().flush();
    return true;
}

/// Nothing that another account has won here, or still has to tell the server, belongs to this one.
bool takeAccount(const JSON::Value& keys) {
    // Has to be read before storeKeys() overwrites it. The comparison below then tells a repeated
    // answer for the same account, which keeps its progress and unsent results, from a change of
    // account, which drops both.
    const std::string before = Settings::main().getText("USERKEY");
    if (!storeKeys(keys, {{"userKey", "USERKEY"}, {"secretKey", "SECRETKEY"}})) return false;
    if (Settings::main().getText("USERKEY") == before) return true;
    StageProgress::forget();
    LostAnswers::forget();
    return true;
}

}  // namespace

// Slot 1 is set to 1 and slot 2 to 2, but only when the keys were taken: a reply without them must
// not reset the slots of the account already here.
void create(const JSON::Value& keys) {
    if (!takeAccount(keys)) return;
    for (const int slot : {1, 2}) UserInfo::setLastPartySlot(slot, slot);
    Settings::main().flush();
}

void getByGooglePlayId(const JSON::Value& keys) {
    takeAccount(keys);
}

void login(const JSON::Value& keys) {
    storeKeys(keys, {{"sessionKey", "SESSIONKEY"}});
}

void termsagree(const JSON::Value&) {
    Settings::main().set("TERMSAGREE", true);
    Settings::main().flush();
}

void getInfo(const JSON::Value& reply) {
    if (!reply.IsObject()) return;  // no account at all would be worse than an old one
    UserInfo::getInstance()->setData(reply);
    UserInfo::getInstance()->isLoggedIn = true;
    // Without the member the known server time stays, where reading it regardless would set the
    // time from a fallback value.
    if (JSON::find(reply, "tmOffset")) TimeFormat::setServerTime(JSON::getInt(reply, "tmOffset"));
    ShopLimits& limits = *ShopLimits::getInstance();
    Fields::keep(reply)("heartPrice", Prices::getInstance()->heart)("goldLimit", limits.gold)("gemLimit", limits.gem)(
        "runeLimit", limits.rune);
}

void showProfile(const JSON::Value& user) {
    UserInfo& profile = GuildList::getInstance()->memberInfo;
    profile = {};  // nothing of the player before
    profile.setData(user);
}

void changeNick(const JSON::Value& reply) {
    const std::string nick = JSON::getStr(reply, "nick");
    if (!nick.empty()) UserInfo::getInstance()->nick = nick;
}

void setGooglePlayId(const JSON::Value&) {
    Settings::main().set("GAMECENTER", 1);
}

}  // namespace Account

// Works once, on the way from 1 to 0. A repeated answer finds leagueLock at 0 and does not raise
// showUnlockArena again; a value of 0, or one that is no whole number, changes nothing.
void Adventure::unlockLeague(const JSON::Value& unlocked) {
    UserInfo& user = *UserInfo::getInstance();
    if (user.leagueLock != 1 || !unlocked.IsInt() || unlocked.GetInt() == 0) return;
    user.leagueLock = 0;
    user.showUnlockArena = true;
}

void Adventure::list(const JSON::Value& reply) {
    StageProgress::setData(reply);
}

namespace {

void countGifts() {
    UserInfo::getInstance()->giftCount = std::ssize(GiftList::getInstance()->gifts);
}

}  // namespace

void Giftbox::getList(const JSON::Value& reply) {
    if (readList(reply, "list", GiftList::getInstance()->gifts)) countGifts();
}

// The gift has to leave the list before countGifts(), which takes the number from the list's size.
void Giftbox::take(const JSON::Value& reply) {
    GiftList::getInstance()->remove(JSON::getInt(reply, "giftId"));
    countGifts();
}

// The member's name is made from the id, so item 3 reads "item3". The loop runs over the known
// items: a count for an unknown id is ignored.
void Item::count(const JSON::Value& counts) {
    for (ItemInfo& item : ItemList::getInstance()->items)
        item.count = JSON::getInt(counts, format("item%d", item.itemId));
}

void Mission::getList(const JSON::Value& reply) {
    readList(reply, "list", MissionList::getInstance()->missions);
}

void Mission::nextLevel(const JSON::Value& value) {
    // Null for a mission that is not in the list, and then the answer is dropped.
    MissionInfo* mission = MissionList::getInstance()->get(JSON::getInt(value, "missionId"));
    if (mission)
        Fields(value)("maxCount", mission->maxCount)("level", mission->level).flag("allClear", mission->allClear);
}

void Mission::getDailyQuest(const JSON::Value& reply) {
    MissionList& list = *MissionList::getInstance();
    // The day and the remaining time belong to the list, so they stay as they were when no new
    // list could be read.
    if (readList(reply, "list", list.dailyQuests)) Fields(reply)("day", list.day)("remainTime", list.remainTime);
}

void Notice::getList(const JSON::Value& reply) {
    readList(reply, "list", NoticeList::getInstance()->notices);
}

}  // namespace RV::Http::Res
