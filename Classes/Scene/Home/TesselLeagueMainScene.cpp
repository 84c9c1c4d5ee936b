/*
 * Runs the main page of the league. init loads the page and draws it, and much of it stays current
 * through follow, which pairs a value to watch with the code that draws it. After a battle the
 * totals are first shown without the fresh gains in LeagueGains; once the page is on show,
 * countGains reduces those gains step by step, and the trophy number rises with them. Leaving the
 * page clears what is left. onShown also starts a watch that asks the server for news when a key
 * or the season's end is due.
 */
#include "Classes/Scene/Home/TesselLeagueMainScene.h"

#include "Classes/Data/GameInfo.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Battle/LeavePopup.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Home/HomePopups.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/Players.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Tutorial/PageGuides.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/SwapLayout.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/TimeFormat.h"
#include "Classes/Util/UIPopups.h"
#include "engine/scene/Director.h"

namespace RV {

namespace {

constexpr float kSlide = 0.1f;

/// The gain itself beside what it comes to.
void showGain(Node* bar, const char* place, const char* light, int gain) {
    Node* shown = playChildCSNode(bar, place, light);
    if (!shown) return;
    shown->visible = true;
    shown->setZ(2);
    setTextOfChildNode(shown, "nl_Text_num", gain);
}

/// What shows the total rises as less of the gain is left, in a second or less whatever its size.
Act countIn(int BattleGains::*gain) {
    const auto left = [=]() -> int& { return LeagueGains::getInstance()->*gain; };
    // The step is fixed at the start, from the whole gain: 30 gives steps of 1 and 30 ticks, 600
    // gives steps of 11 and 55 ticks. The added 1 keeps small gains moving, and max stops the last
    // step at 0 instead of below it. A gain of zero or less ends at once.
    for (const int step = left() / 60 + 1; left() > 0; co_await nextTick()) left() = std::max(left() - step, 0);
}

/// A key has grown, or the season has ended.
bool isLeagueDue() {
    // The key's time matters only while the player has none; with one in hand a passed time asks
    // for nothing.
    const bool isKeyDue = user().sword < 1 && hasCome(user().lastSwordUpdateTime);
    return isKeyDue || (user().seasonState != 0 && hasCome(user().seasonEndTime));
}

}  // namespace

void TesselLeagueMainScene::init() {
    // Must come first, because the draw and bind calls below look up their nodes in page_.
    page_ = addScreen("Scene/tessel_league_main.csb");
    initTopInfo();
    bindButtons();
    drawPlayer();
    drawSwords();
    drawSeason();
    drawBanners();
    drawTreasureChest();
    drawKillBox();
    initMainMenu("Scene/main_menu_challenge.csb");
    updateRatingPopup(*this);
    updateDailyRewardBanner(*this);
    updateMainBanner(*this);
    tellForfeit(*this);
}

void TesselLeagueMainScene::bindButtons() {
    setLabels(page_, "Common_Lang",
              {{"f_Text_MAIL_TITLE_0_0_0_0", "ARENA", 99},
               {"f_Text_MAIL_TITLE_0", "ACHIEVEMENT", 99},
               {"f_Text_MAIL_TITLE", "MAIL_BOX", 99},
               {"f_Text_FREE_BOX", "FREE_BOX", 110},
               {"f_Text_ARENA", "ARENA", 221},
               {"Text_REWARD_KEY", "REWARD_KEY", 133},
               {"f_Text_ADVENTURE", "ADVENTURE", 167},
               {"f_Text_ADVENTURE_1", "SINGLE_PLAYER", 157},
               {"f_Text_PVP", "PVP", 219},
               {"f_Text_REPLAY", "REPLAY", 99}});
    setLabels(page_, "Tessel_league_Lang",
              {{"f_Text_MAIL_TITLE_0_0_0", "RECORD", 99}, {"f_Text_MAIL_TITLE_0_0", "RANK", 99}});
    setLabels(page_, "Mission_Lang", {{"f_Text_daily_quest", "Text_DAILY_QUEST", 99}});
    // The callbacks use this scene directly. The popups and pages take it as their screen, while
    // the close button changes to the challenge scene.
    bind(page_, {{"Button_close", [this] { change(createChallenge, TransitionMoveOutL(kSlide)); }},
                 {"Button_adventure", [this] { goAdventure(); }},
                 {"Button_start", [this] { startLeague(); }},
                 {"Button_setting", [this] { goOption(*this); }},
                 {"Button_mailbox", [this] { goMailbox(*this); }},
                 {"Button_mission", [this] { goMission(*this); }},
                 {"Button_ch_tessel", [this] { showChannelTessel(); }},
                 {"Button_record", [this] { showRecord1(*this); }},
                 {"Button_rank", [this] { showRankAllPlayer(*this); }},
                 {"Button_tessell_info", [this] { showInfoReward(*this); }},
                 {"Button_replay", [this] { showReplayListPopup(*this, user().tier); }},
                 {"Button_daily_quest", [this] { showDailyQuest(*this); }},
                 {"Button_info", [this] {
                      Node* popup = openPopup({.layout = "Layer/s_pop_top_key.csb", .name = "keyInfo"});
                      setTextWithUI(popup, "Text_DSC_INFO_KEY", "Popup_Lang", "INFO_REWARD_KEY");
                      setLabels(popup, "Common_Lang", {{"Text_INFO_NAME_KEY", "REWARD_KEY", 480}});
                  }}});
    playChildCSNode(page_, "FileNode_7", "Node/fx_start_btn.csb", true);
}

void TesselLeagueMainScene::drawPlayer() {
    setTextOfChildNode(page_, "Text_nick_name", user().nick);
    // With 1230 trophies of which 30 are new, this shows 1200 and climbs to 1230 as countIn lowers
    // the gain. A loss is cut to 0, so the new total shows at once; without max, a loss of 20
    // would show 20 too many.
    follow(
        page_, [] { return user().trophy - std::max(LeagueGains::getInstance()->trophy, 0); },
        [this](int trophies) { setTextOfChildNode(page_, "nl_Text_tropy_num", trophies); });
    showPortrait(page_, "hero_001_m_7", user().profileThum);
    showGuild(page_, "Text_guild_name", "guild_emblem_none_1", user());
    // The tier id is what is watched and gives the name, while the icon goes by getTier().
    follow(
        page_, [] { return user().tierId; },
        [this](int tierId) {
            swapLayout(page_, "tier_icon_bronze_1_1", format("Node/icon_tier_%d.csb", user().getTier()));
            setTextOfChildNode(page_, "Text_TIER_INFO", UserInfo::getTierNameFromTierId(tierId));
        });
    setChildVisible(page_, "icon_lock_1_49", user().leagueLock == 1);
}

void TesselLeagueMainScene::drawSwords() {
    // Count and time are watched as a pair, so a new time restarts the countdown even if the count
    // is still 0.
    follow(
        page_, [] { return std::pair(user().sword, user().lastSwordUpdateTime); },
        [this](const auto& swords) {
            const auto& [count, next] = swords;
            setTextOfChildNode(page_, "nl_Text_key_num", count);
            // The number and the timer take turns: from one key on the number shows, with none the
            // countdown to the next key does.
            setChildVisible(page_, "nl_Text_key_num", count >= 1);
            setChildVisible(page_, "f_Text_TIMER_M_S", count < 1);
            if (count < 1) countDown(page_, "f_Text_TIMER_M_S", next);
        });
}

void TesselLeagueMainScene::drawSeason() {
    // The season's state is watched along with its number and end, so the page changes over by
    // itself when a season begins or ends.
    follow(
        page_, [] { return std::tuple(user().season, user().seasonEndTime, user().seasonState != 0); },
        [this](const auto& shown) {
            const auto& [season, end, isSeason] = shown;
            // Set before the early return below, so that the timer and its caption disappear in a
            // free season.
            for (const char* name : {"Text_UNTIL_FINISH\n", "Text_TIMER_D_H_M"}) setChildVisible(page_, name, isSeason);
            if (!isSeason) return setLabels(page_, "Tessel_league_Lang", {{"Text_SEASON_NUM", "FREE_SEASON", 159}});
            setTextOfChildNode(page_, "Text_SEASON_NUM",
                               formatText(localText("Tessel_league_Lang", "SEASON_NUM"), {season}));
            setTextWithUI(page_, "Text_UNTIL_FINISH\n", "Tessel_league_Lang", "UNTIL_FINISH");
            // When the countdown runs out, its own label changes to the text for a season that is
            // over.
            countDown(page_, "Text_TIMER_D_H_M", end,
                      [this] { setTextWithUI(page_, "Text_TIMER_D_H_M", "Tessel_league_Lang", "SEASON_OVER"); });
        });
}

void TesselLeagueMainScene::drawBanners() {
    Node* strip = swapLayout(page_, "FileNode_3", "Node/banner_main_1.csb");
    // The address is looked up in the table when the banner is tapped, not when it is drawn. Only
    // the pointer to the page's name is kept, which suits the literals passed below.
    const auto visit = [](const char* page) { return [page] { openUrl(Row("Youtube_link", page).s("URL")); }; };
    // The order matters, as a banner's place gives its number. The hint is looked up inside its
    // own button, so two banners can use the same name.
    const struct {
        const char* hint;
        Callback open;
    } banners[] = {{"FileNode_1", visit("FACEBOOK_MAIN_1")},
                   {"FileNode_1_0", visit("YOUTUBE_MAIN_1")},
                   {"FileNode_1_1", [this] { goOption(*this); }},
                   {"FileNode_1_1", visit("HOW_TO_WIN_1")}};
    for (int i = 1; const auto& banner : banners) {
        Node* button = getChild(strip, format("btn_main_banner_%d", i));
        setLabels(button, "Banner_Lang", {{format("f_Text_BANNER_DSC_%d", i), format("BANNER_DSC_%d", i), 264}});
        setTextWithUI(playChildCSNode(button, banner.hint, "Node/banner_main_touch.csb", true), "f_Text_TOUCH",
                      "Banner_Lang", "BANNER_CLICK");
        // The number goes up in this last use, after the button, label and text have taken it: the
        // second banner uses btn_main_banner_2 and BANNER_DSC_2 throughout.
        bind(strip, {{format("btn_main_banner_%d", i++), banner.open}});
    }
}

// A locked league comes before the question of keys and sends the player to the adventure. With a
// key the team choice opens at once; without one a popup asks first, and its start button leads to
// the same choice.
void TesselLeagueMainScene::startLeague() {
    if (user().leagueLock == 1) {
        return UISupport::showMovePopup(
            popupLayer, localText("Popup_Lang", "ADVENTURE_FIRST_2"), [this] { goAdventure(); }, true);
    }
    playFx("SE/btn_normal.mp3");
    const auto choose = [this] { change(createMakeTeam); };
    if (user().sword >= 1) return choose();
    Node* popup = openPopup({.layout = "Layer/s_pop_confirm_no_sword.csb", .name = "s_pop_confirm_no_sword"});
    setTextWithUI(popup, "Text_pop_message", "Tessel_league_Lang", "DSC_NOT_ENOUGH_KEY");
    setLabels(popup, "Common_Lang", {{"f_Text_OK", "START", 187}, {"f_Text_CANCEL", "CANCEL"}});
    bind(popup, {{"Button_START", choose}});
}

void TesselLeagueMainScene::onShown() {
    playBgm("BGM/bgm_main.mp3");
    link().disconnectServer();
    // If checkServerState returns true, the rest is skipped: no gains are counted, no watch starts
    // and no guide is shown.
    if (checkServerState()) return;
    run(countGains());
    run(askWhenDue(this, isLeagueDue, Http::Req::TesselLeague::info), "askWhenDue");
    guideHome(*this);
}

// The gains start one after another, at about 0.3, 0.5 and 0.7 seconds. countIn is run and not
// awaited, so a large trophy gain is still counting when the others begin. The waits pass even
// when a gain is missing, and gains is read anew after each of them.
Act TesselLeagueMainScene::countGains() {
    const LeagueGains& gains = *LeagueGains::getInstance();
    Node* top = child("top_menu");
    co_await wait(0.3f);
    if (gains.trophy > 0) {
        showGain(page_, "FileNode_2", "Node/fx_get_trophy.csb", gains.trophy);
        showGain(page_, "FileNode_6", "Ingame_Node/fx_star_stage_object.csb", gains.trophy);
        run(countIn(&BattleGains::trophy));
    }
    co_await wait(0.2f);
    if (gains.exp > 0) {
        showGain(top, "FileNode_3", "Node/fx_get_exp.csb", gains.exp);
        run(countIn(&BattleGains::exp));
    }
    co_await wait(0.2f);
    if (gains.gold > 0) {
        showGain(top, "FileNode_4", "Node/fx_get_gold.csb", gains.gold);
        run(countIn(&BattleGains::gold));
    }
}

/// Elsewhere all of it counts.
void TesselLeagueMainScene::onLeaving() {
    LeagueGains& gains = *LeagueGains::getInstance();
    // Clearing the gains makes the whole totals count on other pages, and a countIn that is still
    // going finds nothing left and ends.
    gains.trophy = gains.exp = gains.gold = 0;
}

// The base class handles the key while a popup is open; only on the bare page does it offer to
// leave the game.
void TesselLeagueMainScene::onBackKey() {
    if (openPopups().empty()) return showExitGamePopup();
    MainMenuScene::onBackKey();
}

void TesselLeagueMainScene::showExitGamePopup() {
    Node* popup = openLeavePopup(*popupLayer, "s_pop_out_game_training", "Text_CONFIRM_OUT_GAME\n", "SHUT_DOWN_APP_1");
    // The game ends only on this button.
    bind(popup, {{"Button_ok", [] { Director::main().end(); }}});
}

Scene* createTesselLeagueMain() {
    return sceneOf<TesselLeagueMainScene>();
}

}  // namespace RV
