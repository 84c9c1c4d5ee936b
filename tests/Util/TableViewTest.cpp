/*
 * Drives a scrolling list with simulated touches and checks where its rows come to rest. Each test
 * fills a fresh view, sends touches straight to the director's input and lets ticks pass, then
 * reads the position of the first row. Rows lie 110 apart, so that one position tells how far the
 * list has been scrolled; unscrolled, it is 400 - 100 = 300.
 */
#include <gmock/gmock.h>

#include "Classes/Util/TableView.h"
#include "tests/Util/UiKit.h"

using namespace engine;
using testing::ElementsAre;
using testing::FloatNear;

namespace {

struct Row : kx::TableNode {
    Row(int id, int& tapped) : id(id), tapped(tapped) { size = {200, 100}; }
    bool touchEnded(const Touch& touch) override {
        // The base class decides whether the touch was a tap on this row; the row only notes its
        // number.
        const bool hit = TableNode::touchEnded(touch);
        if (hit) tapped = id;
        return hit;
    }
    int id;
    int& tapped;
};

/// A view of 400 points with rows of 100 and gaps of 10.
struct TableViewTest : UiKit {
    void fill(int count) {
        scene->removeChildren();
        view = scene->add(make<kx::TableView>(Size{200, 400}));
        view->setGap(10);
        for (int i = 0; i < count; ++i) view->push_back(make<Row>(i, tapped));
    }
    // The first height presses, the following ones move and the last lets go. A single height is
    // therefore a plain tap. No tick passes in between.
    void drag(std::initializer_list<float> heights) {
        Input& input = director.input;
        input.began(0, {50, *heights.begin()});
        for (const float* y = heights.begin() + 1; y < heights.end(); ++y) input.moved(0, {50, *y});
        input.ended(0, {50, *(heights.end() - 1)});
    }
    float first() const { return view->childAtFirst()->position.y; }

    kx::TableView* view = nullptr;
    int tapped = -1;
};

TEST_F(TableViewTest, StacksRowsFromTheTopAndFindsTheTappedOne) {
    fill(3);
    // Three rows and two gaps make 300 + 20 = 320. The rows start at 300, 190 and 80, so a tap at
    // 240 falls on the second.
    EXPECT_EQ(view->getHeight(), 320);
    EXPECT_EQ(first(), 300);
    EXPECT_EQ(view->childAtLast()->position.y, 80);
    drag({240});
    EXPECT_EQ(tapped, 1);
}

TEST_F(TableViewTest, TouchThatIsTakenAwayIsNoTap) {
    fill(3);
    director.input.began(0, {50, 240});
    director.input.cancelled(0);
    EXPECT_EQ(tapped, -1);
}

TEST_F(TableViewTest, GoesOnAtItsSpeedAndSlowsDown) {
    fill(20);
    drag({100, 200, 210});
    std::vector<float> ways;
    for (float before = first(); ways.size() < 5; before = first()) {
        ticks(1);
        ways.push_back(first() - before);
    }
    // The last move was 10 points, which becomes the speed and drops by 3 each tick. The glide
    // adds 22 to the 110 points of the drag.
    EXPECT_THAT(ways, ElementsAre(10, 7, 4, 1, 0));
    ticks(60);
    EXPECT_EQ(first(), 300 + 110 + 22);
}

TEST_F(TableViewTest, StaysWhereItIsSent) {
    fill(20);
    const std::pair<std::function<void()>, float> ways[] = {
        {[&] { view->moveToContentTop(5); }, 850},
        {[&] { view->moveToContentBot(5); }, 550},
        {[&] {
             view->moveToPos({0, -700});
         },
         700},
        {[&] { view->nodeToTop(5); }, 850},
    };
    for (const auto& [send, place] : ways) {
        // The flick leaves the list gliding when it is sent away, so the check also shows that the
        // glide was stopped.
        drag({100, 130, 160});
        ticks(2);
        send();
        ticks(60);
        EXPECT_THAT(first(), FloatNear(place, 0.01f));
    }
}

struct Pull {
    int rows;
    std::initializer_list<float> drag;
    float first;
};

TEST_F(TableViewTest, ComesBackWhenItLeavesAPartOfTheViewEmpty) {
    const Pull pulls[] = {
        {20, {200, 150}, 300},   // down from the top
        {20, {10, 1900}, 2090},  // up beyond the last row
        {2, {200, 150}, 300},    // a short list always ends at the top
        {2, {200, 350}, 300},
    };
    for (const Pull& pull : pulls) {
        fill(pull.rows);
        drag(pull.drag);
        ticks(60);
        EXPECT_THAT(first(), FloatNear(pull.first, 0.01f)) << pull.rows << " rows";
    }
}

TEST_F(TableViewTest, RowsCloseUpWhenOneGoesEvenUnderAFinger) {
    fill(6);
    view->removeNodeWithAnimation(view->childAtIndex(1));
    director.input.began(0, {50, 100});
    ticks(5);
    director.input.moved(0, {50, 120});
    ticks(30);
    ASSERT_EQ(view->childrenCount(), 5);
    // The finger moved 20 points, so the first row stands at 320 and the next one, having closed
    // the gap, 110 below it at 210.
    EXPECT_THAT(first(), FloatNear(320, 0.01f));
    EXPECT_THAT(view->childAtIndex(1)->position.y, FloatNear(210, 0.01f));
    director.input.ended(0, {50, 120});

    view->removeNode(view->childAtIndex(1));
    view->rearrangeChildren();
    EXPECT_THAT(view->childAtIndex(1)->position.y, FloatNear(210, 0.01f));
}

TEST_F(TableViewTest, TheBarShowsWhichPartIsInSight) {
    // The names are shared by all views, so they are set just for this fill and emptied right
    // after, or later views would get a bar too.
    kx::TableView::_scrollBarNames = {"top", "bottom", "middle", "thumb top", "thumb bottom", "thumb"};
    fill(8);  // 870 points
    kx::TableView::_scrollBarNames = {};
    const Node* bar = view->children().back();
    const Node *thumbTop = bar->children()[3], *thumbBottom = bar->children()[4];
    EXPECT_EQ(bar->opacity, 0);
    EXPECT_EQ(thumbTop->box().top(), 400);

    director.input.began(0, {50, 10});
    // The move of 470 points is exactly 870 - 400, the end of the list. The thumb covers the
    // visible share, 400 of 870, so its top stands near 184 and its bottom at 0.
    director.input.moved(0, {50, 480});
    ticks(30);
    EXPECT_EQ(bar->opacity, 255);
    EXPECT_NEAR(thumbTop->box().top(), 400.0f * 400 / 870, 0.1f);
    EXPECT_NEAR(thumbBottom->position.y, 0, 0.1f);
    director.input.ended(0, {50, 480});
    ticks(60);
    EXPECT_EQ(bar->opacity, 0);
}

}  // namespace
