/*
 * Runs the turn clock of a league battle against two timer nodes and a front layer that the
 * fixture hangs into the running scene. A test starts the clock with a few seconds left, lets time
 * pass and reads what came of it from two counters, one in the board's logic and one in the battle
 * link, and from the nodes.
 */
#include "Classes/Data/HeroInfo.h"
#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "engine/scene/Director.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

struct TimedReferee : GameLogic {
    using GameLogic::GameLogic;
    void timeOver() override { ++timeOvers; }
    int timeOvers = 0;
};

// Enters itself as connected when it is made, so the end of the time is counted here as well as in
// the board's logic.
struct Link : BattleLink {
    Link() { connected = this; }
    void battleTimeOver() override { ++timeOvers; }
    int timeOvers = 0;
};

/// A league battle with a timer for each side.
struct BattleTimerTest : Test {
    BattleTimerTest() {
        stage().mode = StageMode::League;
        Scene* scene = Director::main().runningScene();
        Node* top = scene->add(make());
        Node* bar = top->add(make());
        bar->name = "UILAYER";
        for (Node* timer : {ours, theirs}) bar->add(timer);
        ours->name = "myTimer";
        theirs->name = "opponentTimer";
        board.sceneNodes.uiTop = top;
        board.sceneNodes.frontFx = front = scene->add(make());
        board.logic = std::make_unique<TimedReferee>(board);
    }

    void start(float seconds) {
        // The reset sets the full time of the side in play, so the shorter time must be written
        // after it and before the clock starts.
        board.resetBattleTimer();
        board.showBattleTimer();
        board.timer.left = seconds;
        board.startBattleTimer();
    }
    // The cast holds because the constructor put a TimedReferee into board.logic.
    int timeOvers() const { return static_cast<TimedReferee&>(*board.logic).timeOvers; }

    // Must stay the first member: board is bound to its field, and members are made in the order
    // they are declared.
    BattleTest battle{"H H H E"};
    Board& board = battle.board;
    Link link;
    Node *ours = make(), *theirs = make(), *front = nullptr;
};

TEST_F(BattleTimerTest, ASmallSideHasLessTimeInTheLeague) {
    const auto seconds = [this] {
        board.resetBattleTimer();
        return board.timer.left;
    };
    // Three heroes get 50 s, a lone one 20, and one with another on the bench 35. A friendly
    // battle gives the same small side 50.
    EXPECT_EQ(seconds(), 50);
    teams().currentTeamId = 2;
    EXPECT_EQ(seconds(), 20);
    teams().getTeamInfo(2)->benchHeroInfos.push_back(std::make_shared<HeroInfo>());
    EXPECT_EQ(seconds(), 35);
    stage().mode = StageMode::Friendly;
    EXPECT_EQ(seconds(), 50);
}

TEST_F(BattleTimerTest, WarnsOnceAndGivesUpTheTurn) {
    // Of 6 s, 5.1 are left at the first look and 3.1 at the second, so the warning comes in
    // between. At 0.05 s it is still the only one and the turn goes on.
    start(6);
    battle.pass(0.9f);
    EXPECT_THAT(front->children(), IsEmpty());
    battle.pass(2);
    EXPECT_THAT(front->children(), SizeIs(1));
    battle.pass(3.05f);
    EXPECT_EQ(timeOvers(), 0);
    EXPECT_THAT(front->children(), SizeIs(1));
    battle.pass(2);
    EXPECT_EQ(board.play(), Board::Play::Between);
    EXPECT_EQ(timeOvers(), 1);
    EXPECT_EQ(link.timeOvers, 1);
    EXPECT_THAT(front->children(), IsEmpty());
    EXPECT_FALSE(ours->visible);
}

TEST_F(BattleTimerTest, AnActionThatHasBegunMayEnd) {
    board.waitFor(Board::Play::Action);
    start(1);
    battle.pass(3);
    EXPECT_EQ(board.timer.left, 0);
    EXPECT_EQ(timeOvers(), 0);
    // The clock ran out during the action; the turn is given up only now that the board waits for
    // an aim.
    board.waitFor(Board::Play::Aim);
    battle.pass(1);
    EXPECT_EQ(timeOvers(), 1);
}

TEST_F(BattleTimerTest, NothingIsGivenUpWithoutAnAttackLeftOrByTheOpponentsClock) {
    for (const int side : {1, 2}) {
        teams().currentTeamId = side;
        // Side 1 has no attack left in the first round. In the second the player has one, but the
        // clock is the opponent's.
        for (BlockBase* unit : teams().getPlayerTeamInfo()->units) unit->attackTimes = side - 1;
        start(1);
        battle.pass(3);
        EXPECT_EQ(timeOvers() + link.timeOvers, 0);
        EXPECT_NE(board.play(), Board::Play::Action);
    }
}

TEST_F(BattleTimerTest, TheNextTurnsTimerStaysWhenTheLastOneGoes) {
    start(30);
    // No frame passes before the next start, so the old timer is still to go when the new one
    // comes.
    board.stopBattleTimer();
    teams().currentTeamId = 2;
    start(30);
    battle.pass(1);
    EXPECT_FALSE(ours->visible);
    EXPECT_TRUE(theirs->visible);
    EXPECT_EQ(theirs->opacity, 255);
}

}  // namespace
