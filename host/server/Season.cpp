/*
 * Keeps the league's seasons: numbers them by time, closes them for the players, and pays the
 * reward for the tier reached. turnSeason compares the number stored in the world with the one of
 * now and, when they differ, lets closeSeason write the records and lower the trophies. That
 * leaves a reward waiting, which getReward pays once by prevTierId.
 */
#include "host/server/Season.h"

#include <algorithm>
#include <iterator>

#include "host/server/Goods.h"
#include "host/server/Time.h"

namespace server {

namespace {

// The rows have to go up by trophies, since tierIdOf counts those reached: 350 trophies reach four
// rows, which is id 4. Accounts store these ids, so a row put in between would shift them.
constexpr Tier kTiers[] = {
    {0, 40, 0, 5},         {100, 50, 10, 10},     {200, 60, 10, 15},     {300, 70, 10, 20},  // bronze 3, 2, 1
    {400, 100, 20, 30},    {530, 110, 20, 35},    {660, 120, 20, 40},                        // silver
    {800, 150, 30, 60},    {1000, 160, 30, 65},   {1200, 170, 30, 70},                       // gold
    {1400, 200, 50, 100},  {1600, 220, 50, 110},  {1800, 240, 50, 120},                      // diamond
    {2000, 300, 80, 200},  {2200, 320, 80, 220},  {2400, 340, 80, 240},                      // master
    {2600, 400, 120, 400}, {2900, 450, 120, 450}, {3200, 500, 120, 500},                     // champion
};
constexpr int kHighestTier = std::size(kTiers), kLowestTier = 2;

constexpr int kSeason = 4 * kWeek, kSeasonsBefore = 720;
/// Of those above, half are lost with the season.
constexpr int kSafeTrophies = 1000;

// Accounts store these numbers and the game is sent them, so they have to stay.
enum SeasonReward { None = 0, Waiting = 1, Taken = 2 };

int season() {
    return static_cast<int>(periodsOf(kSeason)) - kSeasonsBefore;
}

void closeSeason(Json& player, const Json& season) {
    if (player["seasonReward"] == Taken) player["seasonReward"] = None;
    // Whoever hasn't won or lost a battle gets no record, keeps all trophies, and keeps a reward
    // that is still waiting.
    if (player["seasonWin"] == 0 && player["seasonLose"] == 0) return;
    const int tierId = player["tierId"], trophies = player["trophy"];
    player["seasons"].push_back({{"season", season},
                                 {"tierId", tierId},
                                 {"tier", tierClass(tierId)},
                                 {"division", division(tierId)},
                                 {"trophy", trophies},
                                 {"win", player["seasonWin"]},
                                 {"lose", player["seasonLose"]}});
    // Of 1500 trophies, 500 are above the safe ones, so 250 go and 1250 stay: tier id 11 becomes
    // 10. The record above still has the 1500.
    const int kept = trophies - std::max(0, trophies - kSafeTrophies) / 2;
    player.update({{"trophy", kept},
                   {"tierId", tierIdOf(kept)},
                   {"prevTierId", tierId},
                   {"seasonReward", Waiting},
                   {"seasonWin", 0},
                   {"seasonLose", 0}});
}

Json getRecords(const Call& call) {
    return call.me["seasons"];
}

Json getRewardInfo(const Call& call) {
    // Turned first, so that a season just over already shows its reward.
    turnSeason(call.world);
    Json info = seasonInfo(), rewards = Json::array();
    info["prev_season_reward"] = call.me["seasonReward"];
    for (int id = kLowestTier; id <= kHighestTier; ++id) {
        const Tier& row = tier(id);
        rewards.push_back({{"ID", id},
                           {"TIER", tierClass(id)},
                           {"DIVISION", division(id)},
                           {"W_GOLD", row.winGold},
                           {"t_trophy", row.trophies},
                           {"t_bonus", row.firstGems},
                           {"t_bonus_type", Gems},
                           {"S_BONUS", row.seasonGems}});
    }
    return {{"info", info}, {"reward", rewards}};
}

Json getReward(const Call& call) {
    Json& me = call.me;
    require(me["seasonReward"] == Waiting, Refusal::NotReady);
    me["seasonReward"] = Taken;
    // prevTierId is the tier at the season's end, before the trophies were lowered.
    return {{"result", gain(me, {{Gems, tier(me["prevTierId"]).seasonGems}})}};
}

}  // namespace

const Tier& tier(int tierId) {
    return kTiers[std::clamp(tierId, 1, kHighestTier) - 1];
}

int tierIdOf(int trophies) {
    return static_cast<int>(std::ranges::count_if(kTiers, [&](const Tier& row) { return trophies >= row.trophies; }));
}

Json seasonInfo() {
    return {{"season", season()}, {"endTime", endOf(kSeason)}, {"season_state", 1}};
}

void turnSeason(Json& world) {
    // A copy, as the number is overwritten before closeSeason records it. In a new world it is
    // null, and there is nobody to close a season for yet. If several seasons have passed, they
    // close as one under the stored number.
    const Json last = world["season"];
    if (last == season()) return;
    world["season"] = season();
    for (Json& player : world["players"]) closeSeason(player, last);
}

const Operations kSeasons{
    {"/tesselleague/getSeasonRecords", getRecords},
    {"/tesselleague/getCurrentSeasonRewardInfo", getRewardInfo},
    {"/tesselleague/getSeasonReward", getReward},
};

}  // namespace server
