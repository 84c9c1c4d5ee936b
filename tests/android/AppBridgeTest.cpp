/*
 * Runs the bridge between the game and its Java side inside a real Java machine. Calls go out
 * through Native and the host, and answers that Java gives later reach their callbacks on the next
 * ticks of the director. The Java side keeps a journal of its calls, which getGooglePlayId
 * returns, and some achievement names make it open, hide or break the app. The tests share one
 * machine and its state, so their order matters.
 */
#include <gmock/gmock.h>
#include <jni.h>

#include <sstream>
#include <string>
#include <thread>
#include <vector>

#include "Classes/Net/Native.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/SocketIO.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Host.h"

namespace Native = RV::Native;
using engine::Director;
using testing::ElementsAre;

/// Java reads from bad addresses on purpose, and keeps what it has until the end.
extern "C" const char* __asan_default_options() {
    return "handle_segv=0:detect_leaks=0";
}

namespace {

/// There is one for each process.
void startJava(const std::string& classes) {
    // The option points into this string, so it has to live until the machine has been created.
    std::string path = "-Djava.class.path=" + classes;
    JavaVMOption option{path.data(), nullptr};
    JavaVMInitArgs arguments{JNI_VERSION_1_6, 1, &option, false};
    JavaVM* java = nullptr;
    void* env = nullptr;
    ASSERT_EQ(JNI_CreateJavaVM(&java, &env, &arguments), JNI_OK);
    // The bridge is linked into the test and not loaded by Java, so nobody else would call this.
    ASSERT_EQ(JNI_OnLoad(java, nullptr), JNI_VERSION_1_6);
}

struct AppBridge : testing::Test {
    static void SetUpTestSuite() { startJava(TESSEL_APP); }
};

/// Notes what was called, and fails when it was on another thread.
struct Notes {
    auto note(const std::string& what) {
        // Each value follows a space, so an empty text leaves a space at the end, as in "out 1 ".
        // The callback holds a pointer to these notes and must not be called after they are gone.
        return [this, what](const auto&... values) {
            EXPECT_EQ(std::this_thread::get_id(), main);
            std::ostringstream line;
            line << what;
            ((line << ' ' << values), ...);
            lines.push_back(line.str());
        };
    }
    std::vector<std::string> lines;
    const std::thread::id main = std::this_thread::get_id();
};

TEST_F(AppBridge, EveryServiceIsFound) {
    EXPECT_EQ(Native::getAvailableMemorySize(), 120);
    EXPECT_TRUE(Native::isConnectedGooglePlay());
    EXPECT_TRUE(Native::Heyzap::isAvailable());
    Native::fbLogEvent("card");
    // The second character takes four bytes in UTF-8, but JNI's own string functions expect it as
    // a surrogate pair, so it has to be converted on the way.
    kx::FireBase::sendEvent("용 \xF0\x9F\x98\x80");
    Native::Heyzap::fetch();
    Native::setAchievement("gold");
    // The journal is compared as a whole, so no earlier test may have added to it. Later tests
    // look only at its end.
    EXPECT_EQ(Native::getGooglePlayId(), " log card send 용 \xF0\x9F\x98\x80 fetch unlock gold");
    EXPECT_EQ(Native::getAvailableMemorySize(), 4000);
}

TEST_F(AppBridge, TheAppCountsWhatPlayersType) {
    const engine::Host& host = engine::Host::main();
    // Counted as players see them: the last but one is a single character, though Java stores it
    // in two units.
    EXPECT_EQ(host.textLength("용 \xF0\x9F\x98\x80!"), 4);
    EXPECT_EQ(host.firstCharacters("용 \xF0\x9F\x98\x80!", 3), "용 \xF0\x9F\x98\x80");
    // Asking for more than there is makes Java throw, and the text comes back whole.
    EXPECT_EQ(host.firstCharacters("short", 9), "short") << "it throws";
    host.openUrl("https://page");
    host.copyText("T7");
    EXPECT_THAT(Native::getGooglePlayId(), testing::EndsWith(" open https://page copy T7"));
}

TEST_F(AppBridge, TheAppStartsAndPausesTheGame) {
    Director& director = Director::main();
    Native::setAchievement("open");
    EXPECT_FALSE(director.runningScene()) << "it may be another thread";
    // The request waits in the director until a tick runs it on the main thread.
    director.tick();
    ASSERT_TRUE(director.runningScene());
    EXPECT_EQ(engine::Host::main().language, "ko");
    EXPECT_THAT(engine::Files::main().writablePath(), testing::EndsWith("/game/"));
    Native::setAchievement("hidden");
    director.tick();
    EXPECT_TRUE(director.isStopped());
    Native::setAchievement("shown");
    // A stopped director must still run what was handed to it, or the game could never go on
    // again.
    director.tick();
    EXPECT_FALSE(director.isStopped());
}

TEST_F(AppBridge, AnswersComeOnTheMainThread) {
    Notes notes;
    Native::connectGooglePlay(notes.note("in"));
    Director::main().tick();
    Native::disconnectGooglePlay(notes.note("out"));
    Director::main().tick();
    Native::Heyzap::playAds(notes.note("seen"), notes.note("skipped"));
    Director::main().tick();
    EXPECT_THAT(notes.lines, ElementsAre("in 0 민아 \xF0\x9F\x98\x80", "out 1 ", "skipped"));

    notes.lines.clear();
    EXPECT_FALSE(kx::SocketIO::connect("nowhere"));
    EXPECT_TRUE(kx::SocketIO::connect("http://arena"));
    // Set after connecting and still in time, because events are handed over by the ticks below.
    kx::SocketIO::on("connect", notes.note("connect"));
    kx::SocketIO::on("step", notes.note("step"));
    kx::SocketIO::emit("step", R"({"seq":1})");
    for (int i = 0; i < 3; ++i) Director::main().tick();
    EXPECT_THAT(notes.lines, ElementsAre("connect ", R"(step {"seq":1})"));
    EXPECT_TRUE(kx::SocketIO::isConnected());
    kx::SocketIO::disconnect();
    EXPECT_FALSE(kx::SocketIO::isConnected());
    kx::SocketIO::release();
}

/// Whatever fails, the game goes on without it.
void expectNothing() {
    EXPECT_EQ(Native::getAvailableMemorySize(), 10000);
    EXPECT_FALSE(Native::isConnectedGooglePlay());
    EXPECT_FALSE(Native::Heyzap::isAvailable());
    EXPECT_EQ(Native::getGooglePlayId(), "");
    Notes notes;
    // Even a failed connection has to answer, here with 1 and an empty name, so that nobody waits
    // for ever.
    Native::connectGooglePlay(notes.note("in"));
    Director::main().tick();
    EXPECT_THAT(notes.lines, ElementsAre("in 1 "));
}

TEST_F(AppBridge, WhatFailsInTheAppIsNotThere) {
    Native::fbLogEvent("broken");
    EXPECT_FALSE(Native::Heyzap::isAvailable()) << "it throws";
    // The exception must be cleared after the failed call, so that the next service still answers.
    EXPECT_TRUE(Native::isConnectedGooglePlay());
    // From here on the Java side offers nothing, so tests that need it have to run earlier.
    Native::setAchievement("stranger");
    expectNothing();
}

TEST(AppBridgeDeathTest, AnAppWithoutTheseClassesOffersNothing) {
    // In this style the child process starts the test program anew, so it can create a Java
    // machine of its own.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto play = [] {
        startJava("");
        expectNothing();
        EXPECT_FALSE(kx::SocketIO::connect("http://arena"));
        // Failed expectations in the child are not seen by the parent, so they become the exit
        // code. Leaving this way also skips the clean-up of the running Java machine.
        std::_Exit(testing::Test::HasFailure());
    };
    EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
}

}  // namespace
