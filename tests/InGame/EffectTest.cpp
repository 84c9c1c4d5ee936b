/*
 * Checks how long effects live, when their callbacks run and where they appear. Time moves in
 * ticks, one for each frame of the only animation, and weak pointers tell whether a node is still
 * there.
 */
#include "Classes/InGame/Board/BoardCell.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "tests/Util/UiKit.h"

using namespace engine;
using RV::EffectCS;

namespace {

/// There is one animation, of 20 frames.
struct EffectTest : UiKit {
    EffectTest() {
        layouts["animation/cha_001/hit.csb"];
        // Effects without a parent of their own go to this layer.
        EffectCS::boardLayer = []() -> Node* { return Director::main().runningScene(); };
    }

    Weak<Node> node;
    int calls = 0;
    EffectCS::Done count = [this] {
        ++calls;
        EXPECT_TRUE(node && node->parent()) << "the callback may still use the node";
    };
};

TEST_F(EffectTest, OnceGoesAfterItsCallback) {
    node = EffectCS::once("cha_001", "hit", scene, {3, 4}, count);
    EXPECT_EQ(node->position, (Vec2{3, 4}));
    ticks(19);
    EXPECT_EQ(calls, 0);
    // The animation has 20 frames, so nothing is due after 19 ticks; after 21 the callback has run
    // and the node is gone.
    ticks(2);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(node);
}

TEST_F(EffectTest, OthersStay) {
    node = EffectCS::create("cha_001", "hit", scene, {}, count);
    const Weak<Node> looping = EffectCS::create("cha_001", "hit", scene, {});
    int passes = 0;
    EffectCS::effectLoop("animation/cha_001", "hit", scene, {}, [&] { ++passes; });
    ticks(70);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(node && looping);
    // 70 ticks hold three full passes of 20 frames. The plain effect reports only its first end,
    // and both nodes stay.
    EXPECT_EQ(passes, 3);
}

TEST_F(EffectTest, NobodyWaitsForMissingArt) {
    node = EffectCS::effect("Ingame_Node", "nothing", {1, 2}, count);
    ASSERT_TRUE(node);
    EXPECT_EQ(node->parent(), scene) << "the board's effect layer";
    // Even without art the callback waits for a later tick, so the caller has the node in hand by
    // then.
    EXPECT_EQ(calls, 0);
    ticks(2);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(node);
    EXPECT_EQ(EffectCS::once("", scene, {}), nullptr);
}

TEST_F(EffectTest, TextsRiseAboveTheirCell) {
    layouts["Ingame_Node/fx_text_common_1.csb"] = {"Text_GET_MESSAGE"};
    const RV::BoardCell cell(nullptr, 0, 0, {100, 100});
    Node* message = EffectCS::addLabel(&cell, "+3");
    // The text starts 51 above the middle of its cell.
    EXPECT_EQ(message->position, (Vec2{100, 151}));
    EXPECT_EQ(message->child<Label>("Text_GET_MESSAGE")->text(), "+3");
    EXPECT_EQ(EffectCS::addLabel(nullptr, "+3"), nullptr);

    node = EffectCS::labelDefense(scene, {10, 20});
    ticks(46);
    // It has risen from 20 to about 45.
    EXPECT_NEAR(node->position.y, 45, 1);
    ticks(50);
    EXPECT_FALSE(node);
}

}  // namespace
