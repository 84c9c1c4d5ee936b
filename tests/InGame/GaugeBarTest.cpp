/*
 * Checks how a gauge bar moves to a new rate, by the widths of its visible pieces. In a fall the
 * bar jumps and a shadow shrinks after it; in a rise the shadow jumps and the bar grows into it,
 * if the type has a shadow for that. Counted callbacks tell when a change is over.
 */
#include "Classes/InGame/Effect/GaugeBar.h"
#include "tests/Util/UiKit.h"

using namespace engine;
using RV::GaugeBar;

namespace {

/// Every picture is 100 points wide.
struct GaugeBarTest : UiKit {
    void show(int type, float rate) {
        gauge = scene->add(GaugeBar::createWithType(type));
        gauge->setRateImmediately(rate);
        gauge->setCallback([this] { ++calls; });
    }

    /// The pieces in sight of the bar or, below it, of its shadow.
    enum Layer { Shadow = 1, Bar = 2 };
    std::vector<Node*> pieces(Layer layer) const {
        std::vector<Node*> seen;
        for (Node* strip : gauge->children()) {
            if (strip->z() != layer || !strip->visible) continue;
            for (Node* piece : strip->children()) {
                if (piece->visible) seen.push_back(piece);
            }
        }
        return seen;
    }
    float length(Layer layer) const {
        const auto seen = pieces(layer);
        // The middle piece is the one that stretches: index 1 of three, or 0 when the ends are
        // hidden.
        return seen.empty() ? 0 : seen[seen.size() / 2]->size.width;
    }

    GaugeBar* gauge = nullptr;
    int calls = 0;
};

TEST_F(GaugeBarTest, AFallLeavesAShadowThatShrinks) {
    show(1, 1);
    gauge->setRate(0.5f);
    EXPECT_EQ(length(Bar), 50);
    // The shadow loses 2 points a tick: 100 to 80 in 10 ticks, and it meets the bar at 50 after
    // 25.
    ticks(10);
    EXPECT_NEAR(length(Shadow), 80, 0.1f);
    EXPECT_EQ(calls, 0);
    ticks(20);
    EXPECT_EQ(length(Shadow), 0);
    EXPECT_EQ(calls, 1);
}

TEST_F(GaugeBarTest, ARiseIsFilledUpAndMayTurn) {
    show(5, 0);
    gauge->setRate(0.8f);
    EXPECT_EQ(length(Shadow), 80);
    ticks(10);
    EXPECT_NEAR(length(Bar), 20, 0.1f);

    // Cuts off the rise while the bar is at 20. The interrupted change does not call back; only
    // the fall that replaces it does.
    gauge->setRate(0.4f);
    EXPECT_EQ(length(Bar), 40);
    EXPECT_EQ(length(Shadow), 80);
    ticks(30);
    EXPECT_EQ(length(Bar), 40);
    EXPECT_EQ(length(Shadow), 0);
    EXPECT_EQ(calls, 1);
}

TEST_F(GaugeBarTest, CallsBackAtOnceOnlyWhenNothingChanges) {
    show(3, 0.5f);
    gauge->setRate(0.7f);
    ticks(30);
    EXPECT_EQ(length(Bar), 70) << "without a shadow for it, a rise is a jump";
    EXPECT_EQ(calls, 0);
    gauge->setRate(0.7f);
    // The callback is used up by the first call, so repeating the same rate does not bring
    // another.
    gauge->setRate(0.7f);
    EXPECT_EQ(calls, 1);
}

TEST_F(GaugeBarTest, ABossKeepsItsRateInEveryLook) {
    show(7, 1);
    gauge->setRate(-0.2f);
    EXPECT_EQ(pieces(Bar).size(), 1u) << "an empty bar has no ends";
    gauge->setRate(0.25f);
    ASSERT_EQ(pieces(Bar).size(), 3u);
    // The right end follows a left end of 100 points and a middle of 25.
    EXPECT_EQ(pieces(Bar)[2]->position.x, 125);

    gauge->setRate(0.1f);
    gauge->changeType(8);
    EXPECT_EQ(length(Bar), 10);
    ticks(2);
    EXPECT_EQ(calls, 1) << "whoever waits for the change goes on";
}

}  // namespace
