/*
 * Follows the guide for new players by doing what it asks next, and checks that it ends with a
 * risen hero who wears a rune. `begin` makes a player as the first training leaves one, and
 * `finish` repeats `goOn` until stage().tutorial is false. The tests then disturb this path: the
 * program is closed, gold or runes are lacking, the server is silent, or taps come too early.
 * Pictures are taken on the way in each language.
 */
#include "Classes/InGame/Stage/Stage.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

/// A player who has just come through the first training.
struct GuideTest : ScreenTest {
    GuideTest() { begin(); }

    // May be called again within a test. The counter gives each player a new nick, such as Player1
    // from the constructor and Player2 from the next call, so that signing up does not meet the
    // one before.
    void begin() {
        Settings::main().open("");
        signUp("Player" + std::to_string(++players));
        Settings::main().set("FIRST_TRAINING", true);
        stage().tutorial = true;
    }
    // Acts as a restart: the flag in memory is dropped while the saved FIRST_TRAINING stays, so
    // the guide has to be resumed from what was saved. Goes from the logo to the home page.
    void startProgram() {
        stage().tutorial = false;
        Files::main().setWritablePath(folder + "downloads");
        open(createLogo());
        const auto waitFor = [this](const char* name) {
            // One settle may not bring the page, so it is tried up to 200 times before the test
            // fails.
            for (int i = 0; i < 200 && !find(name); ++i) settle();
            ASSERT_TRUE(find(name)) << name;
        };
        waitFor("Text_TOUCH_SCREEN");
        tapAt({320, 200});
        waitFor("Button_adventure");
    }
    bool isTold() { return find("Text_MASTER_VOZIR_1"); }
    int players = 0;

    /// Does what is asked for next: reads on, or taps what the finger points at, though not in its very middle.
    void goOn() { tapAt(find("FINGER") && !isTold() ? find("FINGER")->toWorld({20, 20}) : Vec2{320, 300}); }
    void finish() {
        // The limit of 30 taps makes a guide that is stuck fail the test instead of running
        // forever.
        for (int taps = 0; taps < 30 && stage().tutorial; ++taps) goOn();
        EXPECT_FALSE(stage().tutorial);
        EXPECT_FALSE(Settings::main().getBool("FIRST_TRAINING"));
    }
};

TEST_F(GuideTest, ANewPlayerIsLedToTheFirstLevelAndTheFirstRune) {
    for (const std::string& language : languages()) {
        begin();
        RV::speak(language);
        open(createTesselLeagueMain());
        // Counting from 10 gives the pictures two digits throughout, so they sort in the order of
        // the steps.
        for (int step = 10; step < 40 && stage().tutorial; ++step) {
            if (find("FINGER")) {
                look("guide_" + std::to_string(step) + '_' + language);
                // While the finger points somewhere, neither a tap elsewhere nor the back key may
                // leave the scene or end the guide.
                const Scene* before = director.runningScene();
                tapAt({600, 1110});  // leads to the shop else
                pressBack();
                EXPECT_EQ(director.runningScene(), before);
                EXPECT_TRUE(find("FINGER"));
            }
            goOn();
        }
        EXPECT_FALSE(stage().tutorial);
        EXPECT_EQ(hero(1).level, 2);
        EXPECT_TRUE(hero(1).atkRunes[0].isSet());
        expectInStep();
        pressBack();
        tap("Button_hero");
        EXPECT_FALSE(find("FINGER"));
    }
}

TEST_F(GuideTest, WhoClosesTheGameInTheMiddleIsLedOn) {
    // Each count breaks off at another point of the guide, with a new player, and the restart must
    // still lead to the same end.
    for (const int taps : {2, 5, 7, 11, 14}) {
        SCOPED_TRACE(taps);
        begin();
        open(createTesselLeagueMain());
        for (int i = 0; i < taps; ++i) goOn();
        startProgram();
        finish();
        EXPECT_EQ(hero(1).level, 2);
        EXPECT_TRUE(hero(1).atkRunes[0].isSet());
    }
}

TEST_F(GuideTest, TheFirstDaysRewardWaitsForItsEnd) {
    ask(Req::TesselLeague::info);
    open(createTesselLeagueMain());
    // The guide holds the reward back, and it appears once `finish` has brought the guide to its
    // end.
    EXPECT_FALSE(find("Text_DAILY_REWARD"));
    finish();
    EXPECT_TRUE(find("Text_DAILY_REWARD"));
}

TEST_F(GuideTest, WhatAPlayerCannotDoIsLeftOut) {
    // Each entry takes away one thing that a step of the guide needs. `finish` then checks that
    // the guide still ends instead of waiting for a step that cannot be done.
    for (const Json& lack : {Json{{"gold", 0}}, Json{{"heroes", {{"1", {{"cur_piece", 0}}}}}},
                             Json{{"heroes", {{"1", {{"level", 30}}}}}}, Json{{"runes", Json::array()}}}) {
        SCOPED_TRACE(lack.dump());
        begin();
        arrange(lack);
        open(createTesselLeagueMain());
        finish();
    }
}

TEST_F(GuideTest, AServerThatDoesNotAnswerHoldsNobodyUp) {
    open(createMyHeroes());
    goOn();
    goOn();
    // The third step falls into the outage. Button_ok then closes the error, and the guide goes on
    // with the new server.
    server.reset();
    goOn();
    startServer();
    tap("Button_ok");
    finish();
    // The rise that was lost is not made up for, so the level stays 1, while the rune comes later
    // and is put on.
    EXPECT_EQ(hero(1).level, 1);
    EXPECT_TRUE(hero(1).atkRunes[0].isSet());
}

TEST_F(GuideTest, TheMapIsExplainedOnce) {
    lookAt("guide_map", [&] {
        open(createAdventure());
        pass(1);
    });
    tapAt({320, 300});
    pass(1);
    EXPECT_EQ(Settings::main().getInt("TUTORIAL_MAIN_PAGE"), 3);
    settle();
    EXPECT_TRUE(find("Button_start"));
    EXPECT_FALSE(isTold());
    EXPECT_FALSE(stage().tutorial);  // the back key works only then
}

TEST_F(GuideTest, HastyTapsReachNothingBelowTheInstructor) {
    open(createTesselLeagueMain());
    const Scene* home = director.runningScene();
    const Node* map = find("Button_adventure");
    ASSERT_TRUE(map);
    // Noted before the loop, so that the taps hit this very place whatever comes to lie over the
    // button.
    const Vec2 place = map->toWorld(Vec2(map->size) * 0.5f);
    // Presses and lifts with a single tick between, without waiting for the page to settle, so
    // that taps also arrive while the instructor is still appearing.
    for (int ticks = 0; ticks < 200 && director.runningScene() == home; ++ticks) {
        director.input.began(1, place);
        letTick();
        director.input.ended(1, place);
    }
    EXPECT_EQ(director.runningScene(), home);
    EXPECT_TRUE(find("FINGER"));
}

TEST_F(GuideTest, ARuneThatIsWornAlreadyIsKept) {
    const auto rune = [](int seq, int itemId) { return Json{{"seq", seq}, {"itemId", itemId}, {"runeType", 1}}; };
    // The first hero wears item 2 already, while items 1 and 6 lie unused. The guide must end
    // without putting one of them in its place.
    arrange({{"lastRune", 2}, {"runes", {rune(1, 1), rune(2, 6)}}, {"heroes", {{"1", {{"atk_rune_01", 2}}}}}});
    Settings::main().set("TUTORIAL_HERO", 2);
    open(createMyHeroes());
    finish();
    EXPECT_EQ(hero(1).atkRunes[0].itemId, 2);
}

}  // namespace
