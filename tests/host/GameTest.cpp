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

    pid_t start() const {
        std::string game = fs::read_symlink("/proc/self/exe").replace_filename("tessel");
        std::string settings = "XDG_CONFIG_HOME=" + (home + ""), data = "XDG_DATA_HOME=" + (home + "");
        std::string screen = "SDL_VIDEODRIVER=dummy", loudspeaker = "SDL_AUDIODRIVER=dummy";
        std::string option = "--stage", stage = "1";
        char* const arguments[] = {game.data(), option.data(), stage.data(), nullptr};
        char* const environment[] = {settings.data(), data.data(), screen.data(), loudspeaker.data(), nullptr};
        pid_t process = 0;
        EXPECT_EQ(posix_spawn(&process, game.c_str(), nullptr, nullptr, arguments, environment), 0);
        return process;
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
    const pid_t game = start();
    ASSERT_GT(game, 0);
    for (int tries = 0; tries < 6000 && !listens(game); ++tries) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    // Becomes the same event as the close button of a window.
    kill(game, SIGTERM);
    int status = 0;
    waitpid(game, &status, 0);
    EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 0) << status;

    engine::Settings settings;
    settings.open(home + "tessel/settings.json");
    EXPECT_EQ(settings.getInt("PlayCount001"), 2);
}

}  // namespace
