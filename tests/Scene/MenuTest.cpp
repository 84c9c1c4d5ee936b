/*
 * Checks the bars that the menu screens share, their popups and the way back between screens. Most
 * tests work on Bars, a scene with nothing but the two bars, which the fixture opens before each
 * test. Popups are opened by button or by direct call, then closed, and the tests count what is
 * still open or how often a callback ran.
 */
#include "Classes/Data/UserInfo.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

struct Bars : MainMenuScene {
    void init() override {
        initTopInfo();
        initMainMenu("Scene/main_menu_challenge.csb");
    }
};

struct MenuTest : ScreenTest {
    MenuTest() { open(sceneOf<Bars>()); }
};

TEST_F(MenuTest, ThePopupsOfTheBarsCanBeReadAndClosed) {
    const struct {
        const char *page, *button;
    } cases[] = {{"top_gold", "Button_topmenu_1"}, {"top_gem", "Button_topmenu_2"}, {"top_level", "Button_menu_guage"}};
    for (const auto& c : cases) {
        lookAt(c.page, [&] {
            open(sceneOf<Bars>());
            tap(c.button);
        });
        EXPECT_EQ(kx::openPopups().size(), 1);
        pressBack();
        EXPECT_EQ(kx::openPopups().size(), 0);
    }
}

TEST_F(MenuTest, AMessageGoesOnOnlyAfterItsOkAndOnce) {
    int calls = 0;
    lookAt("not_enough", [&] {
        open(sceneOf<Bars>());
        screen<Bars>()->showConfirmPopup(kx::localText("Popup_Lang", "DSC_NOT_ENOUGH_GOLD_1"), [&] { ++calls; });
    });
    // Cancelling must drop the callback, which the count of 0 shows. The next popup brings it to
    // exactly 1.
    tap("Button_cancel");
    EXPECT_EQ(calls, 0);
    screen<Bars>()->showConfirmPopup("Go on?", [&] { ++calls; });
    settle();
    tap("Button_ok");
    EXPECT_EQ(calls, 1);
    lookAt("error", [&] { screen<Bars>()->showErrorPopup(1234); });
    screen<Bars>()->showErrorPopup(1234);
    // Error 1234 is told in the words that belong to number 100.
    EXPECT_EQ(text("Text_notice"), kx::localText("OS_error_Lang", "100"));
}

TEST_F(MenuTest, WhatPopsUpOnAScreenThatIsLeftKeepsNobodyThere) {
    screen<Bars>()->goTesselLeagueMain();
    letPassUntil(isLoading);
    // The popup comes while the next screen is loading already. It must not keep the old one in
    // place.
    screen<Bars>()->showConfirmPopup("Too late", {});
    settle();
    EXPECT_FALSE(screen<Bars>());
}

TEST_F(MenuTest, EachScreenLeadsBackToTheOneBefore) {
    open(createChallenge());
    for (const char* button : {"Button_hero", "Button_spell", "Button_topmenu_1", "btn_SHOP_ENTER", "Button_runebox"})
        tap(button);
    EXPECT_TRUE(find("Button_runebox"));
    tap("Button_close");
    EXPECT_TRUE(find("spell_1"));
    tap("Button_close");
    EXPECT_TRUE(find("btn_tessel_league"));
}

TEST_F(MenuTest, NothingBelowTheLoadingIndicatorIsTapped) {
    bool isTapped = false;
    auto* button = screen<Bars>()->add(make<Widget>());
    // Covers the whole visible area, so the touch is sure to hit it. The press comes before the
    // loading indicator and the release while it is shown, and that must not count as a tap.
    button->size = director.visibleArea().size;
    button->position = Vec2(button->size) * 0.5f;
    kx::setCallback(button, [&] { isTapped = true; });
    director.input.began(2, {320, 300});
    kx::showLoadingBar(0);
    director.input.ended(2, {320, 300});
    kx::hideLoadingBar();
    EXPECT_FALSE(isTapped);
}

}  // namespace
