#include <gtest/gtest.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/system/Settings.h"
#include "tests/Util/TempFolder.h"

namespace {

namespace fs = std::filesystem;

/// The program itself, with a home of its own, and a screen and a loudspeaker that nobody sees or hears.
struct GameTest : testing::Test {
    const TempFolder home;

    /// Starts it and closes its window as soon as that can be done.
    void play(std::vector<std::string> options) const {
        std::string game = fs::read_symlink("/proc/self/exe").replace_filename("tessel");
        std::string settings = "XDG_CONFIG_HOME=" + (home + ""), data = "XDG_DATA_HOME=" + (home + "");
        std::string screen = "SDL_VIDEODRIVER=dummy", loudspeaker = "SDL_AUDIODRIVER=dummy";
        std::vector<char*> arguments{game.data()};
        for (std::string& option : options) arguments.push_back(option.data());
        arguments.push_back(nullptr);
        char* const environment[] = {settings.data(), data.data(), screen.data(), loudspeaker.data(), nullptr};
        pid_t process = 0;
        ASSERT_EQ(posix_spawn(&process, game.c_str(), nullptr, nullptr, arguments.data(), environment), 0);
        for (int tries = 0; tries < 6000 && !listens(process); ++tries) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        // Becomes the same event as the close button of a window.
        kill(process, SIGTERM);
        int status = 0;
        waitpid(process, &status, 0);
        EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 0) << status;
    }

    /// Whether the program has come so far that it hears of being closed.
    static bool listens(pid_t process) {
        std::ifstream status("/proc/" + std::to_string(process) + "/status");
        for (std::string word; status >> word;) {
            uint64_t caught = 0;
            if (word == "SigCgt:" && status >> std::hex >> caught) return (caught >> (SIGTERM - 1) & 1) != 0;
        }
        return false;
    }
};

TEST_F(GameTest, ClosesWithSoundAndKeepsItsSettings) {
    play({"--stage", "1"});
    engine::Settings settings;
    settings.open(home + "tessel/settings.json");
    EXPECT_EQ(settings.getInt("PlayCount001"), 2);
}

TEST_F(GameTest, BringsAServerAlongUnlessThePlayerNamesOne) {
    play({"--server", "http://127.0.0.1:1"});
    EXPECT_FALSE(fs::exists(home + "tessel/accounts.json.lock"));
    play({});
    EXPECT_TRUE(fs::exists(home + "tessel/accounts.json.lock"));
}

}  // namespace
