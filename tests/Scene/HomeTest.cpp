#include "Classes/Data/AttendanceInfo.h"
#include "Classes/Data/SeasonInfo.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Home/TesselLeagueMainScene.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

struct HomeTest : ScreenTest {
    HomeTest() { ask(Req::TesselLeague::info); }

    /// Without what comes up by itself.
    void openCalm() {
        AttendanceInfo::getInstance()->day = 0;
        SeasonInfo::getInstance()->frontPopups.clear();
        open(createTesselLeagueMain());
    }
};

TEST_F(HomeTest, TheScreenCanBeRead) {
    lookAt("home", [&] { openCalm(); });
}

TEST_F(HomeTest, WhatComesUpByItselfCanBeRead) {
    SeasonInfo::getInstance()->frontPopups.clear();
    AttendanceInfo::getInstance()->day = 4;
    lookAt("home_attendance", [&] { open(createTesselLeagueMain()); });
    AttendanceInfo::getInstance()->day = 0;
    user().win = 5;
    lookAt("home_rating", [&] { open(createTesselLeagueMain()); });
    user().win = 6;
    lookAt("home_front", [&] {
        SeasonInfo::getInstance()->frontPopups = {{.name = "popup2", .popupId = 1, .scene = "Shop", .slot = 2}};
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
    user().leagueLock = user().sword = 0;
    lookAt("home_no_keys", [&] {
        open(createTesselLeagueMain());
        tap("Button_start");
    });
}

}  // namespace
