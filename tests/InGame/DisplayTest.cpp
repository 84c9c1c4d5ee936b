/*
 * Checks the heroes' status panels and the round counter against a scene built by hand. The board
 * is given its nodes directly, and finds the bar and its slots by their names. Panels are read
 * back by their position on the screen and matched to heroes through the pointer each hero keeps.
 * Banners are counted by watching which layout files are asked for.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

/// Three heroes, and a top bar with slots for their panels at 100, 200 and 300.
struct DisplayTest : Test {
    // The battle and the front node are members, so they exist before this body hands nodes to the
    // board.
    DisplayTest() {
        Scene* scene = Director::main().runningScene();
        Node* top = scene->add(make());
        Node* bar = top->add(make());
        bar->name = "UILAYER";
        for (int number = 1; number <= 3; ++number) {
            Node* slot = bar->add(make());
            slot->name = kx::format("FileNode_hero_%d", number);
            slot->position = {100.0f * static_cast<float>(number), 50};
        }
        battle.board.sceneNodes.uiTop = top;
        battle.board.sceneNodes.status = scene->add(make());
        battle.board.sceneNodes.frontFx = front;
    }

    /// The panels from left to right: the places of their heroes, - for a dead one.
    std::string panels() const {
        // Sorting by x gives the order on the screen, whatever the order of the children. Two
        // panels in one spot are joined, so they would not hide each other.
        std::map<float, std::string> seen;
        for (Node* child : battle.board.sceneNodes.status->children()) {
            auto* panel = dynamic_cast<StatusInfo*>(child);
            seen[child->position.x] += panel->hasOwner() ? ownerOf(panel) : "-";
        }
        std::string text;
        for (const auto& [x, owner] : seen) text += owner;
        return text;
    }
    std::string ownerOf(const StatusInfo* panel) const {
        for (int place = 0; place < 3; ++place) {
            // A dead hero may have left its place, so the cell is checked for a unit first.
            if (battle.at(place) && battle.at(place)->statusPanel == panel) return std::to_string(place);
        }
        return "?";
    }

    BattleTest battle{"H H H r"};
    Node* front = Director::main().runningScene()->add(make());
};

TEST_F(DisplayTest, TheDeadStandBehindTheLivingAlsoInTheNextRoom) {
    battle.board.drawStatus();
    EXPECT_EQ(panels(), "012");
    battle.at(0)->explode(nullptr, nullptr, 1 << 30, kPlainHit);
    // The order changes with the death itself, before any time passes. Drawing again later must
    // not bring the dead one back to the front.
    EXPECT_EQ(panels(), "12-");
    battle.pass(2);
    battle.board.drawStatus();
    EXPECT_EQ(panels(), "12-");
    battle.at(1)->explode(nullptr, nullptr, 1 << 30, kPlainHit);
    EXPECT_EQ(panels(), "2--");
}

TEST_F(DisplayTest, RoundsCountUpAndTheLastOneIsAnnounced) {
    struct {
        StageMode mode;
        int turnCount;
        const char* round;
        // One banner for each round and a second one for the last.
        int banners;
    } constexpr kCases[]{{StageMode::Adventure, 10, "1/10", 1},
                         {StageMode::Adventure, 1, "10/10", 2},
                         {StageMode::League, 1, "1/7", 1},
                         {StageMode::League, 7, "7/7", 2}};
    // The adventure counts its turns down: with a limit of 10 and 10 left it is round 10 - 10 + 1
    // = 1, with 1 left it is round 10. The league counts up to 7 and does not use this limit.
    stage().turnLimit = 10;
    Node* bar = battle.board.sceneNodes.uiTop->child("UILAYER");
    auto* shown = bar->add(make<engine::Label>("", engine::TextStyle{}));
    shown->name = "f_Text_timer_time";
    for (const auto& [mode, turnCount, round, banners] : kCases) {
        int played = 0;
        // Placed in front, this source sees each request before the others do. It must be removed
        // at the end of the round, because it refers to a counter that ends there.
        Layouts::main().sources.insert(Layouts::main().sources.begin(), [&played](const std::string& file) -> Layout {
            played += file.starts_with("Ingame_Scene/fx_text_turn");
            return {};
        });
        stage().mode = mode;
        stage().turnCount = turnCount;
        battle.board.showTurn();
        battle.pass(1);
        EXPECT_EQ(shown->text(), round);
        EXPECT_EQ(played, banners) << round;
        Layouts::main().sources.erase(Layouts::main().sources.begin());
    }
}

}  // namespace
