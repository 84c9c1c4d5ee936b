#pragma once

#include <string>
#include <vector>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/Singleton.h"

namespace RV {

struct MissionInfo {
    int missionId = 0;
    int counter = 0, maxCount = 0;
    int level = 0;
    bool allClear = false;  // no level is left
    int rewardType = 0, rewardValue = 0;

    void setData(const JSON::Value& value);
};

struct DailyQuestInfo {
    int id = 0;
    int questType = 0;
    int count = 0, questNum = 0;
    int type = 0, num = 0;  // the reward
    int gained = 0;         // above 0 once the reward is taken

    void setData(const JSON::Value& value);
    std::string getMissionScript() const;
};

struct MissionList : Singleton<MissionList> {
    std::vector<MissionInfo> missions;
    std::vector<DailyQuestInfo> dailyQuests;
    int day = 0;             // the id of today's quest
    std::string remainTime;  // until the next one

    MissionInfo* get(int missionId) { return findBy(missions, &MissionInfo::missionId, missionId); }
    DailyQuestInfo* dailyQuest() { return findBy(dailyQuests, &DailyQuestInfo::id, day); }
    /// The player did something that may count for today's quest.
    void increaseDailyQuest(int questType);
    /// Brings up to date what the device counts itself. Answers how many rewards wait.
    int updateBadge();
};

}  // namespace RV
