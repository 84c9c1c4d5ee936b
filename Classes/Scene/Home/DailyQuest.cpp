/*
 * Shows the task of today with its progress and reward, and below it the tasks of the week. The
 * data is fetched into MissionList before the popup opens, and drawWeek writes it into the popup.
 * askWhenDue is given the same request and the same drawing, for when isDayOver finds that the day
 * has ended. The badge in UserInfo follows the same condition as the button for the reward.
 */
#include "Classes/Data/MissionList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Text.h"

namespace RV {

namespace {

/// A quest of the week, or today's without a suffix.
void drawQuest(Node* popup, const DailyQuestInfo& quest, const std::string& suffix) {
    // The suffix picks the set of nodes: "_3" fills Text_TODAY_COUNT_3, Text_TODAY_QUEST_3 and the
    // reward beside them.
    setTextOfChildNode(popup, "Text_TODAY_COUNT" + suffix,
                       formatText(localText("Mission_Lang", "Text_TODAY_COUNT"), {quest.id}));
    setTextOfChildNode(popup, "Text_TODAY_QUEST" + suffix, quest.getMissionScript());
    showReward(popup, "icon_gem_s" + suffix, "Text_REWARD_NUM" + suffix, quest.type, quest.num);
}

void drawToday(Node* popup, const DailyQuestInfo& quest) {
    drawQuest(popup, quest, "");
    setLabels(popup, "Mission_Lang", {{"Text_COMPLETED", "Text_COMPLETED_COUNT", 330}});
    setTextOfChildNode(popup, "Text_COMPLETED_COUNT", format("%d/%d", quest.count, quest.questNum));
    setTextOfChildNode(
        popup, "f_Text_GET",
        quest.gained > 0 ? localText("Common_Lang", "GOT_REWARD_1") : localText("Mission_Lang", "f_Text_GET"));
}

bool isDayOver() {
    const std::string& end = MissionList::getInstance()->remainTime;
    // Without an end time the day doesn't count as over, so nothing is fetched again on its
    // account.
    return !end.empty() && hasCome(end);
}

void drawWeek(const Weak<Node>& popup) {
    const MissionList& list = *MissionList::getInstance();
    const DailyQuestInfo* today = MissionList::getInstance()->dailyQuest();
    if (today) drawToday(popup, *today);
    // Won means reached but not yet collected: 5 of 5 with `gained` at 0 enables the button, while
    // 4 of 5, or a `gained` of 1, does not. It is also false if there is no task for today.
    const bool isWon = today && today->gained == 0 && today->count >= today->questNum;
    setChildEnabled(popup, "Button_get", isWon);
    UserInfo::getInstance()->dailyQuestBadge = isWon;
    for (const DailyQuestInfo& quest : list.dailyQuests) {
        drawQuest(popup, quest, format("_%d", quest.id));
        // Only the frame of the current day is visible: on day 3 that is listbox_14_3.
        setChildVisible(popup, format("listbox_14_%d", quest.id), quest.id == list.day);
    }
    // Nothing is done when this countdown ends, since askWhenDue looks after the new day.
    countDown(popup, "TIME_REMAIN", list.remainTime, {}, labelled(localText("Ingame_Lang", "TIME_REMAIN"), ""));
}

void openDailyQuest(MainMenuScene& home) {
    Node* popup =
        home.openPopup({.layout = "Layer/pop_daily_quest.csb", .name = "pop_daily_quest", .close = "Button_close"});
    setLabels(popup, "Mission_Lang",
              {{"Text_DAILY_QUEST", "Text_DAILY_QUEST"},
               {"Text_TODAY_QUEST_0", "Text_TODAY_QUEST"},
               {"Text_TODAY", "Text_TODAY_QUEST"},
               {"REWARD", "REWARD"}});
    bind(popup, {{"Button_get", [&home] {
                      Http::Req::Mission::getDailyQuestReward(home.then([&home] {
                          // Cleared by hand, because drawWeek, which otherwise sets the badge,
                          // doesn't run on this path.
                          UserInfo::getInstance()->dailyQuestBadge = 0;
                          home.goRewardScene();
                      }));
                  }}});
    const auto draw = [popup = Weak<Node>(popup)] { drawWeek(popup); };
    draw();
    if (popup) popup->run(askWhenDue(popup, isDayOver, Http::Req::Mission::getDailyQuest, draw), "askWhenDue");
}

}  // namespace

void showDailyQuest(MainMenuScene& home) {
    // The popup opens only on the reply, so that its first drawing already has the fetched tasks.
    Http::Req::Mission::getDailyQuest(home.then([&home] { openDailyQuest(home); }));
}

}  // namespace RV
