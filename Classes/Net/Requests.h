/*
 * Turns the server's calls into constants that are called like functions, with the values in order
 * and `done` last. The types in the angle brackets and the names in the first braces pair up by
 * position. A lone function at the end of a row reads the whole reply; a list of pairs hands a
 * member of the reply to the function beside its name. Those functions write to shared records
 * such as UserInfo and RewardQueue, so screens find the outcome there. Calls that don't fit a row
 * are plain functions. The rows are constexpr, so several sources can include them without
 * defining them twice.
 */
#pragma once

#include "Classes/Net/Exchange.h"
#include "Classes/Net/Replies.h"

/// Everything that the game asks of its server: Req::Guild::join(guildId, done).
/// A row tells the path, the names of the values, and what the reply changes in the records.
namespace RV::Http::Req {

using Res::gainRewards;
using Res::updateReward;
using std::string;

namespace Account {
// Before there is a session.
void checkVersion(const ResponseCallback& done);
void getServerAddress(const ResponseCallback& done);
void create(const string& nick, const ResponseCallback& done);
void login(const ResponseCallback& done);
void termsagree(const ResponseCallback& done);
void getByGooglePlayId(const string& googlePlayId, const ResponseCallback& done);

constexpr Request<> getInfo{"/account/info", Res::Account::getInfo};
// showProfile gets `info` alone, as it does for Guild::getGuildMemberInfo, so that member needs
// the same shape in both replies.
constexpr Request<string> getUserInfo{"/account/getUserInfo", {"nick"}, {{"info", Res::Account::showProfile}}};
// updateReward stores whatever the reply names of the heart, its time and the gems. Nothing is
// added up here; the server's figures replace the old ones.
constexpr Change<> heartFullCharge{"/heart/fullCharge", updateReward};
// Names no reader, so this row doesn't carry the new `thumId` into the local records.
constexpr Change<int> updateThum{"/account/updateThum", {"thumId"}};
constexpr Change<string> changeNick{"/account/changeNick", {"newNick"}, Res::Account::changeNick};
constexpr Change<string> setGooglePlayId{"/account/setGooglePlayId", {"googlePlayId"}, Res::Account::setGooglePlayId};
}  // namespace Account

namespace Adventure {
// updateReward receives the member `heart`, not the reply around it. For {"heart": {"heart": 4}}
// it is given {"heart": 4} and stores the 4 in UserInfo.
constexpr Change<int> begin{"/adventure/begin", {"stageId"}, {{"heart", updateReward}}};
// The only row here of the type Result. When the reply raises `level`, updateReward also queues
// the entry for the level-up.
constexpr Result<int, int, int> clear{"/adventure/clear",
                                      {"stageId", "star", "score"},
                                      {{"", updateReward}, {"league_unlock", Res::Adventure::unlockLeague}}};
constexpr Request<> list{"/adventure/list", Res::Adventure::list};
// gainRewards takes one object as well as an array, so `result` may pay several rewards at once.
constexpr Change<int> getEpisodeReward{"/adventure/getEpisodeReward", {"episode"}, {{"result", gainRewards}}};
constexpr Change<int> increaseTurn{"/adventure/increaseTurn", {"stageId"}, updateReward};
}  // namespace Adventure

namespace Giftbox {
constexpr Request<> getList{"/giftbox/getList", Res::Giftbox::getList};
constexpr Change<int> getGift{"/giftbox/getGift", {"giftId"}, {{"", Res::Giftbox::take}, {"reward", gainRewards}}};
// Names no reader, unlike getGift, so this row neither queues a reward nor changes a balance.
constexpr Change<string> getCodeGift{"/giftbox/getCodeGift", {"code"}};
}  // namespace Giftbox

namespace Guild {
// Three strings come first, then three ints. Swapping `name` and `msg`, or `joinType` and
// `joinTrophy`, still compiles and sends each under the other's name.
constexpr Change<string, string, string, int, int, int> create{
    "/guild/create",
    {"name", "language", "msg", "emblem", "joinType", "joinTrophy"},
    {{"info", Res::Guild::create}, {"", updateReward}}};
/// 0 is the player's own guild.
constexpr Request<int> getInfo{"/guild/getInfo", {"guildId"}, Res::Guild::getInfo};
constexpr Change<int> join{"/guild/join", {"guildId"}, Res::Guild::join};
constexpr Change<int> cancelRequest{"/guild/cancelRequest", {"guildId"}};
constexpr Change<> leave{"/guild/leave", Res::Guild::leave};
constexpr Change<> removeGuild{"/guild/removeGuild", Res::Guild::removeGuild};

constexpr Request<string> recommendList{"/guild/recommendList", {"language"}, Res::Guild::recommendList};
// searchGuild("en", 1000, 2000, 10, 30, 7, "fox", done) sends trophyFrom 1000, trophyTo 2000,
// memberFrom 10, memberTo 30, guildId 7 and the name fox. The five ints look alike to the
// compiler, so a new value has to go to the same place in the types, the names and the calls.
constexpr Request<string, int, int, int, int, int, string> searchGuild{
    "/guild/searchGuild",
    {"language", "trophyFrom", "trophyTo", "memberFrom", "memberTo", "guildId", "name"},
    Res::Guild::searchGuild};

constexpr Request<int> getGuildJoinList{"/guild/getGuildJoinList", {"seq"}, Res::Guild::getGuildJoinList};
// Neither this row nor removeGuildJoinRequest names a reader, so an answered request doesn't leave
// the list of getGuildJoinList through them.
constexpr Change<int> acceptGuildJoinRequest{"/guild/acceptGuildJoinRequest", {"requestId"}};
constexpr Change<int> removeGuildJoinRequest{"/guild/removeGuildJoinRequest", {"requestId"}};

// The emblem has a reader. The language, join type, trophy and message below have none, so their
// new values don't reach the records through these rows.
constexpr Change<int> setEmblem{"/guild/setEmblem", {"emblem"}, Res::Guild::setEmblem};
constexpr Change<string> changeGuildLanguage{"/guild/changeGuildLanguage", {"language"}};
constexpr Change<int> changeGuildJoinType{"/guild/changeGuildJoinType", {"type"}};
constexpr Change<int> changeGuildJoinTrophy{"/guild/changeGuildJoinTrophy", {"trophy"}};
constexpr Change<string> changeGuildMsg{"/guild/changeGuildMsg", {"msg"}};

constexpr Request<int> getGuildMemberInfo{
    "/guild/getGuildMemberInfo", {"memberSeq"}, {{"info", Res::Account::showProfile}}};
constexpr Change<int> banishGuildMember{"/guild/banishGuildMember", {"memberSeq"}, Res::Guild::banishGuildMember};
constexpr Change<int> setGuildMemberAsManager{"/guild/setGuildMemberAsManager", {"memberSeq"}};
constexpr Change<int> dropGuildManager{"/guild/dropGuildManager", {"memberSeq"}};
constexpr Change<int> setGuildMemberAsBoss{"/guild/setGuildMemberAsBoss", {"memberSeq"}};

constexpr Change<> openKillPointBox{"/guild/openKillPointBox",
                                    {{"reward", gainRewards}, {"killbox", Res::Guild::fillKillbox}}};

/// Newer entries than the last one held: (last + 1, 0). Older ones: (0, first - 1). The latest: (0, 0).
void getChatList(int from, int to, const ResponseCallback& done);
// The row doesn't put the message into the chat when it is sent. `lastSeq` goes along with it, and
// updateChat reads the reply, as for makeFriendlyMatch.
constexpr Change<string, int> sendChat{"/guild/sendChat", {"msg", "lastSeq"}, Res::Guild::updateChat};
constexpr Change<string, int> makeFriendlyMatch{
    "/guild/makeFriendlyMatch", {"matchKey", "lastSeq"}, Res::Guild::updateChat};
constexpr Change<int> cancelFriendlyMatch{"/guild/cancelFriendlyMatch", {"seq"}, Res::Guild::cancelFriendlyMatch};
constexpr Change<int> joinFriendlyMatch{"/guild/joinFriendlyMatch", {"seq"}};
}  // namespace Guild

namespace Heroes {
constexpr Request<> getList{"/heroes/list", Res::Heroes::getList};
// One reply brings the hero and the payment. updateReward stores the balance that the server
// reports, so no price is subtracted here.
constexpr Change<int> buyByCash{"/heroes/buyByCash", {"heroId"}, {{"heroInfo", Res::Heroes::gain}, {"", updateReward}}};
constexpr Change<int> buyByUnlock{
    "/heroes/buyByUnlock", {"heroId"}, {{"heroInfo", Res::Heroes::gain}, {"", updateReward}}};
// The path says `upgrade`. Paths are what the server knows, so they can't be derived from the
// names of the constants.
constexpr Change<int> levelUp{"/heroes/upgrade", {"heroId"}, {{"", updateReward}, {"heroInfo", Res::Heroes::levelUp}}};
// All four values are ints, so a mistake in their order compiles. No reader is named, while
// swapRune and removeRune pass a balance to updateReward and `runeInfo` to Rune::add.
constexpr Change<int, int, int, int> addRune{"/heroes/addRune", {"heroId", "runeSeq", "runeType", "slotId"}};
constexpr Change<int, int, int, int> swapRune{"/heroes/swapRune",
                                              {"heroId", "runeSeq", "runeType", "slotId"},
                                              {{"", updateReward}, {"runeInfo", Res::Rune::add}}};
constexpr Change<int, int, int> removeRune{
    "/heroes/removeRune", {"heroId", "runeType", "slotId"}, {{"", updateReward}, {"runeInfo", Res::Rune::add}}};
}  // namespace Heroes

namespace Item {
constexpr Request<> get{"/item/get", Res::Item::count};
// Item::count reads the member `item` here but the whole reply in `get` and `use`, so the same
// shape sits one level deeper after a purchase.
constexpr Change<int> buy{"/item/buy", {"itemId"}, {{"payResult", updateReward}, {"item", Res::Item::count}}};
constexpr Change<int> use{"/item/use", {"itemId"}, Res::Item::count};
}  // namespace Item

namespace Mission {
constexpr Request<> getList{"/mission/getList", Res::Mission::getList};
// The rewards are in `result` here and in `reward` for getDailyQuestReward. These names belong to
// the replies, so the two rows can't simply be made alike.
constexpr Change<int> getReward{
    "/mission/getReward", {"missionId"}, {{"info", Res::Mission::nextLevel}, {"result", gainRewards}}};
constexpr Request<> getDailyQuest{"/mission/getDailyQuest", Res::Mission::getDailyQuest};
constexpr Change<> getDailyQuestReward{"/mission/getDailyQuestReward",
                                       {{"info", Res::Mission::nextLevel}, {"reward", gainRewards}}};
}  // namespace Mission

namespace Notice {
constexpr Request<> getList{"/notice/getList", Res::Notice::getList};
// Shares its reader with getList, so a change to Notice::getList affects both replies.
constexpr Request<> getMoreRead{"/notice/getListMoreRead", Res::Notice::getList};
}  // namespace Notice

namespace TesselLeague {
constexpr Change<> info{"/tesselleague/info", Res::TesselLeague::info};
constexpr Change<> battleBegin{"/tesselleague/battleBegin"};
/// `win` is 1, 0 for a defeat, 2 for a draw. Who leaves the game has neither won nor killed.
void battleEnd(int win, int kill, int leaveGame, const ResponseCallback& done);
/// The same for a battle against the computer.
void aiBattleEnd(int win, int kill, int leaveGame, const ResponseCallback& done);
// The path has a capital P in `KillPoint`, the constant doesn't. Keep the path's spelling when
// renaming.
constexpr Change<> getKillpointReward{"/tesselleague/getKillPointReward", Res::TesselLeague::getKillpointReward};
constexpr Request<> getRecentRecords{"/tesselleague/getRecentRecords", Res::TesselLeague::getRecentRecords};
constexpr Request<> getSeasonRecords{"/tesselleague/getSeasonRecords", Res::TesselLeague::getSeasonRecords};
constexpr Request<> getSeasonRewardInfo{"/tesselleague/getCurrentSeasonRewardInfo",
                                        Res::TesselLeague::getSeasonRewardInfo};
constexpr Change<> getSeasonReward{"/tesselleague/getSeasonReward", Res::TesselLeague::getSeasonReward};
constexpr Request<int> getReplayList{"/tesselleague/getReplayList", {"tier"}, Res::TesselLeague::getReplayList};
// Names no reader, so unlike getReplayList it leaves the records alone.
constexpr Request<int> getReplayData{"/tesselleague/getReplayData", {"seq"}};
}  // namespace TesselLeague

namespace Ranking {
constexpr Request<> getRankingTop100{"/ranking/getRankingTop100", Res::Ranking::getRankingTop100};
constexpr Request<> getRankingLocalTop100{"/ranking/getRankingLocalTop100", Res::Ranking::getRankingLocalTop100};
constexpr Request<> getRankingHeroTop{"/ranking/getRankingHeroTop", Res::Ranking::getRankingHeroTop};
constexpr Request<int> getRankingHero{"/ranking/getRankingHero", {"heroId"}, Res::Ranking::getRankingHero};
constexpr Request<> getRankingGuild{"/ranking/getRankingGuild", Res::Ranking::getRankingGuild};
constexpr Request<int> getSeasonChampion{"/ranking/getSeasonChampion", {"page"}, Res::Ranking::getSeasonChampion};
}  // namespace Ranking

namespace Rune {
constexpr Request<> getList{"/rune/list", Res::Rune::getList};
// Rune::sell gets the `runeSeq` of the reply, not the argument of the call. `reward` goes to
// updateReward, which changes balances but queues nothing for show except a level-up.
constexpr Change<int> sell{"/rune/sell", {"runeSeq"}, {{"runeSeq", Res::Rune::sell}, {"reward", updateReward}}};
// Sells many runes with one request: for 3, 5 and 8 the caller passes one vector instead of
// calling `sell` three times.
constexpr Change<std::vector<int>> sells{
    "/rune/sells", {"seqList"}, {{"seqList", Res::Rune::sells}, {"", updateReward}}};
}  // namespace Rune

namespace Shop {
constexpr Request<> list{"/shop/list", Res::Shop::list};
// `reward` is just for show: queueReward puts its type and value into the RewardQueue and changes
// no balance. What the player then has comes from `result`. Without the one the reward goes
// unseen, without the other the balance is out of date.
constexpr Change<> freeChest{
    "/shop/freeChest",
    {{"freeChest", Res::Shop::nextFreeChest}, {"reward", Res::queueReward}, {"result", updateReward}}};
// Both treasure rows end in nextTreasureChest, which sets the box and its waiting time anew but
// keeps the ad's waiting time if the reply leaves it out.
constexpr Change<> treasureChest{"/shop/treasureChest",
                                 {{"nextInfo", Res::Shop::nextTreasureChest}, {"", gainRewards}}};
constexpr Change<> treasureChestWithAd{"/shop/openTreasureChestWithAd",
                                       {{"nextInfo", Res::Shop::nextTreasureChest}, {"", gainRewards}}};
// `state` goes to the reader that Shop::list uses for `adreward`, so both have to describe the
// next ad reward in the same way.
constexpr Change<> getADReward{"/shop/gainADReward", {{"result", gainRewards}, {"state", Res::Shop::nextAdReward}}};

// `index` names an offer of the shop's list.
constexpr Change<int> limitItem{"/shop/limitTimeItem",
                                {"index"},
                                {{"reward", Res::queueReward}, {"result", updateReward}, {"asset", updateReward}}};
constexpr Change<int> gold{"/shop/gold", {"index"}, {{"result", gainRewards}, {"", updateReward}}};
// `lastUpdateTime` is a plain text and not an object. nextFreeRuneBox stores it as the timer and
// clears the shop's badge as well.
constexpr Change<int> runebox{
    "/shop/runebox",
    {"index"},
    {{"lastUpdateTime", Res::Shop::nextFreeRuneBox}, {"result", gainRewards}, {"asset", updateReward}}};
constexpr Change<int> gemBox{"/shop/gemBox", {"index"}, {{"", gainRewards}, {"asset", updateReward}}};
// `info` has to repeat the offer's `index`, since updateDirectBox builds from it the names of the
// count and the prices that it changes in the shop's list.
constexpr Change<int, int, int, int> directBox{
    "/shop/buyDirectPurchaseItem",
    {"index", "type", "value", "option"},
    {{"asset", updateReward}, {"", gainRewards}, {"info", Res::Shop::updateDirectBox}}};
}  // namespace Shop

namespace Spell {
constexpr Request<> getList{"/spell/list", Res::Spell::getList};
// As with heroes, the new balance comes with the purchase, but in the member `user`.
constexpr Change<int> buyByCash{"/spell/buyByCash", {"spellId"}, {{"info", Res::Spell::gain}, {"user", updateReward}}};
constexpr Change<int> buyByUnlock{
    "/spell/buyByUnlock", {"spellId"}, {{"info", Res::Spell::gain}, {"user", updateReward}}};
// The cost is read by Spell::pay, not by updateReward as in the two purchases above.
constexpr Change<int> levelUp{"/spell/levelup", {"spellId"}, {{"", Res::Spell::pay}, {"info", Res::Spell::levelUp}}};
}  // namespace Spell

}  // namespace RV::Http::Req
