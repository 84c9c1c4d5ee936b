/*
 * Gives the client its start data for the league and opens the player's kill box. info first
 * brings the player up to date, with the season, battles left behind and the daily reward, and
 * only then gathers the reply from the result. Its parts come from attend, standing and rotation,
 * of which attend also changes the player.
 */
#include "host/server/Adventure.h"
#include "host/server/Battles.h"
#include "host/server/Mail.h"
#include "host/server/Missions.h"
#include "host/server/Party.h"
#include "host/server/Season.h"
#include "host/server/Tables.h"
#include "host/server/Time.h"

namespace server {

namespace {

Json rotation() {
    Json heroes;
    // The size before the insertion numbers the names, so they run from "hero_1" on.
    for (const int hero : heroesOfWeek(periodsOf(kWeek))) heroes["hero_" + std::to_string(heroes.size() + 1)] = hero;
    return heroes;
}

/// The calendar begins anew after seven days. The day's reward is given at once; the client shows it later.
Json attend(Json& me) {
    static constexpr Reward rewards[] = {{Gold, 500}, {Gems, 5},    {Gold, 1000}, {Keys, 1},
                                         {Gems, 10},  {Gold, 2000}, {Gems, 30}};
    Json table = Json::array(), &attendance = me["attendance"];
    for (const Reward& reward : rewards) {
        table.push_back({{"day", table.size() + 1}, {"type", reward.type}, {"num", reward.value}});
    }
    // "until" is the end of the day last rewarded, so further calls on that day get day 0 and no
    // reward.
    if (attendance["until"] > now()) return {{"table", table}, {"day", 0}};
    const int days = attendance["days"];
    attendance = {{"days", days + 1}, {"until", endOf(kDay)}};
    // Only days with a visit are counted, so a gap loses nothing. After 9 of them, 9 % 7 = 2 picks
    // the third reward, 1000 gold, shown as day 3.
    const Reward& today = rewards[days % 7];
    gain(me, {today});
    return {{"table", table},
            {"day", days % 7 + 1},
            {"asset", assets(me)},
            {"result", {{"reward", {{"type", today.type}, {"value", today.value}}}}}};
}

Json standing(const Json& me) {
    const int tierId = me["tierId"];
    Json standing{{"killpoint", me["killpoint"]},          {"killpointUpdateTime", me["killpointUpdateTime"]},
                  {"maxKillpoint", kFullKillBox},          {"sword", kKeys.now(me)},
                  {"lastSwordUpdateTime", kKeys.next(me)}, {"tier", tierClass(tierId)},
                  {"subtier", division(tierId)},           {"nextTierTrophy", tier(tierId + 1).trophies},
                  {"league_lock", int(!isLeagueOpen(me))}};
    for (const char* name : {"trophy", "tierId", "win", "lose", "bestTrophy", "bestTierId", "prevTierId"}) {
        standing[name] = me[name];
    }
    return standing;
}

Json info(const Call& call) {
    Json& me = call.me;
    turnSeason(call.world);
    const int forfeited = endLeftBattles(me);
    const Json attendance = attend(me);
    // standing copies the player's numbers, so whatever may change them has to come before it.
    Json league = standing(me);
    league["forfeited"] = forfeited;
    return {
        {"leagueInfo", league},
        {"seasonInfo", seasonInfo()},
        {"badge",
         {{"giftbox", giftsOf(me).size()}, {"shop", int(hasCome(me["freeRuneBox"]))}, {"dailyquest", questBadge(me)}}},
        {"frontPopup", {{"popup2", {{"name", "popup2"}, {"popupid", 1}, {"link", ""}, {"scene", "Shop"}}}}},
        {"useCode", 1},
        {"addressInfo", {{"arena", call.address}}},
        {"attendance", attendance},
        {"rotationTable", rotation()}};
}

Json getKillPointReward(const Call& call) {
    Json& me = call.me;
    require(me["killpoint"] >= kFullKillBox, Refusal::NotReady);
    // Set to 0, not lowered by the price of the box, so kills beyond a full one are lost.
    me["killpoint"] = 0;
    me["killpointUpdateTime"] = in(4 * kHour);
    countQuest(me, Quest::OpenKillBox);
    Json reply = openChest(me, 3);
    // Sent along, so that the client knows the new time without asking for info again.
    reply["killpointUpdateTime"] = me["killpointUpdateTime"];
    return reply;
}

}  // namespace

const Operations kLeague{
    {"/tesselleague/info", info},
    {"/tesselleague/getKillPointReward", getKillPointReward},
};

}  // namespace server
