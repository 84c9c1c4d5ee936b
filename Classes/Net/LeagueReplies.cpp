/*
 * Takes the server's answers about the league into the account, the season, the reward queue and
 * the lists of past battles. An answer is split into named sections by Folds, each handed to its
 * own small reader. After a battle, battleEnd updates the account and queues the rewards, while
 * LeagueGains collects what the battle view or the home screen tells the player. lateBattleEnd
 * builds on battleEnd for results that were answered after their battle had been left. Past
 * battles go through readGames, whichever names their list uses.
 */
#include "Classes/Data/AttendanceInfo.h"
#include "Classes/Data/GameInfo.h"
#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/MissionList.h"
#include "Classes/Data/RankingList.h"
#include "Classes/Data/RecordList.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/SeasonInfo.h"
#include "Classes/InGame/BattleView.h"
#include "Classes/Net/Exchange.h"
#include "Classes/Net/Replies.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/Protocol.h"

namespace RV::Http::Res {

namespace {

constexpr int kKillBoxQuest = 4;  // of the daily quests

// --- the league's state, section by section ---

void readLeague(const JSON::Value& value) {
    Fields keep = Fields::keep(value);
    keep("trophy", user().trophy)("tier", user().tier)("subtier", user().subTier)("tierId", user().tierId);
    keep("nextTierTrophy", user().nextTierTrophy)("killpoint", user().killpoint);
    keep("killpointUpdateTime", user().killpointUpdateTime);
    keep("sword", user().sword)("lastSwordUpdateTime", user().lastSwordUpdateTime);

    Fields read(value);
    read("maxKillpoint", user().maxKillpoint, 20)("league_lock", user().leagueLock);
    read("win", user().win)("lose", user().lose)("bestTrophy", user().bestTrophy);
    read("bestTierId", user().bestTierId)("prevTierId", user().prevTierId);
    // Added up rather than overwritten, so that a second answer does not wipe out what the first
    // one told.
    LeagueGains::getInstance()->forfeited += JSON::getInt(value, "forfeited");
    user().checkAndInitPartyInfo();
}

void readSeason(const JSON::Value& value) {
    Fields(value)("season", user().season)("endTime", user().seasonEndTime)("season_state", user().seasonState);
}

void readBadges(const JSON::Value& value) {
    Fields(value)("giftbox", user().giftCount)("shop", user().shopBadge)("dailyquest", user().dailyQuestBadge);
}

void readFrontPopups(const JSON::Value& value) {
    Settings& settings = Settings::main();
    std::vector<FrontPopupInfo>& popups = SeasonInfo::getInstance()->frontPopups;
    popups.clear();
    for (const int slot : {1, 2, 3}) {
        FrontPopupInfo popup;
        if (const JSON::Value* member = JSON::find(value, format("popup%d", slot))) popup.set(*member);
        // Set after the popup has been read, so that the slot follows from the member's name,
        // popup1 to popup3, whatever the data holds.
        popup.slot = slot;
        // A popup without a positive id counts as none, and its slot is left out of the list.
        if (popup.popupId <= 0) continue;
        popups.push_back(popup);
        // The player has closed another one, not this one.
        if (settings.getInt(popup.name) == popup.popupId) continue;
        settings.set(popup.name + "_notToday", "");
        settings.set(popup.name + "_closeThisTime", false);
    }
    settings.flush();
}

void readUseCode(const JSON::Value& reply) {
    Fields(reply).flag("useCode", SeasonInfo::getInstance()->useCode);
}

void readAddress(const JSON::Value& value) {
    ServerAddr::getInstance()->arena = JSON::getStr(value, "arena");
}

/// What the day brought is on the account at once. What shows it waits until the player collects it.
void readAttendance(const JSON::Value& value) {
    AttendanceInfo::getInstance()->setData(value);
    Folds{{"asset", updateReward}}(value);
}

// --- the result of a battle ---

/// The next look at them asks for the new ones.
void forgetOldRecords() {
    *RecentGameList::getInstance() = {};
    *SeasonRecordList::getInstance() = {};
    *RankingList::getInstance() = {};
}

/// The home screen counts it in, unless the battle was left before the server had judged it.
void readGains(const JSON::Value& reply) {
    if (BattleView::shown) LeagueGains::getInstance()->setData(reply);
}

void openKeyBox(const JSON::Value& box) {
    // Anything but an object brings no box, and keyBox then stays at the None that battleEnd has
    // set.
    if (!box.IsObject()) return;
    gainRewards(box);
    LeagueGains::getInstance()->keyBox = chestOfGrade(JSON::getInt(box, "box"));
}

void enterTier(int tier) {
    // Queued for a fall as well as for a rise, since battleEnd only compares the tiers for a
    // difference.
    RewardQueue::insertReward(RewardEntry::TierChange, 0);
    Settings& settings = Settings::main();
    // The first setting stays true once the tier has been reached, so dropping out of it and
    // coming back does not ask for the popup a second time.
    if (tier != kFourHeroesClass || settings.getBool("UNLOCKSLOT_4VS4")) return;
    settings.set("UNLOCKSLOT_4VS4", true);
    settings.set("SHOW_UNLOCKSLOT_4VS4_POPUP", true);
}

void readRating(const JSON::Value& value) {
    if (value.IsObject()) Fields(value)("mmr", user().mmr)("curMMR", user().curMMR);
}

void readMedals(LeagueGains::Medals& medals, const JSON::Value& value) {
    Fields(value)("medal", medals.count)("heroId", medals.heroId);
}

// --- battles of before ---

/// How a list of battles names their parts.
struct GameNames {
    // The first two name the sides in a battle, the third the array of heroes within a side.
    // Recent battles have "myInfo", "enemyInfo" and "info", replays "blue", "red" and "party".
    const char *first, *second, *party;
};

/// A side comes as a text that holds JSON itself.
void readSide(UserInfo& side, const std::string& text, const char* party) {
    // An empty text, or one that does not hold an object, leaves the side as it was, and the
    // battle stays in the list.
    if (text.empty()) return;
    const rapidjson::Document value = JSON::parse(text, "side of a league battle");
    if (!value.IsObject()) return;
    Fields read(value);
    // A UserInfo stands in for a side here, so the kills of that battle go into its killpoint.
    read("nick", side.nick)("level", side.level)("kill", side.killpoint)("emblem", side.emblem);
    read("guildId", side.guildId)("guildName", side.guildName)("trophy", side.trophy);
    readList(value, party, side.party, [](UserInfo::PartyHero& hero, const JSON::Value& element) {
        Fields(element)("id", hero.heroId)("level", hero.level);
    });
    if (const JSON::Value* spell = JSON::find(value, "spell")) {
        Fields{*spell}("id", side.spellId)("level", side.spellLevel);
    }
}

bool readGames(const JSON::Value& games, std::vector<GameInfo>& list, const GameNames& names) {
    return readArray(games, list, [&](GameInfo& game, const JSON::Value& value) {
        Fields(value)("seq", game.seq)("win", game.win)("playedTime", game.playedTime);
        readSide(game.first, JSON::getStr(value, names.first), names.party);
        readSide(game.second, JSON::getStr(value, names.second), names.party);
    });
}

}  // namespace

void TesselLeague::info(const JSON::Value& reply) {
    // The parties are filled before the heroes of last week leave them.
    Folds{
        {"leagueInfo", readLeague},
        {"seasonInfo", readSeason},
        {"badge", readBadges},
        {"frontPopup", readFrontPopups},
        {"", readUseCode},
        {"addressInfo", readAddress},
        {"attendance", readAttendance},
        {"rotationTable", [](const JSON::Value& value) { HeroInfoList::getInstance()->updateRotation(value); }}}(reply);
}

void TesselLeague::battleEnd(const JSON::Value& reply) {
    forgetOldRecords();
    readGains(reply);
    LeagueGains::getInstance()->keyBox = Box::None;
    // Taken before the answer overwrites the tier, as only the comparison shows a change: 3 before
    // and 4 after calls enterTier(4), 4 and 4 calls nothing.
    const int tierBefore = user().tier;
    Fields keep = Fields::keep(reply);
    keep("trophy", user().trophy)("tier", user().tier)("subTier", user().subTier)("tierId", user().tierId);

    // The order in which the player sees the rewards.
    Folds{{"keybox", openKeyBox}}(reply);
    if (user().tier != tierBefore) enterTier(user().tier);
    if (JSON::find(reply, "tierBonus")) {
        RewardQueue::insertReward(JSON::getInt(reply, "tierBonusType"), JSON::getInt(reply, "tierBonus"),
                                  RewardOption::Tier);
    }
    for (const JSON::Value& reward : JSON::elements(reply, "reward")) Folds{{"result", updateReward}}(reward);

    // Read after the rewards, so that the server's total has the last word over whatever they have
    // added.
    keep("gem", user().cash);
    // Without a rating in the answer both stay at -1, rather than at the values of the battle
    // before.
    user().mmr = user().curMMR = -1;
    Folds{{"mmr", readRating}}(reply);
    readList(reply, "medalInfo", LeagueGains::getInstance()->medals, readMedals);
}

void TesselLeague::lateBattleEnd(const JSON::Value& reply) {
    // Does all that a result in time does, including the rewards. Only the gains need more care,
    // because readGains skips them when no battle is shown.
    battleEnd(reply);
    if (BattleView::shown) return;  // it is still told there
    // Read into an object of its own and then added, so that several late results sum up instead
    // of the last one replacing the others.
    BattleGains late;
    late.setData(reply);
    *LeagueGains::getInstance() += late;
}

void TesselLeague::getKillpointReward(const JSON::Value& reply) {
    // Not read from the answer: collecting the reward empties the count, and only the time comes
    // from the server.
    user().killpoint = 0;
    Fields{reply}("killpointUpdateTime", user().killpointUpdateTime);
    MissionList::getInstance()->increaseDailyQuest(kKillBoxQuest);
    gainRewards(reply);
}

void TesselLeague::getSeasonRewardInfo(const JSON::Value& reply) {
    SeasonInfo& season = *SeasonInfo::getInstance();
    if (const JSON::Value* info = JSON::find(reply, "info")) {
        season.setData(*info);
        // The badge is on exactly when prevSeasonReward is 1; getSeasonReward switches it off once
        // the reward has been taken.
        user().arenaBadge = season.prevSeasonReward == 1;
    }
    readList(reply, "reward", season.rewards);
}

void TesselLeague::getSeasonReward(const JSON::Value& reply) {
    Folds{{"result", gainRewards}}(reply);
    user().arenaBadge = 0;
}

void TesselLeague::getSeasonRecords(const JSON::Value& seasons) {
    readArray(seasons, SeasonRecordList::getInstance()->records);
}

void TesselLeague::getRecentRecords(const JSON::Value& games) {
    readGames(games, RecentGameList::getInstance()->games, {"myInfo", "enemyInfo", "info"});
}

void TesselLeague::getReplayList(const JSON::Value& games) {
    std::vector<GameInfo>& list = ReplayInfoList::getInstance()->games;
    // The newest come first: 8, 12, 10 becomes 12, 10, 8. Recent battles keep the order in which
    // they were sent.
    if (readGames(games, list, {"blue", "red", "party"})) std::ranges::sort(list, std::greater(), &GameInfo::seq);
}

}  // namespace RV::Http::Res
