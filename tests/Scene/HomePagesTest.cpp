/*
 * Opens the mailbox, the notices and the settings over the home screen, taps their buttons by name
 * and checks what the records, the stored settings and the words on the screen say afterwards. The
 * fixture's constructor has already opened home, so a test calls goMailbox, showMailbox2 or
 * goOption and settles before its first tap. Rounds of a loop share the records and
 * kx::openPopups(), which is why the loops press Back until no popup is left before they go on.
 */
#include "Classes/Data/GiftList.h"
#include "Classes/Data/NoticeList.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/Scene/Home/HomePages.h"
#include "engine/system/Host.h"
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
    // The taps depend on their order: "picture" needs the profile tab first, because
    // Button_change_profile is on it.
    for (const auto& c : cases) {
        lookAt(c.page, [&] {
            c.open(home());
            settle();
            tapAll(c.taps);
        });
        while (!kx::openPopups().empty()) pressBack();
    }
}

TEST_F(HomePagesTest, AllGiftsAreTakenButHeroesWaitInTheirRows) {
    const Json gold = {{"seq", 1}, {"title", ""}, {"type", 2}, {"num", 10}, {"time", "2099-01-01 00:00:00"}};
    Json hero = gold;
    hero.update({{"seq", 2}, {"type", 6}, {"num", 301}});
    // The gold gift brings 10 in both rounds. withHero also serves as a count: true compares as 1,
    // the hero left in the list, and false as 0.
    for (const bool withHero : {true, false}) {
        arrange({{"gifts", withHero ? Json::array({hero, gold}) : Json::array({gold})}});
        goMailbox(home());
        settle();
        const int before = user().gold;
        tap("Button_get_all");
        pass(1);
        settle();
        EXPECT_EQ(user().gold, before + 10);
        EXPECT_EQ(GiftList::getInstance()->gifts.size(), withHero);
        look(withHero ? "gifts_some" : "gifts_all");
        EXPECT_TRUE(says("Gold +10"));
        EXPECT_TRUE(says(kx::localText("Mail_box_Lang", withHero ? "TAKEN_ONE_BY_ONE" : "CONFIRM_GET_ALL_GIFT")));
        EXPECT_FALSE(RewardQueue::hasReward()) << "they would be shown again after the next stage";
        expectInStep();
        while (!kx::openPopups().empty()) pressBack();
    }
}

TEST_F(HomePagesTest, GiftsGoOnComingWhenTheMailboxCloses) {
    Json sent = Json::array();
    for (int seq = 1; seq <= 8; ++seq)
        sent.push_back({{"seq", seq}, {"title", ""}, {"type", 2}, {"num", 10}, {"time", "2099-01-01 00:00:00"}});
    arrange({{"gifts", sent}});
    goMailbox(home());
    settle();
    // A reference, so the sizes below follow the list while gifts are being taken.
    const auto& gifts = GiftList::getInstance()->gifts;
    const size_t before = gifts.size();
    touch("Button_get_all");
    // Adding on the left avoids subtracting from an unsigned size. With 8 gifts the wait ends at 6
    // or fewer, so Back comes in the middle of the work, and the rest must still be taken.
    letPassUntil([&] { return gifts.size() + 1 < before; });
    director.input.keyReleased(engine::Key::Back);
    settle();
    EXPECT_FALSE(isLoading());
    EXPECT_TRUE(gifts.empty());
    expectInStep();
}

TEST_F(HomePagesTest, APopupMayCloseBeforeTheAnswer) {
    goOption(home());
    settle();
    tapAll({"Button_tab_profile", "Button_change_profile"});
    server->change([&](Json&) {  // and answers nobody meanwhile
        touch("Button_OK");
        EXPECT_TRUE(isLoading());
        director.input.keyReleased(engine::Key::Back);
        pass(0.5f);
    });
    // The answer can arrive from here on, when Back has already reached the popup that asked. The
    // loading mark must go all the same, and the profile page must still be there.
    settle();
    EXPECT_FALSE(isLoading());
    EXPECT_TRUE(find("Button_change_profile"));
}

TEST_F(HomePagesTest, NewsAreFreshWheneverTheyAreOpened) {
    showMailbox2(home());
    settle();
    NoticeList::getInstance()->notices.front().msg = "long ago";
    tap("Button_close");
    showMailbox2(home());
    settle();
    // The subject proves that a notice is shown at all; an empty page would pass the next check
    // too.
    EXPECT_TRUE(find("Text_message_subject"));
    EXPECT_FALSE(says("long ago"));
}

TEST_F(HomePagesTest, TheGameSpeaksTheLanguageThatIsTapped) {
    goOption(home());
    settle();
    tap("Button_localization");
    const engine::Node* english = find("f_Text_list");
    ASSERT_TRUE(english);
    // Taps 70 units below the entry that was found, which is where the German one lies.
    tapAt(english->toWorld({0, 0}) - engine::Vec2{0, 70});
    EXPECT_EQ(engine::Settings::main().getText("LanguageCode"), "DE");
    EXPECT_EQ(kx::localText("Common_Lang", "CANCEL"), "Abbrechen");
}

TEST_F(HomePagesTest, OptionsAreKept) {
    MainMenuScene& screen = home();
    // Home may have opened popups of its own, so the end is compared with this count and not with
    // zero.
    const size_t before = kx::openPopups().size();
    goOption(screen);
    settle();
    tap("Button_sfx");
    EXPECT_TRUE(engine::Settings::main().getBool("FXPAUSE"));
    tap("Button_sfx");
    EXPECT_FALSE(engine::Settings::main().getBool("FXPAUSE"));
    std::string copied;
    engine::Host::main().copyText = [&](const std::string& text) { copied = text; };
    tap("Button_copy_cs_code");
    EXPECT_EQ(copied, user().csCode);
    tap("Button_ok");
    tapAll({"Button_tab_profile", "Button_change_profile", "thum_profile_3", "Button_close"});
    EXPECT_EQ(user().profileThum, 1) << "only looked at";
    // Picture 3 was left with the close button and changed nothing; picture 2 is confirmed with OK
    // and has to hold before and after expectInStep().
    tapAll({"Button_change_profile", "thum_profile_2", "Button_OK"});
    EXPECT_EQ(user().profileThum, 2);
    expectInStep();
    EXPECT_EQ(user().profileThum, 2);
    pressBack();
    EXPECT_EQ(kx::openPopups().size(), before) << "tabs take each other's place";
}

}  // namespace
