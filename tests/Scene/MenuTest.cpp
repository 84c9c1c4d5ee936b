#include "Classes/Data/UserInfo.h"
#include "Classes/Scene/Menu/BackStack.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

struct Bars : MainMenuScene {
    void init() override {
        initTopInfo();
        initMainMenu("Scene/main_menu_challenge.csb");
        updateBadge();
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
    tap("Button_cancel");
    EXPECT_EQ(calls, 0);
    screen<Bars>()->showConfirmPopup("Go on?", [&] { ++calls; });
    settle();
    tap("Button_ok");
    EXPECT_EQ(calls, 1);
    lookAt("error", [&] { screen<Bars>()->showErrorPopup("1234"); });
    screen<Bars>()->showErrorPopup("1234");
    EXPECT_EQ(text("Text_notice"), kx::localText("OS_error_Lang", "100"));
}

TEST_F(MenuTest, WhatPopsUpOnAScreenThatIsLeftKeepsNobodyThere) {
    screen<Bars>()->goTesselLeagueMain();
    while (!isLoading()) director.tick();
    screen<Bars>()->showConfirmPopup("Too late", {});
    settle();
    EXPECT_FALSE(screen<Bars>());
}

TEST(BackStack, LeadsBackThroughTheLastFiveScreens) {
    BackStack::clear();
    for (const char* name : {"A", "B", "ShopScene", "ShopScene", "C", "D", "E"}) BackStack::push(name);
    for (int i = 0; i < 5; ++i) {
        EXPECT_FALSE(BackStack::isEmpty());
        BackStack::discard();
    }
    EXPECT_TRUE(BackStack::isEmpty());
    BackStack::push("A");
    BackStack::discardIf("B");
    EXPECT_FALSE(BackStack::isEmpty());
    BackStack::discardIf("A");
    EXPECT_TRUE(BackStack::isEmpty());
}

}  // namespace
