/*
 * Checks what a battle has to load and how the loading screen goes on to it. The first test asks a
 * LoadingManifest directly and compares the sheets and sounds it has gathered. The others run the
 * screen itself: with broken pictures it must still open the stage, and in a match it must wait
 * for the other player, whom a FakeServer plays, but give up in the end.
 */
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Battle/LoadingManifest.h"
#include "tests/Net/FakeServer.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

TEST(LoadingManifest, NamesWhatEachThingNeedsOnce) {
    LoadingManifest needs;
    // None of these four requests may add anything to the manifest.
    needs.getResInfo(BlockCategory::Gimmick, 18);
    needs.getResInfo(BlockCategory::Hero, 51);
    needs.getResInfo(BlockCategory{9}, 1);
    needs.getSpellResInfo(9);
    EXPECT_TRUE(needs.sheets.empty() && needs.sounds.empty());

    needs.getResInfo(BlockCategory::Color, 0);
    EXPECT_EQ(needs.sheets.begin()->path, "animation/block/Plist");
    EXPECT_EQ(needs.sounds, std::set<std::string>{"SE/block_break.mp3"});

    const auto sheetsOf = [](BlockCategory kind, int id) {
        LoadingManifest manifest;
        manifest.getResInfo(kind, id);
        std::set<std::string> names;
        // sizeof counts the closing zero, so it gives 10, the length of "animation/". What is left
        // of "animation/cha_001/cha_001" is "cha_001/cha_001".
        for (const auto& sheet : manifest.sheets) names.insert(sheet.path.substr(sizeof("animation")));
        return names;
    };
    using Names = std::set<std::string>;
    EXPECT_EQ(sheetsOf(BlockCategory::Hero, 1), (Names{"cha_001/cha_001", "cha_001_fx_02/cha_001_fx_02"}));
    EXPECT_EQ(sheetsOf(BlockCategory::AIHero, 12), sheetsOf(BlockCategory::Hero, 12));
    EXPECT_EQ(sheetsOf(BlockCategory::Gimmick, 52),
              (Names{"common_fx_02/common_fx_02", "gimmick_wolf/gimmick_wolf", "minion_b_007/minion_b_007"}));
    EXPECT_EQ(sheetsOf(BlockCategory::Gimmick, 44),
              (Names{"common_fx_01/common_fx_01", "common_fx_02/common_fx_02", "minion_006/minion_006"}));
    EXPECT_EQ(sheetsOf(BlockCategory::Boss, 9).size(), 7);
    EXPECT_TRUE(sheetsOf(BlockCategory::Boss, 4).contains("boos_004/boss_004"));
}

struct LoadingTest : ScreenTest {
    bool isLoading() const { return find("Text_L_TIP"); }
};

TEST_F(LoadingTest, AStageOpensOnceItsPicturesAreThereOrBroken) {
    Files::main().addSearchPath(folder + "art", true);
    for (const char* file : {"art/animation/block/Plist.plist", "art/animation/block/Plist.png"})
        ASSERT_TRUE(Files::write(folder + file, "broken"));
    ASSERT_TRUE(loadAdventureStage(1, 1));
    director.replaceScene(createLoading());
    // So short a time that loading is still under way when the back key comes, which must not stop
    // the stage from opening.
    pass(0.05f);
    EXPECT_TRUE(isLoading());
    director.input.keyReleased(Key::Back);
    pass(5);
    EXPECT_TRUE(runningChild("INGAMESCENE"));
}

TEST_F(LoadingTest, AMatchWaitsForTheOtherPlayerAndNotForEver) {
    FakeServer arena;
    NetworkManager& link = *NetworkManager::getInstance();
    ServerScreens::battleLoading = [] { Director::main().replaceScene(createLoading()); };
    const auto startMatch = [&] {
        stage().mode = StageMode::League;
        teams().party = {hero(1), hero(2), hero(3)};
        link.connectServer({});
        arena.welcome();
        arena.tell("battleStart", R"({"opponentParty": [{"id": 4}, {"id": 5}, {"id": 6}], "opponentData": {}})");
        pass(5);
    };
    lookAt("loading", startMatch);
    // This side has reported that it is done, yet the screen stays, because the other side has
    // not.
    EXPECT_EQ(arena.heard("loadingDone").size(), 1);
    EXPECT_TRUE(isLoading());
    // Static, so that the hook's lambda can count without capturing anything.
    static int opened = 0;
    ServerScreens::battle = [] { ++opened; };
    arena.tell("loadingDone");
    EXPECT_EQ(opened, 1);
    // The same 26 seconds as in the second match below. Here the other side has reported, so no
    // error may appear; there it stays silent, and the connection is given up with a message.
    pass(26);
    EXPECT_TRUE(openPopups().empty()) << "both are there";

    startMatch();
    pass(26);
    EXPECT_TRUE(says(localText("Error_popup_Lang", "NETWORK_LOST_CONNECT_1")));
    EXPECT_FALSE(arena.isUp);
}

}  // namespace
