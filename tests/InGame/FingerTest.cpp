/*
 * Plays whole battles with a random finger until they end, to find input that leaves the battle
 * stuck. The seed chooses the stage and feeds both the play and the finger. The loop lets a random
 * pause go by, has the finger do one thing, and measures how long the turn count has stood still.
 * Every choice of the finger comes from its one generator, so the order of the draws decides all
 * that follows.
 */
#include <cstdlib>
#include <random>

#include "tests/InGame/CastStage.h"
#include "tests/InGame/StagePlay.h"

using namespace RV;

namespace {

/// A finger that tries everything, at any moment: it draws chains, lets go or is called away, uses skills, aims, and
/// touches where there is nothing.
class Finger {
 public:
    explicit Finger(int seed) : chance_(static_cast<unsigned>(seed)) {}

    void play() {
        const Board& board = *currentBoard();
        if (board.cells().empty() || draw(8) == 0) return touchAnywhere();
        const auto* hero = dynamic_cast<BlockChar*>(board.actingUnit());
        if (hero && !hero->attackBoxMarkers.empty() && draw(4)) return touch(pick(hero->attackBoxMarkers).cell);
        const Units heroes = teams().getPlayerTeamUnits();
        if (heroes.empty()) return;
        BlockBase* unit = pick(heroes);
        // Only a living hero has a portrait to tap.
        auto* tapped = dynamic_cast<BlockChar*>(unit);
        if (draw(3) == 0 && tapped && tapped->isUser() && tapped->isLive()) return tapped->skill();
        if (unit->anchor) drag(unit->getCell());
    }
    float pause() { return static_cast<float>(draw(120)) / 60; }

 private:
    // Neither this nor pick() can take an empty range, as the remainder by 0 is undefined; the
    // callers check their lists first. A plain remainder also gives the same result with every
    // standard library, unlike the standard distributions.
    int draw(int count) { return static_cast<int>(chance_() % static_cast<unsigned>(count)); }
    template <class List>
    const typename List::value_type& pick(const List& list) {
        return list[static_cast<size_t>(draw(static_cast<int>(list.size())))];
    }

    void touch(const BoardCell* cell) {
        ChainInput finger(*currentBoard());
        finger.began(cell->position);
        finger.ended();
    }
    void touchAnywhere() {
        ChainInput finger(*currentBoard());
        // Braces are evaluated from left to right, so x is always drawn before y and a seed
        // repeats itself.
        const auto anywhere = [this] { return Vec2{static_cast<float>(draw(1200)), static_cast<float>(draw(1200))}; };
        finger.began(anywhere());
        finger.moved(anywhere());
        draw(2) ? finger.ended() : finger.cancelled();
    }
    void drag(const BoardCell* cell) {
        ChainInput finger(*currentBoard());
        finger.began(cell->position);
        for (int steps = 1 + draw(6); steps > 0; --steps) {
            const Cells beside = cell->getNeighbors();
            if (beside.empty()) break;
            cell = pick(beside);
            finger.moved(cell->position);
        }
        draw(6) ? finger.ended() : finger.cancelled();
    }

    std::mt19937 chance_;
};

/// FINGERS=2000 in the environment plays so many.
int battles() {
    const char* wanted = std::getenv("FINGERS");
    // A text that is no number gives 0, and so no battles at all.
    return wanted ? std::atoi(wanted) : 24;
}

class FingerSoak : public testing::TestWithParam<int> {};

TEST_P(FingerSoak, NothingThatAPlayerDoesStopsTheBattle) {
    // Seeds 7, 15, 23 and so on run with motions, three of the usual 24. The flag is static and
    // must be cleared at the end for the tests that follow.
    BattleTest::withMotions = GetParam() % 8 == 7;
    StagePlay play(cast::stageFor(GetParam()), GetParam());
    Finger finger(GetParam());
    play.showScript(0);
    int turns = stage().turnCount;
    // Seconds since the turn count last changed. A new turn sets them back to 0; 600 without one
    // count as a standstill.
    for (float still = 0; !play.isOver && still < 600;) {
        const float pause = finger.pause();
        play.pass(pause);
        if (!play.isOver) finger.play();
        still = turns == stage().turnCount ? still + pause : 0;
        turns = stage().turnCount;
    }
    EXPECT_TRUE(play.isOver) << "the battle stands still in turn " << turns;
    BattleTest::withMotions = false;
}

INSTANTIATE_TEST_SUITE_P(Seed, FingerSoak, testing::Range(0, battles()));

}  // namespace
