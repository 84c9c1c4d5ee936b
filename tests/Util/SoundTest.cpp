/*
 * Counts how often sound files are fetched to tell whether music was started again or simply went
 * on.
 */
#include <gmock/gmock.h>

#include "Classes/Util/Sound.h"
#include "engine/system/Audio.h"
#include "engine/system/Settings.h"
#include "engine/time/Clock.h"

using namespace engine;

namespace {

struct SoundTest : testing::Test {
    SoundTest() {
        Audio::main().sources = {[this](const std::string&) {
            ++fetched_;
            return Samples(100);
        }};
    }

    /// Music is fetched once a start, since it is not kept in memory.
    int starts() const {
        // Loading has to be finished first, or a fetch still under way would be missing from the
        // count.
        Audio::main().finishLoading();
        return fetched_;
    }

 private:
    int fetched_ = 0;
};

TEST_F(SoundTest, SameMusicGoesOn) {
    kx::playBgm("BGM/a.mp3");
    kx::playBgm("BGM/a.mp3");
    EXPECT_EQ(starts(), 1);
    kx::pauseBgm();
    kx::resumeBgm();
    EXPECT_EQ(starts(), 1);
    kx::pauseBgm();
    // Playing the paused music by name starts it anew, while resumeBgm above did so without a
    // fetch.
    kx::playBgm("BGM/a.mp3");
    EXPECT_EQ(starts(), 2);
    kx::playBgm("");
    kx::playBgm("BGM/b.mp3");
    EXPECT_EQ(starts(), 3);
}

TEST_F(SoundTest, PlayerSilencesMusicAndEffects) {
    Settings::main().set("BGMPAUSE", true);
    Settings::main().set("FXPAUSE", true);
    kx::playBgm("BGM/c.mp3");
    kx::playFx("SE/c.mp3");
    EXPECT_EQ(starts(), 0);
    // Only the music is allowed again, so the single fetch is the music's.
    Settings::main().set("BGMPAUSE", false);
    kx::playBgm("BGM/c.mp3");
    EXPECT_EQ(starts(), 1);
}

}  // namespace
