#include <gtest/gtest.h>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Text.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Settings.h"
#include "tests/Util/TempFolder.h"

using namespace RV;

namespace {

/// Stages on screen, with the layouts that ship and blank pictures, played by a finger.
struct BattleScene : testing::Test {
    BattleScene() {
        Files::main().addSearchPath("Resources");
        Files::main().addSearchPath(folder_ + "", true);
        Settings::main().open("");  // nothing played before, and nothing kept
        Textures::main().sources.push_back([](const std::string&) {
            return Picture{60, 60, std::vector<uint8_t>(60 * 60 * 4, 255)};
        });
        Layouts::main().sources.push_back([](const std::string&) { return Layout{make(), nullptr}; });
    }
    ~BattleScene() override {
        director.replaceScene(make<Scene>());
        pass(0.1f);
        Files::main().clearSearchPaths();
        Textures::main().sources.pop_back();
        Textures::main().purge();
        Layouts::main().sources.pop_back();
    }

    /// A hero with two blocks to walk on, of which so many are asked for.
    void write(int stageId, int blocks) const {
        const std::string text = format(R"({"turn": 1, "score": 1000, "rooms": [{
            "info": {"width": 3, "height": 1, "gravity": 6}, "missionList": [{"type": 1, "typeid": 2, "value": %d}],
            "map": {"0": {"0": {"type": 2, "id": 1, "team": 1, "controlType": 1}},
                    "1": {"0": {"type": 1, "id": 2}}, "2": {"0": {"type": 1, "id": 2}}}}]})",
                                        blocks);
        Files::write(folder_ + format("stage/stage%03d.json", stageId), text);
    }
    /// Until the player's first turn.
    void open(int blocks) {
        write(1, blocks);
        director.replaceScene(createAdventureStage(1, 1));
        pass(5);
    }
    void pass(float seconds) {
        for (int ticks = ticksIn(seconds); ticks > 0; --ticks) director.tick();
    }

    static Vec2 at(int column) {
        return currentBoard()->layer(Layer::Unit)->toWorld(currentBoard()->getCell(column, 0)->position);
    }
    void draw(std::initializer_list<int> columns) {
        director.input.began(1, at(*columns.begin()));
        for (const int column : columns) director.input.moved(1, at(column));
    }
    void tap(Vec2 point) {
        director.input.began(1, point);
        director.input.ended(1, point);
    }
    /// On the popup in front.
    void tapButton(const char* name) {
        Node* layer = getChild(director.runningScene(), {"INGAMESCENE", "popupLayer"});
        const Node* button = getChild(layer->children().back(), name);
        ASSERT_TRUE(button) << name;
        tap(button->toWorld(Vec2(button->size) * 0.5f));
    }
    /// Walks over both blocks, and strikes.
    void playRound() {
        draw({0, 1, 2});
        director.input.ended(1, at(2));
        pass(3);
        tap(at(1));
        pass(5);
    }
    static BlockBase& hero() { return *teams().getPlayerTeamUnits().front(); }

    Director& director = Director::main();

 private:
    TempFolder folder_;
};

TEST_F(BattleScene, AStageIsWonAndTheNextOneOpens) {
    open(2);
    write(2, 9);
    playRound();
    pass(15);
    EXPECT_EQ(Settings::main().getInt("CLEARSTAGE"), 1);
    EXPECT_EQ(Settings::main().getInt("STAR1"), 3);
    tapButton("Button_next");
    pass(5);
    EXPECT_EQ(stage().stageId, 2);
    EXPECT_TRUE(hero().node->child("select_box"));
}

TEST_F(BattleScene, ALostStageStartsAnew) {
    open(3);
    playRound();
    tap({320, 568});  // no turns left
    pass(2);
    const Scene* lost = director.runningScene();
    tapButton("Button_retry");
    pass(5);
    EXPECT_NE(director.runningScene(), lost);
    EXPECT_EQ(stage().turnCount, 1);
    EXPECT_EQ(hero().getCell()->x, 0);
    EXPECT_TRUE(hero().node->child("select_box"));
}

TEST_F(BattleScene, ACancelledTouchPutsTheHeroBack) {
    open(2);
    draw({0, 1});
    EXPECT_EQ(hero().state, BlockState::Picked);
    director.input.cancelled(1);
    EXPECT_EQ(hero().state, BlockState::Idle);
    EXPECT_TRUE(currentBoard()->chain.empty());
    draw({0, 1});
    EXPECT_EQ(currentBoard()->chain.size(), 2u);
}

TEST_F(BattleScene, LeavingInTheMiddleOfAMoveEndsTheBattle) {
    open(2);
    draw({0, 1, 2});
    director.input.ended(1, at(2));
    pass(0.1f);
    director.replaceScene(make<Scene>(), fade(0.3f));
    pass(5);
    EXPECT_TRUE(stage().rooms().empty());
}

}  // namespace
