/*
 * Builds the top bar, the main menu bar and the free chest button, and keeps them true to the
 * player's records. Nothing here is told of changes: acts running on the nodes read the records
 * again and again, and mostly redraw when a value differs. The functions that read are kept apart
 * from those that draw, so that `follow` can join them. Taps lead to popups, to other screens or,
 * for the chest, to a request to the server.
 */
#include "Classes/Scene/Menu/MenuBars.h"

#include <algorithm>

#include "Classes/Data/GameInfo.h"
#include "Classes/Data/GuildList.h"
#include "Classes/Data/MissionList.h"
#include "Classes/Data/ShopInfo.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/SwapLayout.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/TimeFormat.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

// Between the screen's layout and the popup layer, which stands at depth 4.
constexpr int kBarDepth = 2;
constexpr int kExperienceGauge = 11;

// Negative while the time still lies ahead.
double secondsSince(const std::string& time) {
    return TimeFormat(time).getDiff(true);
}

// --- the top bar ---

struct Purse {
    int level, gold, gems;
    float experience;  // the share of the level; 1 at the last one
    bool isMostLevel;

    // `follow` compares the last purse with the new one through this, so a field added here also
    // triggers a redraw.
    bool operator==(const Purse&) const = default;
};

/// What a battle has just brought is counted in by the home screen.
Purse purse() {
    // Gains not yet counted in are held back: with 1200 gold, 200 of them just won, the bar shows
    // 1000. When the gains are gone the purse differs and the full sum is drawn. Negative gains
    // count as none.
    const LeagueGains& gains = *LeagueGains::getInstance();
    const bool isMost = user().level >= user().maxLevel;
    return {.level = user().level,
            .gold = user().gold - std::max(gains.gold, 0),
            .gems = user().cash,
            .experience = isMost ? 1 : share(std::max(user().exp - std::max(gains.exp, 0), 0), user().maxExp),
            .isMostLevel = isMost};
}

// --- hearts ---

void drawHearts(Node* bar) {
    // No time left until the next heart is taken as full, so exactly one of the full sign and the
    // timer is visible.
    const int untilNext = user().secondsToHeart();
    const bool isGrowing = untilNext > 0;
    setTextOfChildNode(bar, "nl_Text_heart_num", user().getHeart());
    setChildVisible(bar, "f_Text_FULL", !isGrowing);
    setChildVisible(bar, "f_Text_TIMER_S", isGrowing);
    // The whole remaining time goes into the other timer text, so this one stays hidden.
    hideChildNode(bar, "f_Text_TIMER_M");
    if (!isGrowing) return;
    if (Label* timer = setTextOfChildNode(bar, "f_Text_TIMER_S", remainText(untilNext)))
        fit(timer, timer->size.width, 86, false);
}

Act growHearts(Weak<Node> bar) {
    for (;; co_await wait(0.25f)) drawHearts(bar);
}

// --- badges ---

void drawBadge(Node* bar, const char* name, int count) {
    // The badge is also hidden again here when its count drops to 0; only a positive count goes on
    // to the number and the picture.
    Node* badge = setChildVisible(bar, name, count > 0);
    if (!badge || count < 1) return;
    setTextOfChildNode(badge, "nl_Text_new", count);
    // Raises the number so that the picture played into the same place does not cover it.
    setChildZOrder(badge, "nl_Text_new", 1);
    playChildCSNode(bar, name, "Node/icon_new_num_1.csb", true);
}

int episodeRewards() {
    int ready = 0;
    for (int episode = 1; episode <= StageProgress::kEpisodes; ++episode)
        ready += StageProgress::isRewardReady(episode) ? 1 : 0;
    return ready;
}

int newsOfShop() {
    // An empty timer has to be ruled out first, because a moment that was never set counts as long
    // past and would announce a free box.
    const std::string& freeRuneBox = ShopInfo::getInstance()->freeRuneBoxTimer;
    return !freeRuneBox.empty() && secondsSince(freeRuneBox) > 0 ? 1 : user().shopBadge;
}

int whoWantsToJoin() {
    // Without a guild the list may still hold a count, which must not show.
    return user().guildId > 0 ? GuildList::getInstance()->myGuild.requestCount : 0;
}

// The count is a plain function pointer, so an entry can capture nothing and has to read the
// records anew at each call.
struct Badge {
    const char* place;
    int (*count)();
};
// These places are looked up in the screen's own layout, those of kOfBar in the menu bar.
const std::initializer_list<Badge> kOfPage = {
    {"FileNode_arena", [] { return user().arenaBadge; }},
    {"FileNode_mail", [] { return user().giftCount; }},
    {"FileNode_achievement", [] { return MissionList::getInstance()->updateBadge(); }},
    {"FileNode_daily_quest", [] { return user().dailyQuestBadge; }}};
const std::initializer_list<Badge> kOfBar = {{"FileNode_shop", newsOfShop},
                                             {"FileNode_adventure", episodeRewards},
                                             {"FileNode_guild", whoWantsToJoin},
                                             {"FileNode_inventory", [] { return user().runeBadge; }}};

void showBadges(Node* node, std::initializer_list<Badge> badges) {
    constexpr float kPause = 0.25f;
    // Place and function are copied into the act, so the list itself may be a temporary, as it is
    // for the adventure bar. A null node is skipped by `follow`.
    for (const Badge& badge : badges)
        follow(
            node, badge.count, [=, place = badge.place](int count) { drawBadge(node, place, count); }, kPause);
}

// --- the free chest ---

int secondsToChest() {
    const std::string& last = user().freeChestLastUpdateTime;
    // With a period of 600 seconds and the last chest 450 seconds ago, 150 are left. The cast
    // drops fractions of the elapsed time, so the chest never counts as ready too early. Without a
    // last time it is ready at once.
    return last.empty() ? 0 : kFreeChestSeconds - static_cast<int>(secondsSince(last));
}

Act waitForChest(Weak<Node> button, Callback opened) {
    // The rest is worked out anew each round instead of counted down, so a changed record or clock
    // takes effect within a quarter of a second.
    for (int left = secondsToChest(); left > 0; left = secondsToChest()) {
        setTextOfChildNode(button, "f_Text_TIMER_M_S", remainText(left));
        co_await wait(0.25f);
    }
    // Has to stay the last step, since the callback swaps out the button that this act runs on.
    opened();
}

}  // namespace

Node* drawTopMenu(Node& parent, Vec2 middle) {
    Node* bar = playCSNode("Scene/top_menu.csb");
    if (!bar) return nullptr;
    parent.add(bar, kBarDepth);
    bar->name = "top_menu";
    bar->anchor = {0.5f, 0.5f};
    bar->position = middle;

    constexpr const char* kExperience = "top_menu_guage_middle_1";
    // The 1 of 1 is only a placeholder. The true share is set at once, so the first draw below
    // finds the gauge already at its rate.
    if (GaugeBar* gauge = showGauge(bar, kExperience, kExperienceGauge, 1, 1))
        gauge->setRateImmediately(purse().experience);
    // The act runs on the bar itself, which is why it can hold a plain pointer to it.
    follow(bar, purse, [=](const Purse& purse) {
        setTextOfChildNode(bar, "nl_Text_user_lv", purse.level);
        setTextOfChildNode(bar, "nl_Text_gold_num", purse.gold);
        setTextOfChildNode(bar, "nl_Text_gem_num", purse.gems);
        setChildVisible(bar, "nl_Text_user_lv_max", purse.isMostLevel);
        // Found by name at each draw; this works because showGauge gives the gauge the name of the
        // child it replaced.
        if (auto* gauge = find<GaugeBar>(bar, kExperience)) gauge->setRate(purse.experience);
    });
    setChildZOrder(bar, "icon_exp_s_6", 1);
    setChildZOrder(bar, "nl_Text_user_lv", 2);
    for (const char* extra : {"FileNode_3", "FileNode_4", "FileNode_5"}) hideChildNode(bar, extra);
    return bar;
}

void MainMenuScene::initTopInfo() {
    Node* bar = drawTopMenu(*this, visibleCenter());
    // The two helpers are copied into the handlers below, which run long after this method has
    // returned.
    const auto explain = [this](const char* layout, const char* name) {
        return openPopup({.layout = layout, .name = name, .close = "Button_close_back"});
    };
    const auto sellsMore = [this](Node* popup) {
        setTextWithUI(popup, "Text_SHOP_ENTER", "Hero_common_Lang", "BUY_HERO");
        bind(popup, {{"btn_SHOP_ENTER", [this] { goShop(); }}});
    };
    bind(bar, {{"Button_topmenu_1",
                [=] {
                    Node* popup = explain("Layer/s_pop_top_gold.csb", "topGoldPop");
                    setTextWithUI(popup, "Text_DSC_INFO_GOLD", "Popup_Lang", "INFO_GOLD");
                    setTextWithUI(popup, "Text_INFO_NAME_GOLD", "Shop_Lang", "GOLD");
                    sellsMore(popup);
                }},
               {"Button_topmenu_2",
                [=] {
                    Node* popup = explain("Layer/s_pop_top_gem.csb", "topGemPop");
                    setTextWithUI(popup, "Text_DSC_INFO_GEM", "Popup_Lang", "INFO_GEM");
                    setTextWithUI(popup, "Text_INFO_NAME_GEM", "Shop_Lang", "GEM");
                    sellsMore(popup);
                }},
               {"Button_menu_guage", [=] {
                    Node* popup = explain("Layer/s_pop_top_level.csb", "toplevelPop");
                    setTextOfChildNode(popup, "nl_Text_user_lv", user().level);
                    setTextWithUI(popup, "Text_DSC_INFO_LEVEL", "Popup_Lang", "INFO_EXP");
                    setTextWithUI(popup, "Text_INFO__NAME_LEVEL", "Common_Lang", "INFO_NAME_LEVEL");
                }}});
}

void MainMenuScene::initMainMenu(const std::string& file) {
    Node* bar = playCSNode(file);
    if (!bar) return;
    centre(add(bar, kBarDepth));
    bar->name = "uiLayer";
    setLabels(bar, "Common_Lang",
              {{"Text_ADVENTURE", "ADVENTURE", 375},
               {"f_Text_SHOP", "SHOP", 94},
               {"f_Text_HERO", "HERO", 94},
               {"f_Text_ADVENTURE", "ADVENTURE", 110},
               {"f_Text_EPISODE", "EPISODE", 110},
               {"f_Text_INVENTORY", "INVETORY", 94},
               {"f_Text_FULL", "FULL"}});
    setLabels(bar, "Guild_Lang", {{"f_Text_GUILD", "GUILD", 94}});
    // One list serves whichever bar `file` names, and a bar need not have all of these buttons.
    bindPresent(bar, {{"Button_1", [this] { goOption(*this); }},
                      {"Button_hero", [this] { goHeroes(); }},
                      {"Button_shop", [this] { goShop(); }},
                      {"Button_guild", [this] { goGuild(); }},
                      {"Button_inventroy", [this] { goInvenScene(); }},
                      {"Button_close",
                       [this] {
                           playFx("SE/btn_x.mp3");
                           goTesselLeagueMain();
                       }},
                      {"Button_7", [this] { goMailbox(*this); }},
                      {"Button_episode_list", [this] { showEpisode(*this); }},
                      {"Button_8", [this] { goMission(*this); }},
                      {"Button_14", [this] { showChannelTessel(); }},
                      {"Button_heart_1", [this] { showHeartFullCharge(); }},
                      {"Button_info", [this] {
                           Node* popup =
                               openPopup({.layout = "Layer/s_pop_info_adventure.csb", .name = "adventureInfoPopup"});
                           setTextWithUI(popup, "Text_INFO_NAME_ADVENTURE", "Common_Lang", "ADVENTURE");
                           setTextWithUI(popup, "Text_DSC_INFO_ADVENTURE", "Popup_Lang", "INFO_ADVENTURE");
                       }}});
    // The timer act is started only for a bar that shows hearts.
    if (getChild(bar, "nl_Text_heart_num")) bar->run(growHearts(bar), "updateHeartTimer");

    // In the adventure bar FileNode_1 is a badge, while in the others it holds the adventure
    // button. Leaving here keeps that button from being loaded into the badge's place, and also
    // skips the badges of the page.
    if (file == "Scene/main_menu_adventure.csb") return showBadges(bar, {{"FileNode_1", episodeRewards}});
    showBadges(bar, kOfBar);
    // Finds the layout by the name that addScreen gives it, so a screen has to call addScreen
    // before this method for these badges to appear.
    showBadges(child("SCENE"), kOfPage);
    if (Node* adventure = playChildCSNode(bar, "FileNode_1", "Node/node_btn_adventure.csb", true)) {
        bind(adventure, {{"Button_adventure", [this] { goAdventure(); }}});
        setLabels(adventure, "Common_Lang", {{"f_Text_ADVENTURE", "ADVENTURE", 110}});
    }
    showLoseGuide();
}

void MainMenuScene::initFreeChestBtn(Node* parent) {
    Node* button = getChild(parent, "free_chest_btn");
    if (!button) return;
    const auto take = [this] {
        // The reward screen opens only after a good answer, and not if the player has left in the
        // meantime.
        Http::Req::Shop::freeChest(then([this] {
            FireBase::sendEvent("FREE_CHEST");
            goRewardScene();
        }));
    };
    setTextWithUI(button, "f_Text_CHEST_NAME", "Common_Lang", "FREE_BOX");
    // Used both at once and at the end of the wait, so it holds copies of the parent and of
    // `take`.
    const auto open = [=] {
        Node* opened = swapLayout(parent, "free_chest_btn", "Node/free_chest_opened.csb");
        setLabels(opened, "Common_Lang", {{"f_Text_CHEST_NAME", "FREE_BOX"}, {"f_Text_GET", "OPEN"}});
        bind(opened, {{"Button_freechest", take}, {"Button_open", take}});
    };
    if (secondsToChest() <= 0) return open();
    bind(button, {{"Button_freechest", take}});
    button->run(waitForChest(button, open), "updateFreeChestBtn");
}

}  // namespace RV
