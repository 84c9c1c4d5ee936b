/*
 * Launches the game with one scene, and checks that it runs after a tick and that files of the
 * player's folder hide those of the package.
 */
#include <gtest/gtest.h>

#include "Classes/App/App.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "tests/Util/TempFolder.h"

using namespace engine;

namespace {

TEST(Launch, ShowsTheFirstSceneWithDownloadedFilesInFront) {
    TempFolder folder;
    Files& files = Files::main();
    files.setWritablePath(folder + "player");
    files.addSearchPath(folder + "package");

    Scene* first = nullptr;
    RV::launch([&] { return first = make<Scene>(); });
    Director::main().tick();
    EXPECT_EQ(Director::main().runningScene(), first);

    // Each round adds the same file in a place that ranks above the ones before, and the older
    // copies stay. The content is the name of the place, so the read tells which copy won.
    for (const char* place : {"package/", "player/Resources/", "player/Resources/table/", "player/"}) {
        ASSERT_TRUE(Files::write(folder + place + "Hero.json", place));
        EXPECT_EQ(files.read("Hero.json"), place);
    }
}

}  // namespace
