/*
 * Shows how far a player is in the levelled missions and in the quest of the day, and pays for
 * both. Mission counters are worked out anew from the player's data each time; only the number of
 * levels already paid is stored, in me["missions"]. The daily quest keeps its own count in
 * me["quest"] with the time at which it runs out, and progress reads one that has run out as a
 * fresh start.
 */
#include "host/server/Missions.h"

#include "host/server/Goods.h"
#include "host/server/Season.h"
#include "host/server/Tables.h"
#include "host/server/Time.h"

namespace server {

namespace {

// --- missions, which have several levels each ---

struct Mission {
    int (*counter)(const Json& me);
    // One goal per level, rising. It must not be empty, as missionOf takes size() - 1 as the last
    // level.
    std::vector<int> goals;
    Reward reward;  // times the level
};

// The place in this list plus one is the mission's id and its key in the player's data. Add new
// missions at the end, or stored progress moves to another mission.
const std::vector<Mission>& missions() {
    static const std::vector<Mission> all{
        {[](const Json&) { return 1; }, {1}, {Gold, 500}},
        {[](const Json& me) { return int(me["win"]); }, {1, 5, 20, 50, 100, 300}, {Gems, 10}},
        {[](const Json& me) { return int(me["stars"].size()); }, {2, 5, 10, 20, 30, 40, 60, 120, 180, 240}, {Gems, 5}},
        {[](const Json& me) { return int(me["heroes"].size()); },
         {5, 10, 20, 30, 40, int(rows("Hero").size())},
         {Gems, 15}},
        {[](const Json& me) { return int(me["guildId"] != 0); }, {1}, {Gems, 20}},
        {[](const Json& me) { return int(me["heroes"]["1"]["level"]); }, {2, 5, 10, 15}, {Gold, 1000}},
        {[](const Json& me) { return tierClass(me["bestTierId"]); }, {1, 2, 3, 4, 5, 6}, {Gems, 30}},
    };
    return all;
}

Json missionOf(const Json& me, size_t id) {
    // A negative id turns into a huge size_t and is refused here as well.
    require(id >= 1 && id <= missions().size());
    const Mission& mission = missions()[id - 1];
    const size_t done = me["missions"].value(std::to_string(id), 0), last = mission.goals.size() - 1;
    // With 7 wins and one level paid, the second mission stands at level 1, goal 5: it shows
    // counter 5 of 5, level 2 and 20 gems. With all six paid, level stays at 5 and allClear is
    // true, as 6 > 5.
    const size_t level = std::min(done, last);
    return {{"missionId", id},
            {"counter", std::min(mission.counter(me), mission.goals[level])},
            {"maxCount", mission.goals[level]},
            {"level", level + 1},
            {"allClear", done > last},
            {"rewardType", mission.reward.type},
            {"rewardValue", mission.reward.value * static_cast<int>(level + 1)}};
}

Json getList(const Call& call) {
    Json list = Json::array();
    for (size_t id = 1; id <= missions().size(); ++id) list.push_back(missionOf(call.me, id));
    return {{"list", list}};
}

Json getReward(const Call& call) {
    Json& me = call.me;
    const int id = call.number("missionId");
    const Json mission = missionOf(me, id);
    // The counter is capped at the goal, so equal means reached. One call pays one level, even if
    // the next is reached already.
    require(mission["allClear"] == false && mission["counter"] == mission["maxCount"], Refusal::NotReady);
    // The level shown starts at 1, so it is also the new number of paid levels.
    me["missions"][std::to_string(id)] = mission["level"];
    const Json result = gain(me, {{mission["rewardType"], mission["rewardValue"]}});
    Json next = missionOf(me, id);
    next["allClear"] = int(next["allClear"] == true);  // a number here, unlike in the list
    return {{"info", next}, {"result", result}};
}

// --- the quest of the day ---

struct DailyQuest {
    Quest type;
    int number;
    Reward reward;
};
// Needs seven entries, as today() picks from 0 to 6.
constexpr DailyQuest kWeekOfQuests[] = {
    {Quest::WinBattles, 1, {Gold, 300}}, {Quest::VisitGuild, 1, {Gold, 300}}, {Quest::WinBattles, 3, {Gems, 5}},
    {Quest::OpenKillBox, 1, {Gems, 5}},  {Quest::WinBattles, 2, {Gold, 500}}, {Quest::FriendlyMatch, 1, {Gold, 500}},
    {Quest::WinBattles, 5, {Gems, 10}},
};

size_t today() {
    return static_cast<size_t>(periodsOf(kDay) % 7);
}

/// How far today's is, which begins anew every day.
Json progress(const Json& me) {
    // The player must already have a quest entry, since a lookup in const Json does not create
    // one. What is returned is a copy; nothing is stored here.
    const Json& quest = me["quest"];
    return hasCome(quest["until"]) ? Json{{"until", endOf(kDay)}, {"count", 0}, {"gained", 0}} : quest;
}

bool isDone(const Json& me) {
    return progress(me)["count"] >= kWeekOfQuests[today()].number;
}

Json getDailyQuest(const Call& call) {
    Json list = Json::array();
    for (const DailyQuest& quest : kWeekOfQuests) {
        // Before the push, the size of the list is the place of this quest in the week.
        const bool isToday = list.size() == today();
        const Json own = progress(call.me);
        list.push_back({{"ID", list.size() + 1},
                        {"QUEST_TYPE", int(quest.type)},
                        {"QUEST_NUM", quest.number},
                        {"TYPE", quest.reward.type},
                        {"NUM", quest.reward.value},
                        {"count", isToday ? own["count"] : Json(0)},
                        {"gained", isToday ? own["gained"] : Json(0)}});
    }
    return {{"list", list}, {"day", today() + 1}, {"remainTime", endOf(kDay)}};
}

Json getDailyQuestReward(const Call& call) {
    Json& me = call.me;
    require(questBadge(me), Refusal::NotReady);
    // Can be set in place: a quest that has run out counts 0 and is not done, so a stored one that
    // passes the check is today's.
    me["quest"]["gained"] = 1;
    return {{"reward", gain(me, {kWeekOfQuests[today()].reward})}};
}

}  // namespace

void countQuest(Json& me, Quest quest) {
    if (kWeekOfQuests[today()].type != quest) return;
    Json own = progress(me);
    add(own["count"], 1);
    // Storing the whole copy also replaces yesterday's quest, with its new end and gained back at
    // 0.
    me["quest"] = own;
}

int questBadge(const Json& me) {
    return isDone(me) && progress(me)["gained"] == 0;
}

const Operations kMissions{
    {"/mission/getList", getList},
    {"/mission/getReward", getReward},
    {"/mission/getDailyQuest", getDailyQuest},
    {"/mission/getDailyQuestReward", getDailyQuestReward},
};

}  // namespace server
