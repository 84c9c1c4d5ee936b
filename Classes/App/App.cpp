/*
 * Starts the game and connects screen changes to the scenes behind them. The design size, search
 * paths and graphic option come first, then the slots of ServerScreens are filled, so that code
 * holding only those slots can open a screen without knowing its scene class.
 */
#include "Classes/App/App.h"

#include "Classes/Net/Server.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/GraphicOption.h"
#include "Classes/Util/OnScreen.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"

namespace RV {

namespace {

// A null scene leaves the running one in place.
void show(Scene* scene, Transition transition = {}) {
    if (scene) Director::main().replaceScene(scene, std::move(transition));
}

void openScreensForServer() {
    ServerScreens::start = [] { show(createLogo()); };
    ServerScreens::guildHome = [] { show(createGuildMain()); };
    ServerScreens::leagueHome = [] {
        if (auto* menu = runningChild<MainMenuScene>("Scene")) return menu->goTesselLeagueMain();
        returnHome(*Director::main().runningScene());
    };
    ServerScreens::battleLoading = [] { show(createLoading()); };
    ServerScreens::battle = [] { show(createInGameScene(), fade(0.3f)); };
}

}  // namespace

void launch(const std::function<Scene*()>& firstScene) {
    Director::main().setDesignSize({640, 1136});

    // What was downloaded goes before what came with the program.
    Files& files = Files::main();
    for (const char* folder : {"Resources/", "Resources/table/", ""}) {
        files.addSearchPath(files.writablePath() + folder, true);
    }
    UISupport::initGraphicOption();
    openScreensForServer();
    // The first scene is built last, because its making may already read files or call a
    // ServerScreens slot.
    show(firstScene());
}

}  // namespace RV
