#pragma once

#include <string>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"

/// What the replies of the game server change in the records. Members that a reply lacks read as 0 or empty, unless the
/// record is said to keep what it has.
namespace RV::Http::Res {

/// Tells the player what an error code of one of the servers means, and takes the way out that it leaves.
void onError(int code);
void closeErrorPopup();

/// Money, experience, hearts, a new rune or skin. What is not named stays. A new level is queued to be shown.
void updateReward(const JSON::Value& values);
/// Queues what the reward screen will show, and updates the account by what comes with it.
void gainRewards(const JSON::Value& rewards);
/// Of a type and its "value", without changing the account.
void queueReward(const JSON::Value& reward);

namespace Account {
void create(const JSON::Value& keys);
void login(const JSON::Value& keys);
void termsagree(const JSON::Value&);
void getByGooglePlayId(const JSON::Value& keys);
void getInfo(const JSON::Value& reply);
void showProfile(const JSON::Value& user);
void changeNick(const JSON::Value& reply);
void setGooglePlayId(const JSON::Value&);
}  // namespace Account

namespace Adventure {
void unlockLeague(const JSON::Value& unlocked);
void list(const JSON::Value& reply);
}  // namespace Adventure

namespace Giftbox {
void getList(const JSON::Value& reply);
void take(const JSON::Value& reply);
}  // namespace Giftbox

namespace Guild {
void create(const JSON::Value& info);
void getInfo(const JSON::Value& reply);
void join(const JSON::Value& reply);
void leave(const JSON::Value&);
void removeGuild(const JSON::Value&);
void recommendList(const JSON::Value& reply);
void searchGuild(const JSON::Value& reply);
void getGuildJoinList(const JSON::Value& reply);
void setEmblem(const JSON::Value& reply);
void banishGuildMember(const JSON::Value& reply);
void fillKillbox(const JSON::Value& killbox);
void updateChat(const JSON::Value& reply);
void cancelFriendlyMatch(const JSON::Value& reply);
}  // namespace Guild

namespace Heroes {
void getList(const JSON::Value& heroes);
void gain(const JSON::Value& hero);
void levelUp(const JSON::Value& hero);
}  // namespace Heroes

namespace Item {
void count(const JSON::Value& counts);
}  // namespace Item

namespace Mission {
void getList(const JSON::Value& reply);
void nextLevel(const JSON::Value& mission);
void getDailyQuest(const JSON::Value& reply);
}  // namespace Mission

namespace Notice {
void getList(const JSON::Value& reply);
}  // namespace Notice

namespace TesselLeague {
void info(const JSON::Value& reply);
void battleEnd(const JSON::Value& reply);
/// Of a battle that was left before the server had judged it.
void lateBattleEnd(const JSON::Value& reply);
void getKillpointReward(const JSON::Value& reply);
void getRecentRecords(const JSON::Value& games);
void getSeasonRecords(const JSON::Value& seasons);
void getSeasonRewardInfo(const JSON::Value& reply);
void getSeasonReward(const JSON::Value& reply);
void getReplayList(const JSON::Value& games);
}  // namespace TesselLeague

namespace Ranking {
void getRankingTop100(const JSON::Value& reply);
void getRankingLocalTop100(const JSON::Value& reply);
void getRankingHeroTop(const JSON::Value& reply);
void getRankingHero(const JSON::Value& reply);
void getRankingGuild(const JSON::Value& reply);
void getSeasonChampion(const JSON::Value& reply);
}  // namespace Ranking

namespace Rune {
void getList(const JSON::Value& runes);
/// One that a hero has worn.
void add(const JSON::Value& rune);
void sell(const JSON::Value& seq);
void sells(const JSON::Value& seqs);
}  // namespace Rune

namespace Shop {
void list(const JSON::Value& reply);
void nextFreeChest(const JSON::Value& chest);
void nextTreasureChest(const JSON::Value& chest);
void nextAdReward(const JSON::Value& reward);
void nextFreeRuneBox(const JSON::Value& time);
void updateDirectBox(const JSON::Value& offer);
}  // namespace Shop

namespace Spell {
void getList(const JSON::Value& spells);
void gain(const JSON::Value& spell);
void pay(const JSON::Value& reply);
void levelUp(const JSON::Value& spell);
}  // namespace Spell

}  // namespace RV::Http::Res
