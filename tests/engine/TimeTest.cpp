/*
 * Checks the timing of acts, which are coroutines run by an owner and moved on by the clock, and
 * of the node movements built on them. A started act does nothing until the next tick, so the
 * counts below are one more than the length of the wait, at 60 ticks a second. The tests step the
 * clock directly, except for the one that feeds the director with frame times.
 */
#include <gtest/gtest.h>

#include <memory>

#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"

using namespace engine;

namespace {

void ticks(int count) {
    for (; count > 0; --count) Clock::main().tick();
}

// The log is held by reference across the wait, so it must outlive the act.
Act note(std::string& log, char first, float seconds, char second) {
    log += first;
    co_await wait(seconds);
    log += second;
}

// The second note starts only when the first is finished, but within the same tick.
Act twice(std::string& log) {
    co_await note(log, 'a', 0.1f, 'b');
    co_await note(log, 'c', 0.1f, 'd');
}

TEST(Time, ActReadsFromTopToBottom) {
    ActOwner owner;
    std::string log;
    owner.run(twice(log));
    EXPECT_EQ(log, "");
    ticks(1);
    EXPECT_EQ(log, "a");
    ticks(6);
    // The wait of 0.1 seconds takes six ticks; b and c then appear together.
    EXPECT_EQ(log, "abc");
    ticks(6);
    EXPECT_EQ(log, "abcd");
}

// The first act starts in tick 1 and waits 12 ticks; the second starts in tick 7 and waits 6. Both
// are due in tick 13, where the earlier start goes first.
TEST(Time, ActsDueTogetherRunInTheOrderOfTheirStart) {
    ActOwner owner;
    std::string log;
    owner.run(note(log, '1', 0.2f, 'x'));
    ticks(6);
    owner.run(note(log, '2', 0.1f, 'y'));
    ticks(7);
    EXPECT_EQ(log, "12xy");
}

TEST(Time, NamedActReplacesTheOneBefore) {
    ActOwner owner;
    int pings = 0;
    owner.run(after(0.1f, [&] { pings += 1; }), "ping");
    owner.run(after(0.2f, [&] { pings += 10; }), "ping");
    ticks(30);
    // Had the first act survived, the sum would be 11.
    EXPECT_EQ(pings, 10);
}

// Destroying the owner does not cut off the running code: the second step still counts. The act
// ends at the wait, so the third does not.
Act endOwner(std::unique_ptr<ActOwner>& owner, int& steps) {
    ++steps;
    owner.reset();
    ++steps;
    co_await nextTick();
    ++steps;
}

// Ends along with the act it waits for, so its own step is not reached.
Act callEndOwner(std::unique_ptr<ActOwner>& owner, int& steps) {
    co_await endOwner(owner, steps);
    ++steps;
}

TEST(Time, ActThatRemovesItsOwnerEndsAtItsNextWait) {
    auto owner = std::make_unique<ActOwner>();
    int steps = 0, others = 0;
    owner->run(callEndOwner(owner, steps));
    owner->run(every(0.01f, [&] { ++others; }));
    ticks(5);
    EXPECT_EQ(steps, 2);
    // The second act belonged to the same owner and was gone before its first turn.
    EXPECT_EQ(others, 0);
}

// Two seconds are fed in as frames of different lengths and must give 120 ticks each time; one
// more or less is allowed for rounding.
TEST(Time, FrameRateDoesNotChangeTheNumberOfTicks) {
    for (int rate : {60, 20, 7}) {
        const long start = Clock::main().now();
        for (int frame = 0; frame < rate * 2; ++frame) Director::main().advance(1.0f / static_cast<float>(rate));
        EXPECT_NEAR(Clock::main().now() - start, 120, 1) << rate;
    }
}

TEST(Tween, EndsExactlyOnItsTarget) {
    struct {
        const char* name;
        std::function<Act(Weak<Node>)> act;
        Vec2 halfway;
    } const cases[] = {
        {"move", [](Weak<Node> n) { return moveTo(n, {100, 0}, 0.2f); }, {50, 0}},
        {"ease in", [](Weak<Node> n) { return moveBy(n, {100, 0}, 0.2f, easeIn(2)); }, {25, 0}},
        {"ease in and out", [](Weak<Node> n) { return moveBy(n, {100, 0}, 0.2f, easeInOut(3)); }, {50, 0}},
        {"jump", [](Weak<Node> n) { return jumpTo(n, {100, 0}, 0.2f, 40); }, {50, 40}},
        {"curve", [](Weak<Node> n) { return curveTo(n, {0, 80}, {100, 80}, {100, 0}, 0.2f); }, {50, 60}},
    };
    for (auto& c : cases) {
        Node node;
        // Declared after the node, so the acts go before the node they move.
        ActOwner board;
        board.run(c.act(&node));
        ticks(7);
        EXPECT_NEAR(node.position.x, c.halfway.x, 1e-3) << c.name;
        EXPECT_NEAR(node.position.y, c.halfway.y, 1e-3) << c.name;
        ticks(6);
        EXPECT_EQ(node.position, (Vec2{100, 0})) << c.name;
    }
}

}  // namespace
