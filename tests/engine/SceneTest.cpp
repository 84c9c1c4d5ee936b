/*
 * Checks the order in which scenes and nodes are told of changes, how long nodes and their acts
 * live, where nodes lie and who receives a touch. Most tests write short marks into a string as
 * things happen and compare the whole string, so that a wrong order fails as well as a missing
 * call. Scene changes and acts need ticks to take effect, while places and touches are answered at
 * once. The tests share one director, so the fixture puts a new scene on stage for each of its
 * tests.
 */
#include <gtest/gtest.h>

#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"

using namespace engine;

namespace {

void ticks(int count) {
    for (; count > 0; --count) Director::main().tick();
}

// Writes its letter and a sign for each hook: + on entering, ! when shown, ? on leaving, - on
// exit. It keeps only a reference to the log, so the log must outlive the scene.
struct Logged : Scene {
    Logged(std::string& log, char name) : log(log), mark(name) {}
    void onEnter() override { log += {mark, '+'}; }
    void onShown() override { log += {mark, '!'}; }
    void onLeaving() override { log += {mark, '?'}; }
    void onExit() override { log += {mark, '-'}; }
    std::string& log;
    char mark;
};

TEST(Director, HooksOfASceneChange) {
    std::string log;
    Director& director = Director::main();
    director.replaceScene(make<Logged>(log, 'a'));
    ticks(2);
    // Drops the marks of a's own arrival, so the log holds the next change only.
    log.clear();

    // Replaced again before any tick, so x does not enter and leaves no mark.
    director.replaceScene(make<Logged>(log, 'x'));
    Scene* b = make<Logged>(log, 'b');
    director.replaceScene(b);
    EXPECT_NE(director.runningScene(), b) << "the caller goes on with the old scene";
    ticks(2);
    EXPECT_EQ(log, "a?a-b+b!") << "the last call wins";

    log.clear();
    Scene* c = make<Logged>(log, 'c');
    // With a fade the incoming scene enters before the old one is told to leave, and both are
    // there until it ends. At 60 ticks a second 0.3 seconds are 18 ticks, so the 30 below are
    // enough.
    director.replaceScene(c, fade(0.3f));
    ticks(2);
    EXPECT_EQ(director.runningScene(), c) << "lookups during the change find the incoming scene";
    EXPECT_EQ(log, "c+b?");
    ticks(30);
    EXPECT_EQ(log, "c+b?b-c!");
    // Takes c off the stage while the log it writes to still exists.
    director.replaceScene(make<Scene>());
    ticks(2);
}

struct NodeTest : testing::Test {
    NodeTest() {
        Director::main().replaceScene(make<Scene>());
        ticks(1);
        scene = Director::main().runningScene();
    }
    Scene* scene;
};

// The act is started on a node that is not yet on stage and counts only from there. One tick
// starts it and 0.05 seconds are three more, so four ticks give the first call. After the move
// three ticks give the second; had the act started over, it would need four.
TEST_F(NodeTest, ActsWaitForTheStageAndSurviveANewParent) {
    Node* layer = scene->add(make());
    Node* unit = make();
    int calls = 0;
    unit->run(every(0.05f, [&] { ++calls; }));
    Node* holder = make();
    holder->add(unit);
    layer->add(holder);
    ticks(4);
    EXPECT_EQ(calls, 1);
    unit->moveTo(scene);
    ticks(3);
    EXPECT_EQ(calls, 2);
    unit->remove();
    ticks(10);
    EXPECT_EQ(calls, 2);
}

// The callback belongs to the node it removes, so the node must last until that callback has
// returned. The weak pointer shows it gone once the tick is over.
TEST_F(NodeTest, RemovedNodeLivesUntilTheEndOfTheTick) {
    Weak<Node> node = scene->add(make());
    std::string log;
    node->run(after(0.05f, [&] {
        node->remove();
        log = node ? "alive" : "gone";
    }));
    ticks(4);
    EXPECT_EQ(log, "alive");
    EXPECT_FALSE(node);
    // A node that is never added anywhere goes the same way, so a new one must find its parent
    // before the tick ends.
    Weak<Node> never = make();
    ticks(1);
    EXPECT_FALSE(never);
}

// The node leaves in the middle of its own entering, when its child has yet to be dealt with. The
// child is added first so that both arrive together, and no tick passes before the check.
TEST_F(NodeTest, NodeThatRemovesItselfOnEnteringTakesItsChildrenAlong) {
    struct Shy : Node {
        void onEnter() override { remove(); }
    };
    Node* child = make();
    Node* shy = make<Shy>();
    shy->add(child);
    scene->add(shy);
    EXPECT_FALSE(child->onStage());
}

TEST_F(NodeTest, PlacesFollowAnchorScaleAndTurn) {
    Node* box = scene->add(make());
    box->size = {100, 40};
    box->anchor = {0.5f, 0.5f};
    box->position = {200, 300};
    box->scale = {2, 1};
    // Scaled to 200 x 40 around its middle (200, 300), the box begins at (100, 280).
    EXPECT_EQ(box->box(), (Rect{{100, 280}, {200, 40}}));
    Node* inner = box->add(make());
    inner->position = {100, 40};
    // Children are placed from the lower left corner of the box and scaled with it: 100 + 2 * 100
    // = 300 and 280 + 40 = 320.
    EXPECT_EQ(inner->toWorld({}), (Vec2{300, 320}));
    box->scale = {1, 1};
    box->rotation = 90;
    // From the anchor the child lies at (50, 20); a quarter turn clockwise makes that (20, -50),
    // which added to (200, 300) gives (220, 250).
    const Vec2 turned = inner->toWorld({});
    EXPECT_NEAR(turned.x, 220, 1e-3);
    EXPECT_NEAR(turned.y, 250, 1e-3) << "clockwise";
    EXPECT_NEAR(inner->toLocal(turned).x, 0, 1e-3);
}

TEST_F(NodeTest, TouchGoesFromTopToBottomUntilSwallowed) {
    std::string log;
    // Notes its mark when a touch begins and the mark with a ' when it ends. What it returns from
    // the first call decides whether it claims the touch.
    const auto listener = [&](const char* mark, bool claims, bool swallows, int priority = 0) {
        return TouchListener{[=, &log](const Touch&) {
                                 log += mark;
                                 return claims;
                             },
                             {},
                             [=, &log](const Touch&) { log += std::string(mark) + "'"; },
                             {},
                             swallows,
                             priority};
    };
    scene->add(make(), 1)->listen(listener("under", true, true));
    Node* hidden = scene->add(make(), 9);
    hidden->listen(listener("hidden", true, true));
    hidden->visible = false;
    scene->add(make(), 3)->listen(listener("top ", true, false));
    scene->add(make(), 2)->listen(listener("deaf ", false, true));
    scene->listen(listener("scene", true, true));
    // The priority of -255 puts it first although its node lies lowest among the siblings.
    scene->add(make(), 0)->listen(listener("guide ", true, false, -255));
    Director::main().input.began(1, {5, 5});
    // After the guide the order goes by depth. The deaf one does not claim the touch, so its wish
    // to swallow has no effect; the one under it claims and swallows, so the scene hears nothing.
    // The hidden node is passed over despite its depth of 9.
    EXPECT_EQ(log, "guide top deaf under");
    log.clear();
    Director::main().input.ended(1, {5, 5});
    // Only those that claimed the beginning hear of the end, so the deaf one is missing.
    EXPECT_EQ(log, "guide 'top 'under'");
}

}  // namespace
