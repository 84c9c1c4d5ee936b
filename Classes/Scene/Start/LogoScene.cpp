#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Native.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Tables.h"
#include "Classes/Util/Builders.h"
#include "engine/scene/Director.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

constexpr float kSeconds = 1, kFade = 0.3f;

void goTitle() {
    Settings& settings = Settings::main();
    stage().tutorial = false;
    settings.set("TUTO_EXIT", 1);
    for (const char* match : {"FIRSTMATCH", "FIRST_TRAINING"}) settings.set(match, false);
    settings.flush();
    Director::main().replaceScene(createTitle(), fade(kFade));
}

struct LogoScene : Node {
    void init() {
        loadTables();
        chooseLanguage();
        addSprite(this, "GUI_resource/splash_ci/splash_ci.png", visibleCenter(), 0, Align::Centre);

        // Closed until the next start of the game, which is this one.
        Settings& settings = Settings::main();
        for (const char* banner :
             {"MAINBANNERNORMALCLOSE", "popup1_closeThisTime", "popup2_closeThisTime", "popup3_closeThisTime"}) {
            settings.set(banner, false);
        }
        if (settings.getText("USERKEY").empty() && settings.getInt("TUTORIALSTEP") == 0)
            Native::fbLogEvent("NewUserLogoBegin");
    }

    void onShown() override { run(after(kSeconds, goTitle)); }
};

}  // namespace

Scene* createLogo() {
    return sceneOf<LogoScene>();
}

}  // namespace RV
