/*
 * Fills the mission popup: goMission opens it and asks the server for the list, and the answer
 * leads to drawMissions, which sorts a copy of the missions by state and builds one row for each.
 * stateOf decides both the place of a row and its layout, so the two stay in step. Collecting a
 * reward starts from a row's button and hands goMission on to the reward scene.
 */
#include <algorithm>

#include "Classes/Data/MissionList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

/// In the order of the list.
enum State { Won, Running, Complete };

// A cleared mission is Complete whatever its counter says, so allClear is tested first. Not
// cleared, 3 of 3 is Won and 2 of 3 is Running.
State stateOf(const MissionInfo& mission) {
    return mission.allClear ? Complete : mission.counter >= mission.maxCount ? Won : Running;
}

// For mission 7 the target is a tier, so maxCount is turned into the tier's name; elsewhere it
// goes into the text as a number.
std::string describe(const MissionInfo& mission) {
    constexpr int kReachTier = 7;
    const std::string text = localText("Mission_Lang", format("f_Text_MISSION_DSC_%d", mission.missionId));
    if (mission.missionId == kReachTier) return formatText(text, {UserInfo::getTierName(mission.maxCount)});
    return formatText(text, {mission.maxCount});
}

Node* missionRow(MainMenuScene& screen, const MissionInfo& mission) {
    // Indexed by State, so its order must match the enum: Running takes the empty suffix and loads
    // "Node/list_mission_achievement.csb".
    constexpr const char* kRows[] = {"_reward", "", "_complete"};
    Node* row = playCSNode(format("Node/list_mission_achievement%s.csb", kRows[stateOf(mission)]), true);
    setTextOfChildNode(row, "f_Text_mission_lv", shortLevelText(mission.level));
    setLabels(row, "Mission_Lang",
              {{"f_Text_MISSION_TITLE", format("f_Text_MISSION_TITLE_%d", mission.missionId), 310},
               {"f_Text_COMPLETE_2", "COMPLETE"}});
    setTextOfChildNode(row, "f_Text_MISSION_DSC", describe(mission));
    setTextOfChildNode(row, "nl_Text_count", format("%d/%d", mission.counter, mission.maxCount));
    setChildGaugeRate(row, "achievement_guage_12", share(mission.counter, mission.maxCount));

    Node* reward = getChild(row, "FileNode_1");
    setTextWithUI(reward, "f_Text_GET", "Common_Lang", "GET");
    setTextWithUI(reward, "Text_REWARD", "Mission_Lang", "REWARD");
    showReward(reward, "icon_gold_s_1", "nl_Text_reward_num", mission.rewardType, mission.rewardValue);
    // The id is copied into the callback because the mission belongs to a vector that is gone once
    // drawMissions returns.
    bindPresent(reward, {{"Button_get", [&screen, id = mission.missionId] {
                              Http::Req::Mission::getReward(
                                  id, screen.then([&screen] { screen.goRewardScene(goMission); }));
                          }}});
    return row;
}

void drawMissions(MainMenuScene& screen, Node* popup) {
    MissionList& list = *MissionList::getInstance();
    list.updateBadge();
    std::vector<MissionInfo> missions = list.missions;
    // The sort is stable, so missions of equal state keep the server list's order: Running, Won,
    // Complete, Won becomes Won, Won, Running, Complete.
    std::ranges::stable_sort(missions, {}, stateOf);
    std::vector<Node*> rows;
    for (const MissionInfo& mission : missions) rows.push_back(missionRow(screen, mission));
    layoutRows(find<ScrollView>(popup, "ScrollView_1"), rows);
}

}  // namespace

void goMission(MainMenuScene& screen) {
    Weak<Node> popup = screen.openPopup({.layout = "Scene/mission_1.csb", .name = "mission", .close = "Button_close"});
    setTextWithUI(popup, "Text_ACHIEVEMENT", "Common_Lang", "ACHIEVEMENT");
    // The popup is held weakly, as the player may close it before the answer comes.
    const auto draw = [=, &screen] { drawMissions(screen, popup); };
    Http::Req::Mission::getList(screen.then(draw, draw));
}

}  // namespace RV
