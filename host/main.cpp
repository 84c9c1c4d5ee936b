#include <algorithm>
#include <ctime>
#include <filesystem>
#include <iostream>

#include "Classes/App/App.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Exchange.h"
#include "Classes/Net/Server.h"
#include "Classes/Scene/Languages.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Tables.h"
#include "engine/scene/Director.h"
#include "engine/system/Audio.h"
#include "engine/system/Files.h"
#include "engine/system/Host.h"
#include "engine/system/Random.h"
#include "engine/system/Settings.h"
#include "engine/system/Utf8.h"
#include "engine/time/Tween.h"
#include "host/Options.h"
#include "host/PollingSocket.h"
#include "host/Screenshot.h"
#include "host/Window.h"
#include "host/art/StandIns.h"
#include "host/server/Server.h"

using namespace engine;

/// A window asks for the desktop's message bus, whose library loses a little where there is none.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libdbus-1";
}
extern "C" const char* __lsan_default_options() {
    return "print_suppressions=0";
}

namespace {

namespace fs = std::filesystem;

/// A folder of this user, as the desktop's settings name it or below their home.
fs::path userFolder(const char* setting, const char* usual) {
    const char* chosen = std::getenv(setting);
    if (chosen && fs::path(chosen).is_absolute()) return fs::path(chosen) / "tessel";
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : ".") / usual / "tessel";
}

fs::path dataFolder() {
    return userFolder("XDG_DATA_HOME", ".local/share");
}

/// Every server has players, progress and files of its own, and so has whoever plays without one.
void openFolders(const Options& options) {
    const std::string server = RV::Http::percentEncode(options.server);
    Files& files = Files::main();
    // What a server sends stays apart from what others keep there.
    files.setWritablePath(dataFolder() / ("downloads" + server));
    std::error_code unknown;
    const fs::path installed =
        fs::read_symlink("/proc/self/exe", unknown).parent_path().parent_path() / "share/tessel/Resources";
    files.addSearchPath(fs::is_directory(installed, unknown) ? installed.string() : TESSEL_RESOURCES);
    // Plays are counted there and change a stage, but a picture always shows the same battle.
    if (options.playsAtOnce() && !options.screenshot.empty()) return;
    Settings::main().open(options.playsAtOnce() ? userFolder("XDG_CONFIG_HOME", ".config") / "settings.json"
                                                : dataFolder() / ("player" + server + ".json"));
}

/// The game's own server, unless the player names another one or goes straight into a battle.
std::unique_ptr<server::Server> startServer(const Options& options) {
    std::string& address = RV::ServerAddr::getInstance()->address;
    if (!options.server.empty()) address = options.server;
    if (!options.server.empty() || options.playsAtOnce()) return nullptr;
    auto server = std::make_unique<server::Server>(
        server::Setup{.accounts = dataFolder() / "accounts.json", .endsWithGame = true});
    address = server->url();
    return server;
}

int freeMegabytes() {
    std::error_code unknown;  // then it gives the highest number
    return static_cast<int>(std::min<uintmax_t>(fs::space(dataFolder(), unknown).available >> 20, 1 << 30));
}

/// As the desktop names it: "ko_KR.UTF-8".
std::string desktopLanguage() {
    const char* language = std::getenv("LANG");
    return std::string(language ? language : "").substr(0, 2);
}

Act perform(int finger, Gesture gesture) {
    Input& input = Director::main().input;
    const auto& points = gesture.points;
    co_await wait(gesture.start);
    input.began(finger, points.front());
    if (points.size() == 1) co_await wait(gesture.seconds);
    for (size_t i = 1; i < points.size(); ++i) {
        const Vec2 from = points[i - 1], way = points[i] - from;
        co_await tween(gesture.seconds / static_cast<float>(points.size() - 1), linear,
                       [=, &input](float share) { input.moved(finger, from + way * share); });
    }
    input.ended(finger, points.back());
}

/// The board needs its width, and the scenery ends beside it: other screens keep bars around them.
Size areaOn(Size screen) {
    constexpr float kTallest = 1136.0f / 640, kWidest = 768.0f / 1136;
    return {std::min(screen.width, screen.height * kWidest), std::min(screen.height, screen.width * kTallest)};
}

/// A picture always shows the same battle.
long seedFor(const Options& options) {
    return options.screenshot.empty() ? std::time(nullptr) : 1;
}

int fail(const std::string& why) {
    std::cerr << why << '\n';
    return EXIT_FAILURE;
}

}  // namespace

int main(int count, char** arguments) {
    const Options options = readOptions({arguments + 1, arguments + count});
    if (options.help) {
        std::cout << kUsage;
        return EXIT_SUCCESS;
    }
    if (!options.wrong.empty()) return fail("\"" + options.wrong + "\" makes no sense here; --help tells what does.");

    openFolders(options);
    Host::main().language = desktopLanguage();
    Host::main().textLength = countCharacters;
    Host::main().firstCharacters = firstCharacters;
    Host::main().freeMegabytes = freeMegabytes;
    Host::main().makeSocket = makePollingSocket;
    Director& director = Director::main();
    director.setScreenSize(areaOn(options.size));
    art::useStandIns();
    if (options.screenshot.empty()) {
        Audio::main().open();  // the first scene brings its music along
    } else {
        seedCosmetics(1);  // the same picture each time
    }
    std::unique_ptr<server::Server> server;
    try {
        server = startServer(options);
    } catch (const std::exception& failure) {
        return fail(failure.what());
    }
    RV::launch([&] {
        if (!options.playsAtOnce()) return RV::createLogo();
        RV::loadTables();
        RV::chooseLanguage();
        if (const char* user = std::getenv("USER")) RV::UserInfo::getInstance()->nick = user;
        const long seed = seedFor(options);
        return options.heroes > 0 ? RV::createTraining(options.heroes, options.watch, seed)
                                  : RV::createAdventureStage(options.stage, seed);
    });
    if (!director.runningScene()) return fail("There is no stage " + std::to_string(options.stage) + " to play.");
    int finger = 2000;
    for (const Gesture& gesture : options.touches) director.run(perform(finger++, gesture));

    if (!options.screenshot.empty()) {
        return takeScreenshot(options.screenshot, options.after, options.size)
                   ? EXIT_SUCCESS
                   : fail("Could not write " + options.screenshot);
    }
    return playInWindow(options.size) ? EXIT_SUCCESS
                                      : fail("Could not open a window. Without one there is --screenshot.");
}
