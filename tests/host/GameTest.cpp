#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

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
        const std::string game = fs::read_symlink("/proc/self/exe").replace_filename("tessel");
        const pid_t process = fork();
        if (process != 0) return process;
        for (const char* folder : {"XDG_CONFIG_HOME", "XDG_DATA_HOME"}) setenv(folder, (home + "").c_str(), 1);
        for (const char* driver : {"SDL_VIDEODRIVER", "SDL_AUDIODRIVER"}) setenv(driver, "dummy", 1);
        execl(game.c_str(), game.c_str(), nullptr);
        _exit(127);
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
