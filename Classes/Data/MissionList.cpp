/*
 * Keeps progress in missions and the daily quest and works out when a reward waits. Counters come
 * from the server and are capped at their goal; updateBadge then replaces those that the device
 * can work out from stages, heroes and the best tier. The daily quest is advanced locally and
 * reports through the badge in UserInfo.
 */
#include "Classes/Data/MissionList.h"

#include <algorithm>
#include <optional>

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/Data/UserInfo.h"

namespace RV {

namespace {

/// How far the player is in missions that the server doesn't count.
std::optional<int> countOnDevice(int missionId) {
    // An empty answer means that the server's counter stays.
    switch (missionId) {
        case 3:
            return StageProgress::clearedStage();
        case 4:
            return HeroInfoList::getInstance()->getCountOfOwned();
        case 6:
            // This mission follows the level of hero 1 alone.
            if (const HeroInfo* hero = HeroInfoList::getInstance()->get(1)) return hero->level;
            return {};
        case 7:
            if (const int tierId = UserInfo::getInstance()->bestTierId; tierId >= 1)
                return UserInfo::getTierClass(tierId);
            return {};
        default:
            return {};
    }
}

}  // namespace

void MissionInfo::setData(const JSON::Value& value) {
    Fields read(value);
    read("missionId", missionId)("counter", counter)("maxCount", maxCount)("level", level);
    read("rewardType", rewardType)("rewardValue", rewardValue).flag("allClear", allClear);
    // Capped so that 7 of 5 is kept as 5 of 5.
    counter = std::min(counter, maxCount);
}

void DailyQuestInfo::setData(const JSON::Value& value) {
    Fields read(value);
    read("ID", id)("QUEST_TYPE", questType)("QUEST_NUM", questNum)("count", count);
    read("TYPE", type)("NUM", num)("gained", gained);
    count = std::min(count, questNum);
}

std::string DailyQuestInfo::getMissionScript() const {
    if (questType < 1 || questType > 4) return {};
    const std::string text = localText("Mission_Lang", format("Text_TODAY_QUEST_%d", questType));
    // Only type 1 has its goal filled into the text.
    return questType == 1 ? formatText(text, {questNum}) : text;
}

void MissionList::increaseDailyQuest(int questType) {
    DailyQuestInfo* quest = dailyQuest();
    if (!quest || quest->questType != questType) return;
    if (++quest->count < quest->questNum) return;
    // With a goal of 3, the third call sets the badge. Later calls stay at 3 and set it again
    // until the reward is taken.
    quest->count = quest->questNum;
    if (!quest->gained) UserInfo::getInstance()->dailyQuestBadge = 1;
}

int MissionList::updateBadge() {
    int badge = 0;
    for (MissionInfo& mission : missions) {
        if (const auto count = countOnDevice(mission.missionId)) mission.counter = std::min(*count, mission.maxCount);
        // A mission with no level left stays at its goal but has no reward waiting, so it is not
        // counted.
        if (!mission.allClear && mission.counter >= mission.maxCount) ++badge;
    }
    return badge;
}

}  // namespace RV
