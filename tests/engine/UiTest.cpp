/*
 * Plays fingers on buttons, check boxes and scrolling views by feeding touches straight into the
 * director's input, then looks at clicks, positions and callbacks. A touch takes effect at once,
 * while scene changes, gliding and springing back need ticks. The fixture counts clicks in one
 * shared number, and the scrolling tests add a view whose rows each carry a button, so that taps
 * and drags compete for the same touch.
 */
#include <gtest/gtest.h>

#include "engine/scene/Director.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Widget.h"
#include "engine/view/Canvas.h"

using namespace engine;

namespace {

void ticks(int count) {
    for (; count > 0; --count) Director::main().tick();
}

struct UiTest : testing::Test {
    UiTest() {
        Director::main().replaceScene(make<Scene>());
        ticks(2);
        scene = Director::main().runningScene();
    }

    /// 100 x 40, counting its clicks.
    Widget* addWidget(Node* parent, Vec2 middle) {
        auto* widget = parent->add(make<Widget>());
        widget->size = {100, 40};
        widget->position = middle;
        widget->onClick = [this](Widget*) { ++clicks; };
        return widget;
    }

    /// Puts a finger down, leads it along, and tells how often something was clicked when it is lifted.
    int clicksAlong(std::initializer_list<Vec2> way) {
        // Reset here, so each call reports its own clicks only.
        clicks = 0;
        input.began(1, *way.begin());
        // The first point is sent once more as a move of no length, which must not count as a
        // drag.
        for (Vec2 point : way) input.moved(1, point);
        input.ended(1, *std::prev(way.end()));
        return clicks;
    }

    Input& input = Director::main().input;
    Scene* scene;
    int clicks = 0;
};

// Counts how often it is drawn, which shows the rows a visit leaves out.
struct Row : Node {
    explicit Row(int& drawn) : drawn(drawn) { size = {300, 100}; }
    void draw(Canvas&) override { ++drawn; }
    int& drawn;
};

// Takes all drawing and does nothing with it, so a scene can be visited without a screen.
struct Blind : Canvas {
    void quad(const Texture*, const std::array<Corner, 4>&) override {}
    void clip(Rect) override {}
    void unclip() override {}
};

/// A view of 300 x 200 at (0, 100) onto ten rows of 100, of which the topmost is row 9.
struct ScrollTest : UiTest {
    ScrollTest() {
        view->size = {300, 200};
        view->position = {0, 100};
        view->setInnerSize({300, 1000});
        for (int i = 0; i < 10; ++i) {
            Row* row = make<Row>(drawn);
            row->position.y = static_cast<float>(i * 100);
            row->name = "row" + std::to_string(i);
            view->inner->add(row);
            // The button covers the middle of its row, from 100 to 200 across and from 30 to 70
            // up.
            addWidget(row, {150, 50});
        }
    }
    float y() const { return view->inner->position.y; }

    // Set up after the base, whose constructor has already found the scene.
    ScrollView* view = scene->add(make<ScrollView>());
    int drawn = 0;
};

TEST_F(UiTest, ClicksWhenLiftedInside) {
    Widget* widget = addWidget(scene, {200, 200});
    // The widget reaches from (150, 180) to (250, 220), so the second point lies 10 above its
    // edge.
    const Vec2 inside{160, 190}, outside{200, 230};
    EXPECT_EQ(clicksAlong({inside}), 1);
    EXPECT_EQ(clicksAlong({outside, inside}), 0);
    EXPECT_EQ(clicksAlong({inside, outside}), 0);
    // Straying out is forgiven if the finger comes back before it is lifted.
    EXPECT_EQ(clicksAlong({inside, outside, inside}), 1);

    widget->opacity = 0;
    EXPECT_EQ(clicksAlong({inside}), 1) << "an unseen one takes taps";
    widget->enabled = false;
    EXPECT_EQ(clicksAlong({inside}), 0);
    widget->enabled = true;
    widget->scale = {0, 0};
    EXPECT_EQ(clicksAlong({inside}), 0) << "scaled to nothing it lies nowhere, not everywhere";
}

TEST_F(UiTest, SwallowingDecidesWhatLiesBelow) {
    addWidget(scene, {200, 200});
    Widget* above = addWidget(scene, {200, 200});
    EXPECT_EQ(clicksAlong({{200, 200}}), 1);
    above->enabled = false;
    // A disabled widget gives no click but still keeps the touch from the one below.
    EXPECT_EQ(clicksAlong({{200, 200}}), 0);
    above->enabled = true;
    above->swallowsTouches = false;
    // Without swallowing, both widgets click.
    EXPECT_EQ(clicksAlong({{200, 200}}), 2);
}

TEST_F(UiTest, ListenerMayRemoveWhatItStandsOn) {
    Node* popup = scene->add(make());
    Weak<Widget> widget = addWidget(popup, {200, 200});
    std::string log;
    // The callback removes its widget and clears itself while it is running. The captured text is
    // long enough to live on the heap, so reading it at the end would show if the callback had
    // been destroyed too early.
    widget->onClick = [&log, popup, mark = std::string("a text too long to be stored in place")](Widget* clicked) {
        popup->remove();
        Director::main().replaceScene(make<Scene>());
        clicked->onClick = nullptr;
        log = mark;
    };
    clicksAlong({{200, 200}});
    EXPECT_EQ(log, "a text too long to be stored in place");
    ticks(2);
    EXPECT_FALSE(widget);
}

TEST_F(UiTest, FingerLiftedWhileScenesChangeIsNoTap) {
    addWidget(scene, {200, 200});
    input.began(1, {200, 200});
    // The fade lasts 60 ticks, so the finger is lifted in the middle of the change.
    Director::main().replaceScene(make<Scene>(), fade(1));
    ticks(5);
    input.ended(1, {200, 200});
    EXPECT_EQ(clicks, 0);
    // Lets the change finish, so that it does not reach into the next test.
    ticks(70);
}

TEST_F(UiTest, CheckBoxTellsOfTapsOnly) {
    auto* box = scene->add(make<CheckBox>());
    box->size = {40, 40};
    std::string log;
    box->onChange = [&](bool selected) { log += selected ? "on " : "off "; };
    // Setting the value in code is not reported; the log therefore begins with the tap that turns
    // it off.
    box->selected = true;
    clicksAlong({{5, 5}});
    clicksAlong({{5, 5}});
    EXPECT_EQ(log, "off on ");
}

TEST_F(ScrollTest, TakesOverADragThatBeganOnAButton) {
    // View height 200 less content height 1000.
    EXPECT_EQ(y(), -800) << "starts at the top";
    // A move of 8 still counts as a tap.
    EXPECT_EQ(clicksAlong({{150, 250}, {150, 258}}), 1) << "a finger is never quite still";
    EXPECT_EQ(y(), -800);
    EXPECT_EQ(clicksAlong({{150, 150}, {150, 165}, {150, 215}, {150, 165}}), 0);
    // The move of 15 hands the touch to the view, and only what follows scrolls: from 165 to 215
    // is 50, which takes -800 to -750.
    EXPECT_EQ(clicksAlong({{150, 150}, {150, 165}, {150, 215}}), 0);
    EXPECT_EQ(y(), -750);
}

TEST_F(ScrollTest, DragReachesItThroughAWidgetThatDoesNotSwallow) {
    Widget* above = addWidget(scene, {150, 200});
    clicksAlong({{150, 200}, {150, 215}, {150, 265}});
    // The widget on top swallows the touch, so the view does not learn of the drag.
    EXPECT_EQ(y(), -800);
    above->swallowsTouches = false;
    EXPECT_EQ(clicksAlong({{150, 200}, {150, 215}, {150, 265}}), 0);
    EXPECT_EQ(y(), -750);
}

TEST_F(ScrollTest, ClipsTouchesAndRows) {
    EXPECT_EQ(clicksAlong({{150, 250}}), 1);
    EXPECT_EQ(clicksAlong({{150, 50}}), 0) << "row 7 lies below the view";
    // The view now shows the content from 350 to 550, which touches rows 3, 4 and 5.
    view->jumpTo(-350);
    Blind canvas;
    scene->visit(canvas);
    EXPECT_EQ(drawn, 3) << "of ten rows";
}

TEST_F(ScrollTest, GlidesOnAndSpringsBack) {
    std::string rests;
    view->onRest = [&](bool beyondTop) { rests += beyondTop ? "top " : "inside "; };
    // The first move of 11 makes the touch a drag and the second carries it on; the tick lets time
    // pass before the finger is lifted.
    const auto flick = [&](float way) {
        input.began(1, {150, 200});
        input.moved(1, {150, 200 + std::copysign(11.0f, way)});
        input.moved(1, {150, 200 + way});
        ticks(1);
        input.ended(1, {150, 200 + way});
    };
    flick(40);
    const float lifted = y();
    ticks(200);
    EXPECT_GT(y(), lifted + 50);
    EXPECT_LT(y(), 0);

    view->jumpToTop();
    // At the top the content is pulled down past its limit and has to return to it.
    flick(-90);
    EXPECT_LT(y(), -800);
    ticks(200);
    EXPECT_EQ(y(), -800);

    view->jumpToBottom();
    flick(90);
    EXPECT_GT(y(), 0);
    ticks(200);
    EXPECT_EQ(y(), 0);
    clicksAlong({{150, 250}});
    ticks(5);
    // One word for each flick: the first comes to rest within the content, the second was beyond
    // the top, the third beyond the bottom, which counts as inside.
    EXPECT_EQ(rests, "inside top inside ") << "a tap moves nothing";
}

TEST_F(ScrollTest, GrowingContentKeepsItsPlaceBelowTheTop) {
    view->jumpTo(-700);
    view->setInnerSize({300, 1500});
    // The view stood 100 below the top, at -700 instead of -800. With the new height the top is at
    // 200 - 1500 = -1300, so the same distance gives -1200.
    EXPECT_EQ(y(), -1200);
    view->setInnerSize({10, 10});
    // Content smaller than the view is widened to the view's size, which leaves nothing to scroll.
    EXPECT_EQ(view->inner->size, view->size);
    EXPECT_EQ(y(), 0);
    EXPECT_EQ(view->part("row3"), view->inner->child("row3"));
}

}  // namespace
