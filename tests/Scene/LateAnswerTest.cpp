/*
 * Presses buttons that send a request and looks at what happens when the answer comes after the
 * player has left, or does not come. The table kCases says which screen to open, which page to
 * show on it, what to tap on the way and which button asks; both tests run for each case. goThere
 * stocks the account with what those buttons need and walks the way.
 */
#include "Classes/Scene/Home/HomePages.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

/// A button that asks the server, and the way to it.
struct Case {
    const char* name;
    engine::Scene* (*screen)();
    // Shown on the main menu once that is open. It is null where the taps alone lead to the
    // button, and then the screen need not be a MainMenuScene.
    void (*page)(MainMenuScene&);
    std::vector<const char*> taps;
    const char* asks;
};

// GoogleTest finds this by the argument's namespace; without it a failing case would be printed as
// raw bytes.
void PrintTo(const Case& c, std::ostream* out) {
    *out << c.name;
}

struct LateAnswer : ScreenTest, testing::WithParamInterface<Case> {
    void goThere(const Case& c) {
        const Json runes = {{{"seq", 1001}, {"itemId", 1}, {"runeType", 1}},
                            {{"seq", 1002}, {"itemId", 2}, {"runeType", 1}}};
        const Json gift = {{"seq", 1}, {"title", ""}, {"type", 2}, {"num", 10}, {"time", "2099-01-01 00:00:00"}};
        arrange({{"gold", 50000},
                 {"cash", 5000},
                 {"heroes", everyHero()},
                 {"runes", runes},
                 {"gifts", {gift}},
                 {"attendance", {{"until", "2099-01-01 00:00:00"}, {"days", 1}}}});
        // A failed ASSERT leaves goThere but not the test that called it, which would go on from a
        // half-prepared screen.
        ASSERT_EQ(ask(Req::Shop::list), 0);
        open(c.screen());
        if (c.page) c.page(*screen<MainMenuScene>());
        settle();
        for (const char* button : c.taps) tap(button);
    }
};

/// One press closes the popup that asked, three lead home.
TEST_P(LateAnswer, FindsThePlayerElsewhere) {
    for (const int presses : {1, 3}) {
        // A name of its own for each round, so that the second does not begin with an account the
        // first has already used.
        signUp("Player " + std::to_string(presses));
        goThere(GetParam());
        // The button is pressed and the player leaves inside this callback, so the answer can
        // arrive only after the popups have been closed.
        server->change([&](Json&) {  // and answers nobody meanwhile
            touch(GetParam().asks);
            for (int i = 0; i < presses; ++i) {
                director.input.keyReleased(engine::Key::Back);
                pass(0.3f);
            }
        });
        settle();
        pass(1);
        settle();
        // The late answer must neither leave the loading sign up nor take the player away from the
        // main menu.
        EXPECT_FALSE(isLoading());
        EXPECT_TRUE(screen<MainMenuScene>());
        expectInStep();
    }
}

TEST_P(LateAnswer, NeverComes) {
    goThere(GetParam());
    // The server goes only now, because goThere needs its answers.
    server.reset();
    tap(GetParam().asks);
    EXPECT_FALSE(isLoading());
    EXPECT_TRUE(find("Text_notice")) << "what is wrong";
}

// The names become part of the test names, so they must be unique and free of spaces. In Runes,
// rune_1002 is the second rune from goThere; Button_SELL leads to the popup and Button_sell,
// spelled differently, is the one that asks.
const Case kCases[] = {
    {"Gifts", createTesselLeagueMain, goMailbox, {}, "Button_get_all"},
    {"Heroes", createTesselLeagueMain, showRecord1, {}, "Button_tab_hero"},
    {"Champions", createTesselLeagueMain, showRankAllPlayer, {}, "Button_champions"},
    {"Runes", createInventory, nullptr, {"Button_select", "rune_1002", "Button_SELL"}, "Button_sell"},
    {"Spell", createMySpell, nullptr, {"spell_2", "Button_buy"}, "Button_buy"},
    {"Level", createMyHeroes, nullptr, {"thum_hero_owned_0", "Button_upgrade"}, "Button_upgrade"},
    {"Piece", createShop, nullptr, {"Button_shop", "btnDirectBox0"}, "Button_OK_0"},
    {"RuneBox", createShop, nullptr, {"Button_runebox", "thum_shop_runebox_silver"}, "Button_buy"},
};
INSTANTIATE_TEST_SUITE_P(Menus, LateAnswer, testing::ValuesIn(kCases),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace
