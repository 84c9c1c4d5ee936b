/*
 * Lets the time of a turn run out at many different moments and checks that the sides still take
 * turns, one at a time. TimedPlay sets up the two heroes, act() plays for the human, and heal()
 * keeps everybody alive and charged. The test moves the battle on tick by tick and watches whose
 * turn it is.
 */
#include "Classes/InGame/Board/ChainInput.h"
#include "tests/InGame/VersusPlay.h"

using namespace RV;

namespace {

/// A hero each: the player's by hand, who uses a skill wherever it can, the other one by the AI. Nobody falls.
struct TimedPlay : VersusPlay {
    explicit TimedPlay(int heroId) : VersusPlay({.first = {heroId, 1}, .second = {heroId, 5}}) {
        stage().aiPlaysBoth = false;
        stage().lastTurnMark = 1000;
        for (BlockBase* unit : teams().getPlayerTeamUnits()) unit->controller = BlockController::User;
    }

    void act() {
        Board& board = *currentBoard();
        ChainInput finger(board);
        // A unit that is already acting gets its skill. If that marks cells to choose from,
        // touching the first one is the choice.
        if (auto* hero = dynamic_cast<BlockChar*>(board.actingUnit())) {
            hero->skill();
            if (!hero->attackBoxMarkers.empty()) finger.began(hero->attackBoxMarkers.front().cell->position);
            return;
        }
        // Otherwise the first hero with a neighbour to chain makes the shortest chain, a single
        // step, and the call ends there.
        for (const BlockBase* hero : actors(*teams().getCurrentTeamInfo(), BlockController::User)) {
            const Cells next = hero->anchor->getChainables();
            if (next.empty() || !finger.began(hero->node->position)) continue;
            finger.moved(next.front()->position);
            return finger.ended();
        }
    }
    static void heal() {
        for (BlockBase* unit : teams().getAllTeamUnits()) {
            // Repeated on every tick, so damage cannot add up over a turn.
            unit->hp = unit->maxHp = 1 << 26;
            unit->increaseSuperSkillGauge(1 << 16);
        }
    }
};

/// The other player's device says when their time is over, whatever happens here.
TEST(TurnTime, RunsOutAtAnyMoment) {
    constexpr float kTick = 1 / 60.0f;
    constexpr int kNamu = 35, kPart = 30, kTurns = 40, kLongest = 3600;  // ticks
    TimedPlay play(kNamu);
    const Board& board = *currentBoard();
    GameLogic& logic = *board.logic;
    logic.gameBegin();
    play.pass(5);
    for (int turn = 0; turn < kTurns; ++turn) {
        const int side = teams().currentTeamId;
        int ticks = 0;
        for (; teams().currentTeamId == side && ticks < kLongest; ++ticks) {
            TimedPlay::heal();
            // The moment moves on by 30 ticks every second turn: 0 for turns 0 and 1, 30 for 2 and
            // 3, up to 570 for 38 and 39. As the sides alternate, both meet each moment.
            if (ticks == turn / 2 * kPart) logic.timeOver();
            if (ticks % 15 == 0 && teams().isPlayerTurnNow()) play.act();
            play.pass(kTick);
            // A new turn must not be starting while the board is still busy with the one before.
            const bool isTwice = logic.isRunning("turn") && (board.isRunning("cycle") || board.isRunning("action"));
            ASSERT_FALSE(isTwice) << "two turns at once in turn " << turn;
        }
        ASSERT_LT(ticks, kLongest) << "turn " << turn << " does not end";
        // Ids above 2 belong to neither side and stand for the pause between rounds, which is
        // waited out.
        for (ticks = 0; teams().currentTeamId > 2 && ticks < kLongest; ++ticks) play.pass(kTick);
        // 3 - side turns 1 into 2 and 2 into 1.
        ASSERT_EQ(teams().currentTeamId, 3 - side);
    }
}

}  // namespace
