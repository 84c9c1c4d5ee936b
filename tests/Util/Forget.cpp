#include "tests/Util/Forget.h"

#include "Classes/App/App.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/Net/Server.h"
#include "Classes/Scene/Menu/BackStack.h"
#include "Classes/Util/Singleton.h"
#include "Classes/Util/SocketIO.h"
#include "Classes/Util/Sound.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/system/Audio.h"
#include "engine/system/Files.h"
#include "engine/system/Host.h"
#include "engine/system/Settings.h"
#include "engine/view/Texture.h"
#include "tests/Util/Time.h"

using namespace RV;

namespace {

/// What the test has left on stage may hold on to what was the test's: nothing of it runs any more.
void clearStage() {
    Director& director = Director::main();
    if (Scene* scene = director.runningScene()) {
        scene->stopActs();
        scene->removeChildren();
    }
    director.replaceScene(make<Scene>());
    director.startLoop();
    director.end(false);
    Clock::main().speed = 1;
    letPass(0.1f);
}

void forgetSources() {
    Textures::main().sources.clear();
    Textures::main().purge();
    Textures::main().format = PixelFormat::RGBA8888;
    Layouts::main().sources.clear();
    kx::pauseBgm();
    Audio::main().stopAll();
    Audio::main().finishLoading();
    Audio::main().sources.clear();
    Files::main().clearSearchPaths();
    Files::main().setWritablePath("");
}

}  // namespace

void forgetEverything() {
    kx::SocketIO::disconnect();
    kx::SocketIO::release();
    forgetSources();  // what the game still draws must not ask the test for it
    clearStage();
    for (const auto reset : kx::singletonResets()) reset();
    Settings::main().open("");
    Host::main() = {};

    ServerScreens::start = ServerScreens::guildHome = ServerScreens::leagueHome = [] {};
    ServerScreens::battleLoading = ServerScreens::battle = [] {};
    RewardQueue::entries.clear();
    BackStack::clear();
    awaySince.reset();
}
