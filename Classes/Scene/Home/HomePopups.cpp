/*
 * Decides what comes up over the home screen and fills it: the question for a rating, the week of
 * attendance, the announcements and the word about a forfeited battle. The public functions with a
 * home screen test their own conditions first and open nothing if these don't hold. Answers about
 * rating and announcements are kept in Settings, while attendance and forfeited trophies are
 * cleared in memory so that they come up once.
 */
#include "Classes/Scene/Home/HomePopups.h"

#include <utility>

#include "Classes/Data/AttendanceInfo.h"
#include "Classes/Data/GameInfo.h"
#include "Classes/Data/SeasonInfo.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/SwapLayout.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/TimeFormat.h"
#include "Classes/Util/UIPopups.h"

namespace RV {

namespace {

// --- the rating ---

constexpr const char *kRatingWins = "RATINGCONDITION", *kRatingDone = "RATE_STAR";
constexpr int kWinsBetween = 5;

// --- the attendance ---

/// The days of a week, as the layout has them.
constexpr const char* kDays[] = {"FileNode_2",     "FileNode_4",       "FileNode_1",        "FileNode_1_0",
                                 "FileNode_1_0_0", "FileNode_1_0_0_0", "FileNode_1_0_0_0_0"};

void drawDay(Node* popup, const char* place, const AttendRewardInfo& reward, int today) {
    // Card 2 is for days gone by, 3 for today and 1 for those to come. If today is 4, day 3 gets
    // card 2, day 4 gets card 3 and day 5 gets card 1.
    const int card = reward.day < today ? 2 : reward.day == today ? 3 : 1;
    Node* day = swapLayout(popup, place, format("Node/thum_daily_reward_%d.csb", card));
    setTextOfChildNode(day, "Text_DAYS", formatText(localText("Mission_Lang", "Text_TODAY_COUNT"), {reward.day}));
    setTextWithUI(playChildCSNode(day, "FileNode_1", "Node/banner_reward_1.csb", true), "Text_TOADY", "Mission_Lang",
                  "Text_TODAY");
    playChildCSNode(day, "FileNode_3", "Node/fx_daily_reward_light.csb", true);
    showReward(day, "icon_gold_s_2", "f_Text_reward", reward.type, reward.num);
    // Today's card is raised above the others, so that it isn't covered where they overlap.
    if (day && card == 3) day->setZ(10);
}

/// The reward itself has been on the account since the day was counted.
void takeReward(MainMenuScene& home) {
    AttendanceInfo& attendance = *AttendanceInfo::getInstance();
    // The rewards have to be handed on before the scene changes, as goRewardScene is there to show
    // them. Setting the day to 0 afterwards keeps updateDailyRewardBanner from opening again.
    Http::Req::gainRewards(attendance.result);
    attendance.table.clear();
    attendance.day = 0;
    home.goRewardScene();
}

// --- announcements ---

/// Where a tap on one leads.
void follow(MainMenuScene& home, const FrontPopupInfo& info, Node* popup) {
    // A web link goes before any page of the game, and the announcement stays open behind it. A
    // page closes it instead.
    if (!info.link.empty()) return openUrl(info.link);
    const std::pair<const char*, void (*)(MainMenuScene&)> pages[] = {
        {"Shop", [](MainMenuScene& screen) { screen.goShop(); }},
        {"Notice", showMailbox2},
        {"Gift", goMailbox},
        {"Setting", goOption},
        {"MoreRead", showSettingPopup3}};
    // Names outside the table lead nowhere, and the popup stays. The names in it differ, so at
    // most one page opens.
    for (const auto& [scene, open] : pages) {
        if (info.scene != scene) continue;
        open(home);
        closePopup(popup, true, true);
    }
}

void announce(MainMenuScene& home, const FrontPopupInfo& info) {
    // Has to be read before openPopup adds to the layer. Only the first popup brings a shade;
    // several announcements at once would otherwise darken the screen again and again.
    const bool isFirst = home.popupLayer->children().empty();
    Node* popup =
        home.openPopup({.layout = "Layer/pop_banner_main_1.csb", .name = info.name, .dim = isFirst ? kShade : 0});
    setTextWithUI(popup, "Text_POP_MAIN_DSC_1", "Banner_Lang", format("FULL_BANNER_DSC_%d", info.slot));
    setTextWithUI(popup, "Text_NOT_TODAY", "Banner_Lang", "NOT_TODAY");
    setTextWithUI(popup, "Text_CLOSE", "Common_Lang", "CLOSE");
    letTap(setChildTexture(popup, "image_banner_full_1_2",
                           format("GUI_resource/banner_full/image_banner_full_%d.png", info.slot)),
           [=, &home] { follow(home, info, popup); });
    closePopup(
        popup, "Button_close", true,
        [=] {
            // The box is read when the popup closes, so only its last state counts. The date is
            // stored under the announcement's name, and updateMainBanner skips it as long as that
            // is today's date.
            if (getChildBool(popup, "CheckBox_1")) Settings::main().set(info.name + "_notToday", TimeFormat::date());
        },
        true);
}

}  // namespace

void letTap(Node* picture, Callback onTap) {
    if (!picture) return;
    Widget* touch = picture->add(make<Widget>());
    // The widget covers the picture: one of 200 by 100 gets it at 100, 50. The size is copied
    // once, so the picture must have its final size by now.
    touch->size = picture->size;
    touch->position = Vec2(picture->size) * 0.5f;
    setCallback(touch, std::move(onTap));
}

void updateRatingPopup(MainMenuScene& home) {
    if (!UISupport::hasReviewPage()) return;
    Settings& settings = Settings::main();
    const int wins = settings.getInt(kRatingWins);
    // The number of victories has to equal the stored mark exactly, or 5 while none is stored.
    // Once the rating is settled, nothing is asked any more.
    if (UserInfo::getInstance()->win != (wins == 0 ? kWinsBetween : wins) || settings.getBool(kRatingDone)) return;
    Node* popup = home.openPopup({.layout = "Layer/s_pop_star_rate.csb", .name = "STAR_RATE"});
    setLabels(popup, "Popup_Lang",
              {{"Text_POP_RATING_STAR_1", "POP_RATING_STAR_1"},
               {"f_Text_POP_RATING_BTN_GO", "POP_RATING_BTN_GO"},
               {"f_Text_POP_RATING_BTN_LATER", "POP_RATING_BTN_LATER"},
               {"f_Text_POP_RATING_BTN_NEVER", "POP_RATING_BTN_NEVER"}});
    // Shared by two buttons: going to the review page settles the matter just as a refusal does.
    const auto never = [] { Settings::main().set(kRatingDone, true); };
    closePopup(popup, "Button_never", true, never, true);
    closePopup(
        popup, "Button_later", true, [=] { Settings::main().set(kRatingWins, wins + kWinsBetween); }, true);
    closePopup(
        popup, "Button_go", true,
        [=] {
            UISupport::openReveiwPage();
            never();
        },
        true);
}

void updateDailyRewardBanner(MainMenuScene& home) {
    const AttendanceInfo& attendance = *AttendanceInfo::getInstance();
    // A day of 0 means that there is nothing to take, or that it has been taken already.
    if (stage().tutorial || attendance.day <= 0) return;
    Node* popup = home.openPopup({.layout = "Layer/pop_daily_reward.csb", .name = "DAILYREWARD", .close = ""});
    setLabels(popup, "Mission_Lang",
              {{"Text_DAILY_REWARD", "Text_DAILY_REWARD"}, {"Text_DSC_DAILY_REWARD", "Text_DSC_DAILY_REWARD"}});
    setTextWithUI(popup, "Text_OK", "Common_Lang", "OK");
    // The shorter of the two sets the end: a table of five days fills five of the seven places,
    // and a longer one is cut at seven.
    for (size_t i = 0; i < std::min(std::size(kDays), attendance.table.size()); ++i) {
        drawDay(popup, kDays[i], attendance.table[i], attendance.day);
    }
    bind(popup, {{"Button_OK", [&home] { takeReward(home); }}});
}

void updateMainBanner(MainMenuScene& home) {
    Settings& settings = Settings::main();
    if (stage().tutorial) return;
    for (const FrontPopupInfo& info : SeasonInfo::getInstance()->frontPopups) {
        const std::string seen = info.name + "_closeThisTime";
        if (settings.getBool(seen)) continue;
        // Marked before the date is compared, so an announcement put off for today isn't weighed
        // again either while this mark stands.
        settings.set(seen, true);
        if (settings.getText(info.name + "_notToday") == TimeFormat::date()) continue;
        settings.set(info.name, info.popupId);
        announce(home, info);
    }
    // Written out once after the loop, for all the marks together.
    settings.flush();
}

void tellForfeit(MainMenuScene& home) {
    // Takes the number and leaves 0 behind, so a loss is told once, however often the home screen
    // comes up.
    const int trophies = std::exchange(LeagueGains::getInstance()->forfeited, 0);
    if (trophies > 0) home.showMsgPopup(formatText(localText("Popup_Lang", "BATTLE_FORFEITED"), {trophies}), {});
}

}  // namespace RV
