#include "Classes/Data/GiftList.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Home/SettingsPages.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

struct HomePagesTest : ScreenTest {
    HomePagesTest() { open(createTesselLeagueMain()); }
    MainMenuScene& home() { return *screen<MainMenuScene>(); }
    void tapAll(std::initializer_list<const char*> buttons) {
        for (const char* button : buttons) tap(button);
    }
};

TEST_F(HomePagesTest, MailAndSettingsCanBeRead) {
    const struct {
        const char* page;
        void (*open)(MainMenuScene&);
        std::initializer_list<const char*> taps;
    } cases[] = {{"mail", goMailbox, {}},
                 {"notices", showMailbox2, {}},
                 {"settings", goOption, {}},
                 {"profile", goOption, {"Button_tab_profile"}},
                 {"news", goOption, {"Button_tab_more"}},
                 {"nick", goOption, {"Button_change_nick"}},
                 {"language", goOption, {"Button_localization"}},
                 {"picture", goOption, {"Button_tab_profile", "Button_change_profile"}}};
    for (const auto& c : cases) {
        lookAt(c.page, [&] {
            c.open(home());
            settle();
            tapAll(c.taps);
        });
        while (!kx::openPopups().empty()) pressBack();
    }
}

TEST_F(HomePagesTest, AllGiftsAreTakenAndTheServerAgrees) {
    goMailbox(home());
    settle();
    ASSERT_GT(GiftList::getInstance()->gifts.size(), 0);
    const int gold = user().gold;
    tap("Button_get_all");
    pass(3);
    settle();
    EXPECT_TRUE(says(kx::localText("Mail_box_Lang", "CONFIRM_GET_ALL_GIFT")));
    EXPECT_TRUE(GiftList::getInstance()->gifts.empty());
    EXPECT_GT(user().gold, gold);
    expectInStep();
}

TEST_F(HomePagesTest, OptionsAreKept) {
    goOption(home());
    settle();
    tap("Button_sfx");
    EXPECT_TRUE(engine::Settings::main().getBool("FXPAUSE"));
    tap("Button_sfx");
    EXPECT_FALSE(engine::Settings::main().getBool("FXPAUSE"));
    tapAll({"Button_tab_profile", "Button_change_profile", "thum_profile_2", "Button_OK"});
    EXPECT_EQ(user().profileThum, 2);
    expectInStep();
    EXPECT_EQ(user().profileThum, 2);
    pressBack();
    EXPECT_TRUE(kx::openPopups().empty()) << "tabs take each other's place";
}

}  // namespace
