/*
 * Sends the game to the background and back, and checks what the absence does to the battle clock,
 * the login restart, the music and an open friendly match. The fixture turns the recorded start of
 * the absence back, so half an hour away takes no real time. It also swaps the start of the server
 * screens for a counter, which shows whether a return led to a new login. The last test talks to a
 * local server and keeps the director running while the game is in the background.
 */
#include <gmock/gmock.h>

#include <chrono>
#include <thread>
#include <utility>

#include "Classes/App/App.h"
#include "Classes/Data/GuildList.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Director.h"
#include "engine/system/Settings.h"
#include "tests/InGame/BattleTest.h"
#include "tests/Net/FakeServer.h"
#include "tests/Util/OneAnswer.h"

using namespace RV;

namespace {

struct AwayTest : testing::Test {
    AwayTest() {
        // The restart after a long absence depends on this key; the end of
        // TheOtherPlayersTimeGoesOn removes it to show that.
        Settings::main().set("USERKEY", "somebody");
        ServerScreens::start = [] { ++restarts; };
        restarts = 0;
    }

    // A positive number moves the start of the absence into the past, a negative one into the
    // future. tm_sec may leave 0 to 59 here, so this relies on awaySince being normalised when it
    // is read.
    void goAway(int seconds) {
        enterBackground();
        if (awaySince) awaySince->tm_sec -= seconds;
        enterForeground();
    }

    BattleTest battle{"H E"};
    // Static because the lambda in the constructor captures nothing; the constructor therefore
    // sets it back for each test.
    static inline int restarts = 0;
};

TEST_F(AwayTest, TheOtherPlayersTimeGoesOn) {
    // The clock starts at 50: 20 seconds away leave 30, 60 leave -10 without a stop at zero, and a
    // start in the future takes nothing. 1800 seconds are still only subtracted, while 1810
    // restart and leave the 50 alone.
    const struct {
        StageMode mode;
        int away;
        float left;
        int restarts;
    } cases[] = {
        {StageMode::League, 20, 30, 0},    {StageMode::League, 60, -10, 0},     {StageMode::League, -60, 50, 0},
        {StageMode::Adventure, 20, 50, 0}, {StageMode::League, 1800, -1750, 0}, {StageMode::League, 1810, 50, 1},
        {StageMode::Friendly, 20, 30, 0},
    };
    for (const auto& [mode, away, left, expected] : cases) {
        stage().mode = mode;
        battle.board.timer.left = 50;
        restarts = 0;
        goAway(away);
        EXPECT_NEAR(battle.board.timer.left, left, 1) << away;
        EXPECT_EQ(restarts, expected) << away;
    }
    Settings::main().remove("USERKEY");
    goAway(3000);
    EXPECT_EQ(restarts, 0) << "without an account there is nothing to log in to";
}

TEST_F(AwayTest, MusicGoesOnWhereItPlayed) {
    for (const bool plays : {true, false}) {
        kx::playBgm("BGM/a.mp3");
        if (!plays) kx::pauseBgm();
        enterBackground();
        // The second call finds the music already paused, and must not replace what the first one
        // remembered.
        enterBackground();
        EXPECT_FALSE(kx::isBgmPlaying());
        enterForeground();
        EXPECT_EQ(kx::isBgmPlaying(), plays);
    }
}

TEST_F(AwayTest, AFriendlyMatchIsWithdrawnWhileTheGameStandsStill) {
    FakeServer link;
    NetworkManager::getInstance()->connectServer({});
    link.welcome();
    OneAnswer server("HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\n{\"seq\": 8}");
    ServerAddr::getInstance()->address = server.url;
    std::vector<GuildChat>& chats = GuildList::getInstance()->chats;
    chats.resize(2);
    chats[0].seq = 7;
    chats[1].seq = 8;  // goes with the answer

    enterBackground();
    EXPECT_TRUE(link.isUp) << "nobody has been invited yet";
    enterForeground();
    NetworkManager::getInstance()->setFriendlyMatchSeq(7);
    enterBackground();
    EXPECT_FALSE(link.isUp);
    const long tick = Clock::main().now();
    // The answer comes over a real connection, so this waits up to 5000 rounds of a millisecond
    // and lets the director handle it.
    for (int i = 0; i < 5000 && !chats.empty(); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Director::main().advance(1);
    }
    EXPECT_TRUE(chats.empty());
    // The director has advanced in the background, yet the game's clock must not have moved.
    EXPECT_EQ(Clock::main().now(), tick);
    EXPECT_THAT(server.request, testing::HasSubstr("seq=7"));
    enterForeground();
}

}  // namespace
