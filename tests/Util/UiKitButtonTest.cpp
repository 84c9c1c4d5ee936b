/*
 * Checks what counts as a tap on a button, and how scenes move while one takes the place of
 * another. The button tests send single finger events to the director and count the callbacks. The
 * transition tests note a scene's x after each tick and compare chosen samples with the expected
 * curve, so they depend on the length of a tick.
 */
#include "Classes/Util/Button.h"
#include "Classes/Util/Transitions.h"
#include "tests/Util/UiKit.h"

namespace RV {
namespace {

struct ButtonKit : UiKit {
    ButtonKit() {
        // With the button at (100, 100) the row covers x from 100 to 300 and y from 100 to 160.
        // The points in the tests rest on this.
        row = make<ColorLayer>(kWhite, Size{200, 60});
        button = scene->add(kx::Button2::create(row, [this] { ++taps; }));
        button->position = {100, 100};
    }
    void drag(Vec2 from, Vec2 to) {
        director.input.began(1, from);
        director.input.moved(1, to);
        director.input.ended(1, to);
    }

    Node* row;
    kx::Button2* button;
    int taps = 0;
};

TEST_F(ButtonKit, OnlyAFingerThatStaysIsATap) {
    // The third case moves by just 2 points, so it is leaving the button at x = 300 that spoils
    // the tap, not the distance.
    const struct {
        const char* what;
        Vec2 from, to;
        int taps;
    } cases[] = {{"3 points", {200, 130}, {203, 130}, 1},
                 {"5 points", {200, 130}, {205, 130}, 0},
                 {"out by 2 points", {299, 130}, {301, 130}, 0},
                 {"beside it", {310, 130}, {310, 130}, 0}};
    for (const auto& expected : cases) {
        taps = 0;
        drag(expected.from, expected.to);
        EXPECT_EQ(taps, expected.taps) << expected.what;
    }

    taps = 0;
    director.input.began(1, {200, 130});
    director.input.moved(1, {210, 130});
    director.input.moved(1, {200, 130});
    director.input.ended(1, {200, 130});
    EXPECT_EQ(taps, 0) << "a drag that comes back";
}

TEST_F(ButtonKit, SecondFingerIsRefused) {
    director.input.began(1, {200, 130});
    director.input.began(2, {250, 130});
    director.input.ended(2, {250, 130});
    EXPECT_EQ(taps, 0);
    director.input.ended(1, {200, 130});
    EXPECT_EQ(taps, 1);
}

TEST_F(ButtonKit, TapEndsInsideItsScrollView) {
    Node* view = scene->add(make());
    // The view ends at y = 120 and the button at 160, so a finger at 121 is still on the button
    // but outside the view.
    view->size = {640, 120};
    button->setUIScrollView(view);
    drag({200, 119}, {200, 121});
    EXPECT_EQ(taps, 0);
    drag({200, 119}, {200, 118});
    EXPECT_EQ(taps, 1);
}

TEST_F(ButtonKit, SwitchedOffItLetsTouchesThroughUnlessToldOtherwise) {
    for (const bool swallows : {false, true}) {
        // This removes the kit's own button as well, so it must not be used in this test.
        scene->removeChildren();
        int below = 0, above = 0;
        Widget* widget = scene->add(make<Widget>());
        widget->size = {500, 500};
        setCallback(widget, [&] { ++below; });
        Sprite *normal = Sprite::create("normal"), *off = Sprite::create("off");
        auto* top = scene->add(kx::Button::buttonWithSprite(
            normal, nullptr, off, [&] { ++above; }, swallows));
        top->position = {100, 100};
        top->setOff();
        EXPECT_TRUE(off->visible && !normal->visible);
        tap(top);
        EXPECT_EQ(above, 0);
        EXPECT_EQ(below, swallows ? 0 : 1);
        top->setOn();
        EXPECT_TRUE(normal->visible && !off->visible);
        tap(top);
        EXPECT_EQ(above, 1);
    }
}

TEST_F(ButtonKit, TapMayRemoveTheButton) {
    // The callback replaces itself while it runs and then still uses its captured this, so the
    // button has to keep it alive until it returns. One tap counted also shows that the listener
    // takes the place of the one given to create.
    button->addClickEventListener([this] {
        button->remove();
        button->addClickEventListener({});
        ++taps;
    });
    drag({200, 130}, {200, 130});
    EXPECT_EQ(taps, 1);
}

struct TransitionKit : UiKit {
    /// Starts a change, and gives the position of one of the two scenes after each tick.
    std::vector<float> watch(Transition transition, bool incoming) {
        Weak<Scene> next = make<Scene>();
        // Weak, because the old scene may go away before the change is over; from then on nothing
        // is noted.
        Weak<Node> moving = incoming ? next.get() : scene;
        director.replaceScene(next, std::move(transition));
        std::vector<float> way;
        do {
            ticks(1);
            if (moving) way.push_back(moving->position.x);
        } while (director.isChangingScene());
        EXPECT_EQ(next->position, Vec2{});
        return way;
    }
    const float width = director.visibleArea().size.width;
};

TEST_F(TransitionKit, SlidesInAndBounces) {
    const std::vector<float> way = watch(TransitionMoveInAndBounceL(0.1f), true);
    // At 60 ticks a second 0.3 s are 18 steps, and the starting place is noted too.
    EXPECT_EQ(way.size(), 19u) << "0.3 s";
    EXPECT_EQ(way[0], -width);
    EXPECT_FLOAT_EQ(way[6], 0);
    EXPECT_FLOAT_EQ(way[12], -10);
    // Halfway through the first 6 steps the eased progress is the root of 0.5, about 0.71, which
    // leaves about 0.29 of the width.
    EXPECT_FLOAT_EQ(way[3], -width * (1 - std::sqrt(0.5f))) << "eased";
}

TEST_F(TransitionKit, SlidesTheOldSceneOut) {
    const std::vector<float> left = watch(TransitionMoveOutL(0.1f), false);
    ASSERT_EQ(left.size(), 6u);
    // Here the progress is squared: half the time gives 0.5 * 0.5, a quarter of the way.
    EXPECT_FLOAT_EQ(left[3], -width / 4);
    // The first change replaced the scene, and watch follows whichever one this member points to.
    scene = director.runningScene();
    const std::vector<float> right = watch(TransitionMoveOutR(0.1f), false);
    EXPECT_FLOAT_EQ(right[3], width / 2) << "twice the width";
}

}  // namespace
}  // namespace RV
