/*
 * Runs the file, settings and audio services against real files in a temporary folder. The file
 * and settings tests use objects of their own, and reopen or list what was written to see what
 * truly reached the disk. The audio tests use the shared player, with sources that make up samples
 * in place of sound files, and step the clock by hand to let sounds run out. Broken input is part
 * of most groups: it must be reported or set aside without stopping what follows.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/scene/Director.h"
#include "engine/system/Audio.h"
#include "engine/system/Files.h"
#include "engine/system/Settings.h"
#include "engine/time/Clock.h"
#include "tests/Util/TempFolder.h"

using namespace engine;
using testing::HasSubstr;
using testing::Not;
namespace fs = std::filesystem;

namespace {

// The test library builds a new fixture for each test, so each starts with a folder of its own.
struct SystemTest : testing::Test {
    TempFolder folder;
};

// A file that cannot be opened reads as an empty string, the same as an empty file.
std::string content(const std::string& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

using FilesTest = SystemTest;
using SettingsTest = SystemTest;

// Reads go to the disk each time, so the newer file is found although the older one was read just
// before. The folder added later wins because true puts it in front. One folder is given with a
// slash at its end and one without.
TEST_F(FilesTest, FirstFolderWithTheNameWins) {
    Files files;
    files.addSearchPath(folder + "package");
    files.addSearchPath(folder + "downloads/", true);
    ASSERT_TRUE(Files::write(folder + "package/table/a.json", "shipped"));
    EXPECT_EQ(files.read("table/a.json"), "shipped");
    ASSERT_TRUE(Files::write(folder + "downloads/table/a.json", "newer"));
    EXPECT_EQ(files.read("table/a.json"), "newer");
    EXPECT_EQ(files.fullPath("table/a.json"), folder + "downloads/table/a.json");
    EXPECT_EQ(files.read("table/b.json"), std::nullopt);
    // A folder of that name exists, but only files can be read.
    EXPECT_EQ(files.read("table"), std::nullopt);
}

TEST_F(FilesTest, NamesStayInsideTheFolders) {
    Files files;
    files.addSearchPath(folder + "package");
    files.setWritablePath(folder + "player");
    // A file is put at each place the cases lead to within the temporary folder, so that a read
    // without a result means refused and not merely missing. The folder package-2 begins like
    // package, which a plain comparison of the first letters would let through.
    for (const char* path : {"package/a", "package-2/a", "player/a", "a"})
        ASSERT_TRUE(Files::write(folder + path, path));

    // Dots are allowed as long as the resolved path stays inside, as in "sub/../a", where sub need
    // not exist. Full paths count only under the search path or the writable path.
    const std::pair<std::string, bool> cases[] = {
        {"a", true},
        {"sub/../a", true},
        {folder + "package/a", true},
        {folder + "player/a", true},
        {"../a", false},
        {"../package-2/a", false},
        {"sub/../../a", false},
        {folder + "a", false},
        {folder + "package/../a", false},
        {folder + "player/../a", false},
        {"/etc/passwd", false},
        {"", false},
    };
    for (const auto& [name, found] : cases) EXPECT_EQ(files.read(name).has_value(), found) << name;
}

// There is no result to compare: the test passes if both threads get through.
TEST_F(FilesTest, FoldersMayChangeWhileAnotherThreadReads) {
    Files files;
    // Declared after the files, so it is destroyed first: its destructor asks the loop to stop and
    // waits for it while the files still exist.
    const std::jthread reader([&](const std::stop_token& stop) {
        while (!stop.stop_requested()) files.read("picture.png");
    });
    for (int i = 0; i < 1000; ++i) {
        files.addSearchPath(folder + "package");
        // Clearing now and then makes the list shrink as well as grow under the reader.
        if (i % 5 == 0) files.clearSearchPaths();
    }
}

TEST_F(FilesTest, FailedWriteLeavesNothingBehind) {
    // A folder with something in it cannot be replaced by a file, which forces the write to fail.
    fs::create_directories(folder + "taken/full");
    EXPECT_FALSE(Files::write(folder + "taken", "text"));
    // Only the folder itself may be left, so no half-written helper file remains beside it.
    EXPECT_EQ(std::distance(fs::directory_iterator(folder + ""), {}), 1);
}

TEST_F(SettingsTest, ValuesComeBackInEveryType) {
    // The folder "new" does not exist yet, so saving has to create it.
    const std::string path = folder + "new/settings.json";
    {
        Settings settings;
        settings.open(path);
        settings.set("flag", true);
        settings.set("number", -7);
        settings.set("part", 0.1);
        // Quotes, a line break and bytes beyond ASCII must all survive being written and parsed
        // again.
        settings.set("text", "\"one\"\n\xEC\x98\x81");
        settings.set("huge", 1e300);
        settings.set("gone", 1);
        settings.remove("gone");
        EXPECT_EQ(settings.getInt("number"), -7);
        EXPECT_TRUE(settings.flush());
    }
    // Nobody but the owner may read or write the saved file.
    EXPECT_EQ(fs::status(path).permissions(), fs::perms::owner_read | fs::perms::owner_write);

    // A second object has to take its values from the disk, so the checks below do not depend on
    // what the first one held in memory.
    Settings settings;
    settings.open(path);
    EXPECT_TRUE(settings.getBool("flag"));
    EXPECT_EQ(settings.getInt("flag"), 1);
    EXPECT_TRUE(settings.getBool("number"));
    EXPECT_EQ(settings.getText("number"), "-7");
    EXPECT_EQ(settings.getDouble("part"), 0.1);
    EXPECT_EQ(settings.getText("text"), "\"one\"\n\xEC\x98\x81");
    // Text that is no number gives the caller's default, as does a removed key below.
    EXPECT_EQ(settings.getInt("text", 5), 5);
    // A number too large for an int is held at the largest int instead of overflowing.
    EXPECT_EQ(settings.getInt("huge"), 2147483647);
    EXPECT_EQ(settings.getInt("gone", 3), 3);
}

// Either a folder stands where the file should be, or a file opens 100,000 brackets, which a
// parser that calls itself for each level could not follow. In both cases saving must still work
// afterwards.
TEST_F(SettingsTest, WhateverLiesInTheirPlaceIsSetAside) {
    const std::string deep = R"({"a": )" + std::string(100'000, '[');
    for (const bool isFolder : {true, false}) {
        const std::string path = folder + (isFolder ? "folder" : "deep");
        ASSERT_TRUE(isFolder ? fs::create_directory(path) : Files::write(path, deep));
        Settings settings;
        settings.open(path);
        settings.set("new", 1);
        EXPECT_TRUE(settings.flush());
    }
}

TEST_F(SettingsTest, BrokenFileIsSetAside) {
    const std::string path = folder + "settings.json";
    // The object breaks off after its comma, so it cannot be parsed, yet it holds a value that
    // must not be shown.
    const std::string broken = R"({"SECRETKEY": "hush", )";
    ASSERT_TRUE(Files::write(path, broken));

    Settings settings;
    testing::internal::CaptureStderr();
    settings.open(path);
    // The message has to name the file but must not repeat its contents, since settings may hold
    // private values.
    EXPECT_THAT(testing::internal::GetCapturedStderr(), AllOf(HasSubstr(path), Not(HasSubstr("hush"))));

    settings.set("SECRETKEY", "new");
    EXPECT_TRUE(settings.flush());
    int kept = 0;
    // Counts the files that still hold the broken text in full. The settings path holds the new
    // values by now, so the one found is the copy set aside.
    for (const auto& file : fs::directory_iterator(folder + "")) kept += content(file.path()) == broken;
    EXPECT_EQ(kept, 1);
    EXPECT_THAT(content(path), HasSubstr("new"));
}

// The sources are set anew for each test because the player is shared. Names beginning with "half
// a second" yield 44100 samples, which last 30 ticks; other names yield nothing.
struct AudioTest : SystemTest {
    AudioTest() {
        audio.sources = {[](const std::string& name) {
            return name.starts_with("half a second") ? std::optional(Samples(44100)) : std::nullopt;
        }};
    }
    static void ticks(int count) {
        for (; count > 0; --count) Clock::main().tick();
    }

    Audio& audio = Audio::main();
};

// The 60 ticks of the pause do not count: 20 before and 10 after make 30, and two more see the
// effect ended. The music has run for 92 ticks by then, three times its length, so it repeats
// until stopped.
TEST_F(AudioTest, SoundsEndAfterTheirLength) {
    const auto effect = audio.play("half a second");
    const auto music = audio.playMusic("half a second");
    ticks(20);
    audio.pause(effect);
    ticks(60);
    EXPECT_EQ(audio.state(effect), Audio::State::Paused);
    audio.resume(effect);
    ticks(10);
    EXPECT_EQ(audio.state(effect), Audio::State::Playing);
    ticks(2);
    EXPECT_EQ(audio.state(effect), Audio::State::None);
    EXPECT_EQ(audio.state(music), Audio::State::Playing);
    audio.stop(music);
    EXPECT_EQ(audio.state(music), Audio::State::None);
}

// The limit of two is met by the sounds of the first two ticks. A third call with the limit is
// refused, while one without it still plays. After 32 ticks the sounds of 30 have run out and
// there is room again.
TEST_F(AudioTest, OnlySoManyAtOnce) {
    const auto first = audio.play("half a second", 2);
    EXPECT_EQ(audio.play("half a second", 2), first) << "equal ones of one tick are one";
    ticks(1);
    EXPECT_NE(audio.play("half a second", 2), Audio::kInvalid);
    ticks(1);
    EXPECT_EQ(audio.play("half a second", 2), Audio::kInvalid);
    EXPECT_NE(audio.play("half a second"), Audio::kInvalid);
    ticks(32);
    EXPECT_NE(audio.play("half a second", 2), Audio::kInvalid);
}

// The count of fetches shows what is kept: music is dropped once it stops, while an effect stays
// and is fetched once for two plays.
TEST_F(AudioTest, MusicIsFetchedBesideTheGameAndHeldOnlyWhileItPlays) {
    const auto game = std::this_thread::get_id();
    int made = 0;
    audio.sources = {[&made, game](const std::string& name) {
        // Holds both ways: the effect must be fetched on the game's own thread, and anything else
        // must not be.
        EXPECT_EQ(std::this_thread::get_id() == game, name == "bang");
        ++made;
        return name == "none" ? std::nullopt : std::optional(Samples(2));
    }};
    // Music counts as playing while it is still being fetched. Whether it really exists shows only
    // after the loading is finished and a tick has passed. It is stopped at the end so that
    // nothing keeps its samples.
    const auto play = [this](const std::string& name) {
        const auto music = audio.playMusic(name);
        EXPECT_EQ(audio.state(music), Audio::State::Playing);
        audio.finishLoading();
        Director::main().tick();
        const auto state = audio.state(music);
        audio.stop(music);
        return state;
    };
    audio.preload("song");
    audio.finishLoading();
    Director::main().tick();
    for (int i = 0; i < 2; ++i) EXPECT_EQ(play("song"), Audio::State::Playing);
    // The first play uses what was loaded ahead; stopping drops it, so the second has to fetch
    // again.
    EXPECT_EQ(made, 2) << "once ahead of time, and once more";
    audio.preload("song");
    for (int i = 0; i < 2; ++i) EXPECT_EQ(play("song"), Audio::State::Playing);
    // This time nothing waits for the preload, and one preload and two plays cost three fetches.
    EXPECT_EQ(made, 5) << "played before it was there, and yet not kept";
    EXPECT_EQ(play("none"), Audio::State::None);
    for (int i = 0; i < 2; ++i) audio.stop(audio.play("bang"));
    // One fetch for "none" and a single one for both bangs bring five to seven.
    EXPECT_EQ(made, 7);
}

/// A tenth of a second of silence, 8 bits and one channel, as a file.
std::string wave() {
    constexpr uint32_t kRate = 8000, kBytes = kRate / 10;
    // Copies the first bytes of the value as they lie in memory, which on a little-endian machine
    // is the order the format wants.
    const auto number = [](uint32_t value, int size) { return std::string(reinterpret_cast<char*>(&value), size); };
    // The size in the head counts what follows its first 8 bytes: 4 for "WAVE", 24 for the format
    // part and 8 for the head of the data make 36, plus the 800 samples. One channel of 8 bits
    // makes bytes per second equal to the rate. Samples of 8 bits are unsigned, so silence is 0x80
    // and not zero.
    return "RIFF" + number(36 + kBytes, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
           number(kRate, 4) + number(kRate, 4) + number(1, 2) + number(8, 2) + "data" + number(kBytes, 4) +
           std::string(kBytes, '\x80');
}

TEST_F(AudioTest, FilesWinAndBrokenOnesAreLoggedOnce) {
    // The name also suits the fixture's source, which would give 30 ticks of sound. The file lasts
    // only 6, so the effect being over after 8 ticks shows that the file was used.
    ASSERT_TRUE(Files::write(folder + "half a second, if not for the file", wave()));
    ASSERT_TRUE(Files::write(folder + "noise", "no sound at all"));
    Files::main().addSearchPath(folder + "");

    testing::internal::CaptureStderr();
    const auto effect = audio.play("half a second, if not for the file");
    EXPECT_EQ(audio.play("noise"), Audio::kInvalid);
    // The pattern covers the whole output, so exactly one line is allowed; the second try below
    // must stay silent.
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::MatchesRegex("noise: [^\n]+\n"));
    testing::internal::CaptureStderr();
    EXPECT_EQ(audio.play("noise"), Audio::kInvalid);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "");

    EXPECT_EQ(audio.state(effect), Audio::State::Playing);
    ticks(8);
    EXPECT_EQ(audio.state(effect), Audio::State::None);
}

}  // namespace
