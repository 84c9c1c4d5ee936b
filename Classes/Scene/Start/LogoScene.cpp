/*
 * Shows the logo for at least a second and uses that time to load sounds and layouts that later
 * screens need. init() prepares tables, language and settings and draws the picture; once the
 * screen is shown, a coroutine does the loading piece by piece and then goes on to the title.
 */
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Exchange.h"
#include "Classes/Net/Native.h"
#include "Classes/Scene/Languages.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Start/StartScreen.h"
#include "Classes/Scene/Tables.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Sound.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

constexpr float kSeconds = 1, kFade = 0.3f;
constexpr const char* kSounds[]{"BGM/bgm_title.mp3", "SE/show_box_open.mp3", "SE/show_levelup.mp3",
                                "BGM/bgm_ingame1.mp3"};
/// Of the title, the home page and the heroes.
constexpr const char* kLayouts[]{"Scene/title.csb",
                                 "Scene/tessel_league_main.csb",
                                 "Scene/top_menu.csb",
                                 "Scene/main_menu_challenge.csb",
                                 "Node/banner_main_1.csb",
                                 "Scene/hero.csb",
                                 "Node/thum_hero_owned_new.csb",
                                 "Node/thum_hero_not_owned.csb",
                                 "Node/bar_myhero.csb",
                                 "Node/bar_hero_shop.csb",
                                 "Node/list_lock_hero_1.csb"};

// Clears the tutorial state and sets TUTO_EXIT before the title is created, so that the title
// starts from known values. The flush writes the setting out before the scene changes.
void goTitle() {
    Settings& settings = Settings::main();
    stage().tutorial = false;
    settings.set("TUTO_EXIT", 1);
    settings.flush();
    Director::main().replaceScene(createTitle(), fade(kFade));
}

/// Nothing moves here yet, so what takes long to load for the next screens is loaded now.
Act showLogo() {
    // Taken before the loading, so that loading counts towards the second. If it takes 0.4
    // seconds, the logo stays for another 0.6; if it takes 1.5, the title follows at once.
    const long end = Clock::main().now() + ticksIn(kSeconds);
    co_await nextTick();
    // One file per tick, so that frames can still be drawn between two loads.
    for (const char* sound : kSounds) {
        preloadFx(sound);
        co_await nextTick();
    }
    for (const char* layout : kLayouts) {
        Layouts::main().load(layout);
        co_await nextTick();
    }
    while (Clock::main().now() < end) co_await nextTick();
    goTitle();
}

struct LogoScene : StartScreen {
    void init() override {
        // The tables come first, since the choice of language follows from here and texts are
        // looked up in them.
        loadTables();
        chooseLanguage();
        addSprite(this, "GUI_resource/splash_ci/splash_ci.png", visibleCenter(), 0, Align::Centre);

        // Closed until the next start of the game, which is this one.
        Settings& settings = Settings::main();
        for (const char* banner :
             {"MAINBANNERNORMALCLOSE", "popup1_closeThisTime", "popup2_closeThisTime", "popup3_closeThisTime"}) {
            settings.set(banner, false);
        }
        // Only for someone who is truly new: no account, and no lesson of the tutorial done yet.
        if (!Http::hasAccount() && settings.getInt("TUTORIALSTEP") == 0) Native::fbLogEvent("NewUserLogoBegin");
    }

    void onShown() override { run(showLogo(), "logo"); }
};

}  // namespace

Scene* createLogo() {
    return sceneOf<LogoScene>();
}

}  // namespace RV
