/*
 * Plays the way from switching on to the home screen, on a device whose settings and downloads lie
 * in a temporary folder. All requests first go to a door, which notes their paths and either gives
 * an answer set by the test or passes them on to the server. `turnOn()` plays a restart: it keeps
 * what was saved and drops records and popups. An answer that is set stays until
 * `answerAsUsual()`, which also sets the counts back.
 */
#include "Classes/Data/StageProgress.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Native.h"
#include "Classes/Net/ResourceDocu.h"
#include "Classes/Scene/Start/TitleScene.h"
#include "engine/system/Host.h"
#include "engine/system/Utf8.h"
#include "tests/Scene/ScreenTest.h"
#include "tests/server/Door.h"

using namespace RV;

namespace {

/// A device without an account, whose player has had the first lessons.
struct StartTest : ScreenTest {
    struct Answer {
        int status;
        std::string body;
    };

    StartTest() {
        Files::main().setWritablePath(folder + "downloads");
        Host::main().textLength = countCharacters;
        Host::main().firstCharacters = firstCharacters;
        Settings::main().open(folder + "settings.json");
        Settings::main().set("TUTORIALSTEP", 5);
        turnOn();
    }

    /// The program starts, and knows what it has kept.
    void turnOn() {
        // Written out first, or changes not yet saved would be lost when the file is read again.
        Settings::main().flush();
        Settings::main().open(folder + "settings.json");
        forgetRecords();
        // A test may have replaced the server, so its address is taken anew at each start.
        behind = server->url();
        ServerAddr::getInstance()->address = door.url;
        // Popups of the run before would otherwise still be in front and get the taps.
        openPopups().clear();
        open(createLogo());
        until([this] { return isAtTitle(); });
    }
    // Measures real time, up to 20 seconds, because servers and downloads don't follow the
    // simulated clock. A failure ends this method only, not the test that called it.
    void until(const std::function<bool()>& holds) {
        const auto latest = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!holds() && std::chrono::steady_clock::now() < latest) settle();
        ASSERT_TRUE(holds());
    }
    // The title also has to have finished appearing, since a touch during the change would come
    // too early.
    bool isAtTitle() const { return screen<TitleScene>() && !director.isChangingScene(); }
    bool isAtNickname() const { return says(localText("Login_Lang", "NICK_NAME")); }
    void touchTitle() {
        ASSERT_TRUE(isAtTitle());
        tapAt({320, 200});
    }
    void comeHome() {
        touchTitle();
        until([this] { return !screen<TitleScene>() && !director.isChangingScene(); });
    }
    // Opens the input, types, closes it and confirms the name. What comes next is left to the
    // caller: an error, the terms or the title.
    void enterName(const std::string& name) {
        tap("Button_2");
        director.input.textTyped(name);
        tap("Button_ok");
        tap("Button_1");
    }
    // Ends at the title and not at home, so a test can still change the server before the login.
    void signUpHere(const std::string& name) {
        touchTitle();
        ASSERT_TRUE(isAtNickname());
        enterName(name);
        until([this] { return isAtTitle(); });
    }
    void answer(const std::string& path, int status, const std::string& body) {
        // The door's handler reads the answers on another thread.
        const std::lock_guard guard(lock);
        answers[path] = {status, body};
    }
    void answerAsUsual() {
        const std::lock_guard guard(lock);
        answers.clear();
        // From here `timesAsked()` counts from 0 again.
        asked.clear();
    }
    long timesAsked(const std::string& path) {
        const std::lock_guard guard(lock);
        return std::count(asked.begin(), asked.end(), path);
    }

    std::mutex lock;
    std::string behind;
    std::map<std::string, Answer> answers;
    std::vector<std::string> asked;
    // Declared last, so it is destroyed first, while the lock and the lists that its handler uses
    // still exist.
    Door door{[this](const httplib::Request& request, httplib::Response& response) {
        const std::lock_guard guard(lock);
        asked.push_back(request.path);
        const auto own = answers.find(request.path);
        // The lock is held while the server answers, so requests pass the door one by one.
        if (own == answers.end()) return Door::letThrough(behind, request, response);
        response.status = own->second.status;
        response.set_content(own->second.body, "application/json");
    }};
};

TEST_F(StartTest, ANewPlayerChoosesANameAndIsKnownFromThenOn) {
    pressBack();
    touchTitle();
    ASSERT_TRUE(isAtNickname());
    pressBack();
    tap("Button_1");  // without a name
    EXPECT_EQ(timesAsked("/tolvanegate/account/create"), 0);

    enterName("Mina");
    EXPECT_TRUE(says(localText("OS_error_Lang", "106")));  // somebody else has it
    tap("Button_ok");
    enterName("Rowan of the hills");
    until([this] { return isAtTitle(); });
    comeHome();
    // Ten characters are kept: "Rowan", a space, "of", a space and "t".
    EXPECT_EQ(user().nick, "Rowan of t");

    turnOn();
    EXPECT_TRUE(Settings::main().getBool("FIRSTMATCH"));  // it waits until it has been played
    comeHome();
    EXPECT_EQ(user().nick, "Rowan of t");
    // One request for the name that was taken and one that succeeded; the empty name and the
    // restart sent none.
    EXPECT_EQ(timesAsked("/tolvanegate/account/create"), 2);
}

TEST_F(StartTest, TheFirstTouchBringsAPresentAndTheFirstLesson) {
    // Takes back what the fixture has set, so that this player is a real beginner.
    Settings::main().remove("TUTORIALSTEP");
    touchTitle();
    const auto tapUntil = [this](const char* table, const char* key) {
        until([&] {
            const bool isThere = says(localText(table, key));
            // Looks before it taps, so the text that is waited for isn't tapped away.
            if (!isThere) tapAt({320, 200});
            return isThere;
        });
    };
    tapUntil("Tutorial_Lang", "START_REWORD_1");
    tapUntil("Tutorial_Lang", "TUTO_VOZIR_DSC_1_1");

    turnOn();  // once is enough
    touchTitle();
    // Waits without tapping: the lesson must come by itself, with no present before it.
    until([this] { return says(localText("Tutorial_Lang", "TUTO_VOZIR_DSC_1_1")); });
}

TEST_F(StartTest, ItsPagesCanBeRead) {
    lookAt("title", [&] { open(createTitle()); });
    lookAt("waiting", [&] {
        open(createTitle());
        UISupport::showBadWifi();
    });
    lookAt("nickname", [&] { open(createNickname()); });
    lookAt("nickname_input", [&] {
        open(createNickname());
        tap("Button_2");
    });
}

TEST_F(StartTest, KoreanPlayersAgreeToTheTermsBeforeTheyPlay) {
    Host::main().language = "ko";
    turnOn();
    touchTitle();
    // Only the agreement fails; the account is still created on the way there.
    answer("/tolvanegate/account/termsagree", 500, "109");
    enterName("Rowan");
    look("terms_KR");
    tap("CheckBox_1");
    tap("CheckBox_2");
    tap("Button_ok");  // the error
    answerAsUsual();
    tap("Button_1");
    tap("CheckBox_1");
    tap("CheckBox_2");
    until([this] { return isAtTitle(); });
    // The count began anew after the error, so a second account would show here.
    EXPECT_EQ(timesAsked("/tolvanegate/account/create"), 0) << "there is an account";
    comeHome();

    // On another device the title asks.
    Settings::main().set("TERMS_AGREE", false);
    turnOn();
    touchTitle();
    // This closes the popup without an answer, and the next touch has to bring it back.
    tapAt({320, 200});  // beside the popup
    touchTitle();
    tap("CheckBox_1");
    tap("CheckBox_2");
    until([this] { return !screen<TitleScene>(); });
}

TEST_F(StartTest, AnAccountOfThePlatformIsFoundOrLeftAlone) {
    server->change([](Json& world) {
        for (Json& player : world["players"]) {
            if (player["nick"] == "Mina") player["googlePlayId"] = "mina@home";
        }
    });
    // Answers within the call itself, as if the player were already signed in.
    Host::main().signIn = [] { Native::onConnectGooglePlayCallback("mina@home"); };
    lookAt("recovery", [&] {
        // Removed for each language, because the popup is for a device that knows no account.
        Settings::main().remove("USERKEY");
        open(createTitle());
        touchTitle();
    });
    EXPECT_EQ(text("Text_nick_name"), "Mina");
    pressBack();
    tap("Button_new_gc");
    EXPECT_TRUE(isAtNickname());
    // Going on to the nickname must not take over the account that was found.
    EXPECT_EQ(Settings::main().getText("USERKEY"), "");

    turnOn();
    // A failed question isn't a "no": an error has to come, and not the choice of a new name.
    answer("/tolvanegate/account/getByGooglePlayId", 500, "");  // nobody knows whether there is one
    touchTitle();
    EXPECT_TRUE(says(localText("OS_error_Lang", "100")));
    tap("Button_ok");
    answerAsUsual();
    touchTitle();
    tap("Button_load_gc");
    EXPECT_TRUE(says(localText("Login_Lang", "POP_LOGIN_GOOGLE_1")));  // signed out meanwhile
    look("platform_EN");
    tap("Button_ok");
    until([this] { return !screen<TitleScene>(); });
    EXPECT_EQ(user().nick, "Mina");
    EXPECT_FALSE(stage().tutorial) << "the training that began here was another player's";

    turnOn();
    comeHome();  // warned once
}

TEST_F(StartTest, AnAccountThatTheServerHasLostCanBeReplaced) {
    signUpHere("Rowan");
    // Progress kept on the device, which must not pass to the account that replaces the lost one.
    Settings::main().set("CLEARSTAGE", 12);
    Settings::main().set("STAR3", 2);
    server->change([](Json& world) { world["players"].clear(); });
    lookAt("lost_account", [&] {
        open(createTitle());
        touchTitle();
    });
    tap("Button_cancel");
    touchTitle();
    tap("Button_ok");
    ASSERT_TRUE(isAtNickname());
    // The name is free again, as the server has just lost all its players.
    enterName("Mina");
    until([this] { return isAtTitle(); });
    comeHome();
    EXPECT_EQ(StageProgress::clearedStage(), 0);
    EXPECT_EQ(StageProgress::stars(3), 0);

    // On another device the player goes on.
    arrange({{"stars", {3, 3}}});
    turnOn();
    comeHome();
    EXPECT_EQ(StageProgress::clearedStage(), 2);
}

TEST_F(StartTest, LargeDownloadsAreAskedForAndShowAtOnce) {
    signUpHere("Rowan");
    ASSERT_TRUE(Files::write(folder + "res/sounds.pack", std::string(1200000, '.')));
    ASSERT_TRUE(Files::write(folder + "res/Resources/table/Setting_Lang.json",
                             R"({"data": [{"NAME": "COPY_RIGHT", "EN": "New!", "KR": "New!"}]})"));
    // The old server has to end before the new one opens the same accounts file. Assigning alone
    // would build the new one first.
    server.reset();
    server = std::make_unique<server::Server>(
        server::Setup{.accounts = folder + "accounts.json", .resources = folder + "res"});
    turnOn();
    lookAt("download", [&] {
        open(createTitle());
        touchTitle();
    });
    // 1200000 bytes and the small table divided by 1048576 are about 1.14, shown as 1.1.
    EXPECT_EQ(text("nl_Text_user_level"), "1.1 MB");
    tapAt({320, 200});  // beside the popup
    touchTitle();
    tap("Button_ok");
    until([this] { return !screen<TitleScene>(); });
    // The new text counts without another start.
    EXPECT_EQ(localText("Setting_Lang", "COPY_RIGHT"), "New!");
}

/// So it is after a long absence.
TEST_F(StartTest, ADownloadEndsWithTheTitleThatAskedForIt) {
    signUpHere("Rowan");
    // Large enough to be still under way when the title is replaced.
    ASSERT_TRUE(Files::write(folder + "res/sounds.pack", std::string(30000000, '.')));
    server.reset();
    server = std::make_unique<server::Server>(
        server::Setup{.accounts = folder + "accounts.json", .resources = folder + "res"});
    turnOn();
    touchTitle();
    // Agrees without the button, since `tap()` would settle and so wait for the download to
    // finish.
    kx::ResourceDocu::getInstance()->isAgreed = true;
    kx::ResourceDocu::getInstance()->checkRemainSpace();
    director.replaceScene(createTitle());
    pass(10);
    // The loading bar must have gone with the old title. The new one then asks again and can
    // finish.
    EXPECT_FALSE(isLoading());
    touchTitle();
    tap("Button_ok");
    until([this] { return !screen<TitleScene>(); });
}

TEST_F(StartTest, WhereverTheWayHomeEndsItCanBeTriedAgain) {
    signUpHere("Rowan");
    // Each round breaks one request on the way, while those before it reach the server.
    for (const char* step :
         {"/checkVersion", "/tolvanegate/account/login", "/tolvanegate/account/info", "/tolvanegate/heroes/list",
          "/tolvanegate/rune/list", "/tolvanegate/item/get", "/tolvanegate/spell/list",
          "/tolvanegate/tesselleague/getCurrentSeasonRewardInfo", "/tolvanegate/mission/getList",
          "/tolvanegate/mission/getDailyQuest", "/tolvanegate/shop/list", "/tolvanegate/adventure/list"}) {
        SCOPED_TRACE(step);
        answerAsUsual();
        answer(step, 500, "109");
        touchTitle();
        // Once means that the error was shown at once, without a silent second try.
        EXPECT_EQ(timesAsked(step), 1);
        EXPECT_TRUE(says(localText("OS_error_Lang", "109")));
        tapAt({320, 200});  // beside the popup
        EXPECT_TRUE(isAtTitle());
        EXPECT_TRUE(says(localText("Common_Lang", "TOUCH_SCREEN")));
    }
    answerAsUsual();
    comeHome();
}

TEST_F(StartTest, TheServerMovesRestsAndIsWaitedFor) {
    signUpHere("Rowan");
    answer("/checkVersion", 200, R"({"maintenance": {"state": 0, "timeTo": "2000-01-01 00:00:00", "tmOffset": 0}})");
    lookAt("maintenance", [&] {
        open(createTitle());
        touchTitle();
    });
    EXPECT_TRUE(find("Text_notice_timer"));
    tap("Button_cancel");

    // Two doors further on. Then it names no addresses, which are asked for on their own.
    answerAsUsual();
    // Sends the client from the door to the server itself.
    answer("/checkVersion", 200, R"({"address": ")" + behind + R"("})");
    comeHome();
    // The question is repeated at the new address, which the door no longer sees, so it counts
    // only one.
    EXPECT_EQ(timesAsked("/checkVersion"), 1);
    EXPECT_EQ(ServerAddr::getInstance()->address, behind);

    turnOn();
    answerAsUsual();
    answer("/checkVersion", 500, "");
    const auto latest = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    // Touched directly, because the client keeps asking and `tapAt()` would wait for it to become
    // quiet.
    director.input.began(1, {320, 200});
    director.input.ended(1, {320, 200});
    while (timesAsked("/checkVersion") < 3 && std::chrono::steady_clock::now() < latest) pass(0.1f);
    answerAsUsual();
    // An answer without an address: the addresses are then asked for once, on a path of their own.
    answer("/checkVersion", 200, "{}");
    until([this] { return !screen<TitleScene>(); });
    EXPECT_EQ(timesAsked("/getServerAddress"), 1);
}

}  // namespace
