/*
 * Checks the home screen against records, clocks and a server that can fail: what it shows by
 * itself, what its timers bring, how rewards are paid once, and how the way home copes with lost
 * answers. The fixture asks for the league info but opens nothing, so a test can first change the
 * client's records directly, or the server's world with arrange() followed by another ask. Opening
 * the screen then uses those records. A server is made to fail in three ways: server.reset() takes
 * it away, a Door changes or counts single answers, and an emptied session makes it refuse the
 * player.
 */
#include <atomic>
#include <cmath>
#include <iomanip>

#include "Classes/Data/AttendanceInfo.h"
#include "Classes/Data/GameInfo.h"
#include "Classes/Data/SeasonInfo.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Home/TesselLeagueMainScene.h"
#include "Classes/Scene/Reward/RewardScene.h"
#include "engine/system/Host.h"
#include "engine/system/Http.h"
#include "tests/Scene/ScreenTest.h"
#include "tests/server/Door.h"

using namespace RV;

namespace {

struct HomeTest : ScreenTest {
    HomeTest() { ask(Req::TesselLeague::info); }

    /// A time of the server's.
    static std::string after(double seconds) {
        // Whole seconds in GMT, as the text has no fraction. The current time is already cut to a
        // full second, so rounding up keeps a short wait from vanishing: after(1.5) adds 2 and
        // lies between 1 and 2 seconds ahead, while adding 1 could leave next to nothing. Negative
        // values give a time that has passed.
        const std::time_t time = std::time(nullptr) + static_cast<std::time_t>(std::ceil(seconds));
        std::ostringstream text;
        text << std::put_time(std::gmtime(&time), "%F %T");
        return text.str();
    }

    /// What was won is on the server too.
    void expectPaid() {
        // The comparison comes before the new request, whose answer could otherwise cover up a
        // difference. Asking again lets a test reopen home with the server's view of what was
        // paid.
        EXPECT_TRUE(screen<RewardScene>());
        expectInStep();
        ask(Req::TesselLeague::info);
    }

    /// Without what comes up by itself.
    void openCalm() {
        // Both have to be emptied before the screen opens, since it is the opening that brings up
        // the day's reward and the announcements.
        AttendanceInfo::getInstance()->day = 0;
        SeasonInfo::getInstance()->frontPopups.clear();
        open(createTesselLeagueMain());
    }
};

TEST_F(HomeTest, TheScreenCanBeRead) {
    lookAt("home_beginner", [&] { openCalm(); });
    user().nick = "Wolfgang of Tolvane";
    user().guildId = 1;
    user().guildName = "The Golden Orchard Guardians";
    user().tierId = 18;
    user().tier = 6;
    user().trophy = 12950;
    user().gold = 1234567;
    user().cash = 98765;
    user().exp = 70;
    user().maxExp = 100;
    user().leagueLock = user().sword = 0;
    // 3.99 hours are 14364 seconds, so the timers start at about 3:59:24 and have hours, minutes
    // and seconds to show.
    user().lastSwordUpdateTime = user().treasureRemainTime = user().killpointUpdateTime = after(3.99 * 3600);
    user().treasureAdRemainTime = after(-5);
    user().treasureBox = 4;
    user().dailyQuestBadge = user().arenaBadge = 1;
    // An empty function is enough: that playAd is set at all tells the game that this device can
    // show videos.
    Host::main().playAd = [] {};
    lookAt("home_veteran", [&] {
        // Filled right before the opening, because home counts gains in once and uses them up.
        LeagueGains::getInstance()->trophy = 25;
        LeagueGains::getInstance()->gold = 120;
        LeagueGains::getInstance()->exp = 30;
        openCalm();
    });
}

TEST_F(HomeTest, WhatComesUpByItselfCanBeRead) {
    SeasonInfo::getInstance()->frontPopups.clear();
    // The announcements are gone, so the reward of the fourth day stands alone. Below, the day
    // goes back to 0 for the same reason.
    AttendanceInfo::getInstance()->day = 4;
    lookAt("home_attendance", [&] { open(createTesselLeagueMain()); });
    AttendanceInfo::getInstance()->day = 0;
    // Five victories bring the request for a rating, but only if there is a STORE_URL and a way to
    // open it. The first opening has neither and must stay without popups.
    user().win = 5;
    open(createTesselLeagueMain());
    EXPECT_TRUE(openPopups().empty()) << "there is no page to rate it on";
    Settings::main().set("STORE_URL", "http://store");
    Host::main().openUrl = [](const std::string&) {};
    lookAt("home_rating", [&] { open(createTesselLeagueMain()); });
    // One victory more, so that the rating doesn't come up along with the announcement.
    user().win = 6;
    lookAt("home_front", [&] {
        SeasonInfo::getInstance()->frontPopups = {{.name = "popup2", .popupId = 1, .scene = "Shop", .slot = 2}};
        // An announcement that was closed is marked under its name with this ending. Clearing the
        // mark lets it come up.
        Settings::main().set("popup2_closeThisTime", false);
        open(createTesselLeagueMain());
    });
    SeasonInfo::getInstance()->frontPopups.clear();
    const std::pair<const char*, const char*> pages[] = {{"home_keys", "Button_info"},
                                                         {"home_daily", "Button_daily_quest"},
                                                         {"home_missions", "Button_mission"},
                                                         {"home_channel", "Button_ch_tessel"},
                                                         {"home_locked", "Button_start"}};
    for (const auto& [page, button] : pages) {
        // The button is copied under its own name because not every compiler lets a lambda capture
        // a structured binding. Home is opened anew for each page, so none lies above another.
        lookAt(page, [&, button = button] {
            open(createTesselLeagueMain());
            tap(button);
        });
    }
    lookAt("home_episodes", [&] {
        open(createTesselLeagueMain());
        showEpisode(*screen<MainMenuScene>());
    });
    lookAt("home_exit", [&] {
        open(createTesselLeagueMain());
        pressBack();
    });
    // One, two and three defeats each have their own picture. ARENAFINISH is set again in every
    // round, after the settings are opened anew, and each time exactly one popup may come.
    for (const int defeat : {1, 2, 3}) {
        lookAt("home_defeat_" + std::to_string(defeat), [&] {
            Settings::main().open("");
            Settings::main().set("ARENAFINISH", true);
            user().lose = defeat;
            openCalm();
        });
        EXPECT_EQ(openPopups().size(), 1);
    }
    // The league is unlocked but no key is left, so the start button leads to the popup about keys
    // and not to the one for a locked league.
    user().leagueLock = user().sword = 0;
    lookAt("home_no_keys", [&] {
        open(createTesselLeagueMain());
        tap("Button_start");
    });
}

TEST_F(HomeTest, CountsInWhatTheLastBattleHasBrought) {
    // The records already hold the new totals, and the gains say how much of them is new: 700 with
    // 600 gained means 100 before, 3059 with 59 gained means 3000.
    user().trophy = 700;
    user().gold = 3059;
    LeagueGains& gains = *LeagueGains::getInstance();
    gains.trophy = 600;
    gains.gold = 59;
    openCalm();
    // Read straight after opening, while the number is still on its way up. After 0.3 and 0.9
    // seconds more it must have arrived.
    EXPECT_LT(std::stoi(text("nl_Text_tropy_num")), 700);
    pass(0.3f);
    look("home_gains");
    pass(0.9f);
    EXPECT_EQ(text("nl_Text_tropy_num"), "700");
    EXPECT_EQ(text("nl_Text_gold_num"), "3059");
    openCalm();
    EXPECT_EQ(text("nl_Text_tropy_num"), "700") << "once";
}

TEST_F(HomeTest, TheBarsSayWhatTheRecordsSay) {
    openCalm();
    EXPECT_FALSE(find("FileNode_arena"));
    // Changed behind the screen's back and without opening it again: home has to notice by itself
    // within 0.3 seconds.
    user().gold = 777;
    user().arenaBadge = 1;
    pass(0.3f);
    EXPECT_EQ(text("nl_Text_gold_num"), "777");
    EXPECT_TRUE(find("FileNode_arena"));
}

TEST_F(HomeTest, TheBackKeyClosesOnePopupAfterTheOtherAndThenAsksWhetherToLeave) {
    openCalm();
    tap("Button_info");
    screen<MainMenuScene>()->showMsgPopup("Above it", {});
    settle();
    // Two popups lie above each other, so the first press may take the message only, the second
    // takes the page with the keys, and the third finds nothing to close and asks.
    pressBack();
    EXPECT_TRUE(find("Text_INFO_NAME_KEY"));
    EXPECT_FALSE(says("Above it"));
    pressBack();
    EXPECT_TRUE(openPopups().empty());
    pressBack();
    EXPECT_TRUE(says(localText("Popup_Lang", "SHUT_DOWN_APP_1")));
}

TEST_F(HomeTest, TheChestOpensWhenItsTimeHasCome) {
    // A minute to go keeps the chest shut. The offer to open it now needs two things: the waiting
    // time for videos is over, and playAd is set. The first opening lacks the second one.
    user().treasureRemainTime = after(60);
    user().treasureAdRemainTime = after(-5);
    openCalm();
    EXPECT_FALSE(find("Text_open_box_now")) << "this device shows no videos";
    Host::main().playAd = [] {};
    openCalm();
    EXPECT_TRUE(find("Text_open_box_now"));
    EXPECT_FALSE(find("f_Text_GET"));
    // Now the chest is nearly due. Without another opening, the text for taking it must replace
    // the offer of a video.
    user().treasureRemainTime = after(1.5);
    openCalm();
    EXPECT_TRUE(letPassUntil([&] { return find("f_Text_GET"); }));
    EXPECT_FALSE(find("Text_open_box_now"));
}

TEST_F(HomeTest, ChestsAreOpenedOnceAndShown) {
    arrange({{"killpoint", 20}});
    // Both rounds tap the same button name. The info is asked for again before each opening, so a
    // chest that the server has already paid no longer offers itself, and the second round reaches
    // the other one.
    for (const char* chest : {"the wooden one", "the kill box"}) {
        ask(Req::TesselLeague::info);
        openCalm();
        const Scene* home = director.runningScene();
        tap("Button_open");
        EXPECT_NE(director.runningScene(), home) << chest;
        EXPECT_TRUE(RewardQueue::hasReward()) << chest;
        expectInStep();
    }
}

TEST_F(HomeTest, TheKillBoxRestsFillsAndOpens) {
    user().killpoint = 5;
    // Below 20 points the box rests until this time: the count is hidden, and a tap is answered
    // with the message for error 403. Once the time has passed, the count reads "5/20".
    user().killpointUpdateTime = after(3600);
    openCalm();
    EXPECT_FALSE(find("nl_Text_kill_count"));
    tap("Button_kill_chest");
    EXPECT_TRUE(says(localText("OS_error_Lang", "403")));
    user().killpointUpdateTime = after(-5);
    openCalm();
    EXPECT_EQ(text("nl_Text_kill_count"), "5/20");
    user().killpointUpdateTime = after(3600);
    user().killpoint = 20;
    openCalm();
    EXPECT_EQ(text("f_Text_GET"), "Open") << "a full one doesn't rest";
}

TEST_F(HomeTest, AKeyThatIsDueComesWhileAPopupIsOpen) {
    openCalm();
    // Set after the opening, so the running page has to pick the time up by itself. The popup
    // opened below must neither stop the clock nor be closed or doubled when the keys come.
    user().lastSwordUpdateTime = after(1.5);
    user().sword = 0;
    pass(0.1f);
    EXPECT_TRUE(find("f_Text_TIMER_M_S"));
    tap("Button_info");
    EXPECT_TRUE(letPassUntil([&] { return user().sword == 3; }));
    pass(0.1f);
    EXPECT_EQ(text("nl_Text_key_num"), "3");
    EXPECT_EQ(openPopups().size(), 1);
}

TEST_F(HomeTest, ASeasonThatEndsMeanwhileChangesThePageAndItsRules) {
    arrange({{"seasonReward", 1}});
    ask(Req::TesselLeague::info);
    // The season the server is in. The client is put one behind it, with a tier and trophies that
    // the new season must take away.
    const int season = user().season;
    const auto fallBehind = [&] {
        user().season = season - 1;
        user().tierId = 18;
        user().trophy = 3000;
    };
    fallBehind();
    openCalm();
    tap("Button_tessell_info");
    EXPECT_TRUE(says(kx::formatText(kx::localText("Tessel_league_Lang", "SEASON_NOW_1"), {season - 1})));
    // Once more, so the second opening starts from the old season whatever the first one has
    // fetched.
    fallBehind();
    user().seasonEndTime = after(1.5);
    openCalm();
    // Once the end has passed, the page must fetch the new season by itself: tier 18 becomes tier
    // 1 and 3000 trophies become 0, without opening home again.
    EXPECT_TRUE(letPassUntil([&] { return user().season == season; }));
    pass(0.1f);
    EXPECT_EQ(text("Text_SEASON_NUM"), kx::formatText(kx::localText("Tessel_league_Lang", "SEASON_NUM"), {season}));
    EXPECT_EQ(text("Text_TIER_INFO"), UserInfo::getTierNameFromTierId(1));
    EXPECT_EQ(text("nl_Text_tropy_num"), "0");
}

TEST_F(HomeTest, ThatTheSessionHasEndedIsToldOnce) {
    openCalm();
    server->change([](Json& world) {
        for (Json& player : world["players"]) player["session"] = "";
    });
    // Two requests leave before either is answered. Both learn that the session is over, but one
    // popup has to do for them.
    for (int i = 0; i < 2; ++i) Req::Item::get({});
    settle();
    EXPECT_EQ(openPopups().size(), 1);
}

TEST_F(HomeTest, WhoeverMustLogInAgainReadsItBeforeTheWayHomeGoesOn) {
    std::atomic<int> asked = 0;
    const Door door([&](const auto& request, auto& response) {
        // Adds 1 for a request of the info and 0 for others. The counter is atomic because the
        // door may answer on another thread than the test's.
        asked += request.path.ends_with("/tesselleague/info");
        Door::letThrough(server->url(), request, response);
    });
    openCalm();
    // Turned to the door only after the opening, so that just the requests of the way home are
    // counted.
    ServerAddr::getInstance()->address = door.url;
    server->change([](Json& world) {
        for (Json& player : world["players"]) player["session"] = "";
    });
    // The way home asks for the info once. The popup about the login must then hold it up: a
    // second request within the four seconds would raise the count to 2.
    screen<MainMenuScene>()->goTesselLeagueMain();
    ask(Req::Item::get);  // tells it while the clouds come
    pass(4);
    EXPECT_EQ(openPopups().size(), 1);
    EXPECT_EQ(asked, 1);
}

TEST_F(HomeTest, WhoeverIsAwayFindsOneErrorAndNotOneForEachMinute) {
    openCalm();
    server.reset();
    // The key is overdue, so the page wants to ask for it, and 200 seconds leave time for more
    // than three attempts a minute apart.
    user().lastSwordUpdateTime = after(-1);
    user().sword = 0;
    pass(200);
    EXPECT_EQ(openPopups().size(), 1);
}

TEST_F(HomeTest, TheDaysRewardIsCollectedOnce) {
    // A new player's first day. open() is used directly, because openCalm() would set the day to 0
    // and there would be nothing to collect.
    ASSERT_EQ(AttendanceInfo::getInstance()->day, 1);
    open(createTesselLeagueMain());
    tap("Button_close");  // of the announcement
    tap("Button_OK");
    EXPECT_TRUE(says("500"));
    expectPaid();
    EXPECT_EQ(AttendanceInfo::getInstance()->day, 0);
}

TEST_F(HomeTest, TheBackKeyReturnsToTheAnnouncementBelowAPage) {
    AttendanceInfo::getInstance()->day = 0;
    for (const char* page : {"Notice", "Gift", "Setting", "MoreRead"}) {
        // Two announcements share one popup, so the tap on a banner makes two popups in all: the
        // announcements and the page above them.
        SeasonInfo::getInstance()->frontPopups = {{.name = "popup1", .popupId = 1, .scene = page, .slot = 1},
                                                  {.name = "popup2", .popupId = 1, .scene = page, .slot = 2}};
        for (const char* name : {"popup1", "popup2"}) Settings::main().set(name + std::string("_closeThisTime"), false);
        open(createTesselLeagueMain());
        tap("image_banner_full_1_2");
        EXPECT_EQ(openPopups().size(), 2) << page;
        pressBack();
        EXPECT_TRUE(find("Text_POP_MAIN_DSC_1")) << page;
        pressBack();
        EXPECT_TRUE(openPopups().empty()) << page;
    }
}

TEST_F(HomeTest, AnnouncementsComeOnceAndNotAgainToday) {
    AttendanceInfo::getInstance()->day = 0;
    open(createTesselLeagueMain());
    ASSERT_TRUE(find("Text_POP_MAIN_DSC_1"));
    // There are two marks. Closing keeps the announcement away until the next start, which clears
    // that mark; the checkbox keeps it away for today, even when the first mark is cleared below.
    tap("CheckBox_1");
    tap("Button_close");
    open(createTesselLeagueMain());
    EXPECT_TRUE(openPopups().empty());
    Settings::main().set("popup2_closeThisTime", false);  // as the next start does
    open(createTesselLeagueMain());
    EXPECT_TRUE(openPopups().empty());
}

TEST_F(HomeTest, AMissionIsPaidOnceAndItsListComesBack) {
    openCalm();
    tap("Button_mission");
    tap("Button_get");
    expectPaid();
    // Taps through the reward until the list of missions is back. Five taps at most, so a list
    // that never comes fails the next check instead of hanging the test.
    for (int pages = 0; pages < 5 && !find("Text_ACHIEVEMENT"); ++pages) tapAt({320, 300});
    EXPECT_TRUE(find("Text_ACHIEVEMENT"));
    EXPECT_FALSE(find("Button_get"));
    openCalm();
    EXPECT_TRUE(openPopups().empty());
}

TEST_F(HomeTest, TheQuestOfTheDayIsPaidOnce) {
    // Nine are counted and nothing is gained yet, so the quest is ready to be paid, with an hour
    // left.
    arrange({{"quest", {{"until", after(3600)}, {"count", 9}, {"gained", 0}}}});
    ask(Req::TesselLeague::info);
    openCalm();
    tap("Button_daily_quest");
    tap("Button_get");
    expectPaid();
    openCalm();
    tap("Button_daily_quest");
    EXPECT_EQ(text("f_Text_GET"), "Collected");
    tap("Button_get");
    EXPECT_FALSE(screen<RewardScene>());
}

TEST_F(HomeTest, TheNextDaysQuestIsAskedForOnceMoreAfterAnError) {
    std::atomic<int> asked = 0;
    const Door door([&](const auto& request, auto& response) {
        // The server handles each request first, and the door then alters the answers to
        // getDailyQuest. The first says that the day is already over, which makes the page ask
        // again; the second becomes an error; the third passes unchanged.
        Door::letThrough(server->url(), request, response);
        if (!request.path.ends_with("/getDailyQuest")) return;
        if (++asked == 2) response.status = 500;
        if (asked != 1) return;
        Json reply = Json::parse(response.body);
        reply["remainTime"] = "2020-01-01 00:00:00";
        response.body = reply.dump();
    });
    openCalm();
    ServerAddr::getInstance()->address = door.url;
    tap("Button_daily_quest");
    // The page of the quest and the error above it. Confirming the error must lead to the third
    // request.
    ASSERT_TRUE(letPassUntil([] { return openPopups().size() == 2; }));
    tap("Button_ok");
    EXPECT_TRUE(letPassUntil([&] { return asked == 3; }));
}

TEST_F(HomeTest, AnEpisodeGivesItsGemsForItsStars) {
    // The client reads its stars from StageProgress and the server from its own world, so both are
    // filled alike: 50 stages with 3 stars make the 150 of the episode.
    for (int stage = 1; stage <= 50; ++stage) StageProgress::record(stage, 3);
    arrange({{"stage", 50}, {"stars", std::vector<int>(50, 3)}});
    openCalm();
    showEpisode(*screen<MainMenuScene>());
    settle();
    EXPECT_TRUE(says("150 / 150"));
    tap("Button_get");
    expectPaid();
    EXPECT_TRUE(StageProgress::isRewardTaken(1));
    openCalm();
    showEpisode(*screen<MainMenuScene>());
    settle();
    EXPECT_TRUE(find("f_Text_GET_COMPLETE"));
}

TEST_F(HomeTest, TellsOnceWhatItHasCostToLeaveABattle) {
    // A battle that was begun and never ended. The server counts it as left and takes 20 of the
    // 100 trophies.
    arrange({{"trophy", 100}, {"battles", {{{"seed", 5}, {"state", 1}}}}});
    openCalm();
    screen<MainMenuScene>()->goTesselLeagueMain();
    pass(3);
    settle();
    EXPECT_TRUE(says(kx::formatText(kx::localText("Popup_Lang", "BATTLE_FORFEITED"), {20})));
    lookAt("home_forfeit", [&] {
        // Set by hand for the picture. Opening home uses the number up, so the last opening has
        // nothing more to tell.
        LeagueGains::getInstance()->forfeited = 20;
        openCalm();
    });
    openCalm();
    EXPECT_TRUE(openPopups().empty());
}

TEST_F(HomeTest, WhoeverHasLostTheConnectionHearsWhatBecameOfTheBattle) {
    arrange({{"trophy", 100}, {"battles", {{{"seed", 5}, {"state", 1}, {"isAlone", true}}}}});
    SeasonInfo::getInstance()->frontPopups.clear();
    AttendanceInfo::getInstance()->day = 0;
    user().sword = 1;  // or the page asks for the next key
    open(createTesselLeagueMain());
    // The server goes after home has opened, so it is the question about the battle that fails.
    // Confirming the error asks again, and the server that returns must still know the battle: 100
    // less 20 leaves the 80 below.
    server.reset();
    ServerScreens::leagueHome();
    EXPECT_TRUE(letPassUntil([] { return !openPopups().empty(); })) << "there is no server";
    startServer({}, true);
    tap("Button_ok");
    const std::string told = kx::formatText(kx::localText("Popup_Lang", "BATTLE_FORFEITED"), {20});
    EXPECT_TRUE(letPassUntil([&] { return says(told); }));
    EXPECT_EQ(text("nl_Text_tropy_num"), "80");
    expectInStep();
}

TEST_F(HomeTest, AVictoryThatArrivesLateIsShownOnTheWay) {
    openCalm();
    server.reset();
    EXPECT_NE(ask(Req::TesselLeague::aiBattleEnd, 1, 3, 0), 0);
    startServer();
    // As if the program had been started again: the waiting answers and the records in memory are
    // dropped. The victory can then arrive only if it was stored when the request failed.
    Http::LostAnswers::instance.reset();
    forgetRecords();
    openCalm();
    ServerScreens::leagueHome();
    EXPECT_TRUE(letPassUntil([&] { return screen<RewardScene>() != nullptr; }));
    // The reward has several pages. The limit of 20 taps ends the loop even if the scene doesn't
    // change.
    for (int page = 0; page < 20 && screen<RewardScene>(); ++page) tapAt({320, 300});
    EXPECT_TRUE(screen<TesselLeagueMainScene>());
    EXPECT_EQ(user().trophy, 30);
}

TEST_F(HomeTest, AResultThatGetsLostOnceMoreStillCountsAtHome) {
    std::atomic<int> lost = 2;
    const Door door([&](const auto& request, auto& response) {
        // The path is tested first, so other requests don't use up the counter. With 2 to lose,
        // the first report fails and so does the next one on the way home; the third finds 0 and
        // passes. The cast to void lets both branches of the conditional have the same type.
        const bool isLost = request.path.ends_with("BattleEnd") && lost-- > 0;
        isLost ? void(response.status = 500) : Door::letThrough(server->url(), request, response);
    });
    ServerAddr::getInstance()->address = door.url;
    link().setSeed(7);
    EXPECT_NE(ask(Req::TesselLeague::aiBattleEnd, 1, 3, 0), 0);
    openCalm();
    ServerScreens::leagueHome();
    EXPECT_TRUE(letPassUntil([&] { return user().trophy == 30; }));
}

TEST_F(HomeTest, TheWayHomeWaitsForTheServer) {
    openCalm();
    const Scene* before = director.runningScene();
    server.reset();
    screen<MainMenuScene>()->goTesselLeagueMain();
    EXPECT_TRUE(letPassUntil([&] { return !openPopups().empty(); }));
    // Without an answer the old screen has to stay, with the error above it. Confirming repeats
    // the request, and the scene may change only then.
    EXPECT_EQ(director.runningScene(), before);
    startServer();
    tap("Button_ok");
    EXPECT_TRUE(letPassUntil([&] { return director.runningScene() != before; }));
}

}  // namespace
