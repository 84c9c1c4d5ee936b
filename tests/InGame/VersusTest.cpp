/*
 * Battles are fought out without a player, to see that they end and that the same seed ends the
 * same way. The soaks compare the text from VersusPlay::play() across frame rates and motion
 * seeds, each battle being gone before the next is built. The tests named Modes take single stage
 * modes and situations: tutorials, spells, an empty side, a draw, giving up and leaving. They
 * reach into the shared stage, teams and current board, so the battle has to be set up before they
 * do.
 */
#include "Classes/InGame/OtherPlayer.h"
#include "engine/system/Settings.h"
#include "tests/InGame/AutoPlay.h"
#include "tests/InGame/HeroIds.h"
#include "tests/InGame/VersusPlay.h"

using namespace RV;

namespace {

/// SOAK=500 in the environment fights so many.
int battles() {
    const char* wanted = std::getenv("SOAK");
    // Text that does not begin with a number counts as 0, which leaves no seeds to fight.
    return wanted ? std::atoi(wanted) : 12;
}

/// Other heroes and spells for every seed, all of them in turn.
VersusSetup castFor(int seed, int framesPerSecond) {
    // The first spell changes with every seed, the second after every eight: seed 10 gives 3 and
    // 2. The pairs repeat after 64 seeds.
    VersusSetup setup{.firstSpell = seed % 8 + 1, .secondSpell = seed / 8 % 8 + 1, .seed = seed};
    setup.framesPerSecond = framesPerSecond;
    // Three heroes a side for even seeds, four for odd ones.
    const size_t count = 3 + static_cast<size_t>(seed % 2);
    setup.first.resize(count);
    setup.second.resize(count);
    // Begins behind the heroes that lower seeds of the same team size have used. Seed 2 has three
    // a side and takes the entries 12 to 17, wrapped around the end of the list, which must not be
    // empty.
    size_t next = static_cast<size_t>(seed) * 2 * count;
    for (auto* side : {&setup.first, &setup.second}) {
        for (int& id : *side) id = heroIds()[next++ % heroIds().size()];
    }
    return setup;
}

class VersusSoak : public testing::TestWithParam<int> {};

TEST_P(VersusSoak, EndsAlikeAtEveryFrameRate) {
    // The text includes the number of random draws, so a draw made once per frame would show up as
    // a difference, even with equal hit points.
    const std::string end = VersusPlay(castFor(GetParam(), 60)).play();
    for (const int rate : {20, 7}) {
        EXPECT_EQ(VersusPlay(castFor(GetParam(), rate)).play(), end) << rate << " frames a second";
    }
}

/// The same with motions that take their time.
class MotionSoak : public VersusSoak {};

TEST_P(MotionSoak, EndsAlikeHoweverLongTheyTake) {
    const std::string end = VersusPlay(castFor(GetParam(), 20)).play();
    for (const int seed : {1, 2}) {
        // Different for every parameter and never 0, the value that the battle above was fought
        // with: parameter 4 gives 9 and 10.
        BattleTest::motionSeed = 2 * GetParam() + seed;
        EXPECT_EQ(VersusPlay(castFor(GetParam(), 20)).play(), end);
    }
    // The seed is static and would otherwise carry over into later tests of the same process.
    BattleTest::motionSeed = 0;
}

INSTANTIATE_TEST_SUITE_P(Seed, VersusSoak, testing::Range(0, battles()));
// Takes every fourth seed, by default 0, 4 and 8. These are even, so the teams here have three
// heroes each.
INSTANTIATE_TEST_SUITE_P(Seed, MotionSoak, testing::Range(0, battles(), 4));

TEST(Modes, TutorialStagesEnd) {
    for (const auto mode : {StageMode::Tutorial, StageMode::TutorialPractice}) {
        SCOPED_TRACE(static_cast<int>(mode));
        AutoPlay play(R"({"turn": 9, "rooms": [{"info": {"width": 3, "height": 1, "gravity": 6},
            "missionList": [{"type": 1, "typeid": 2, "value": 1}], "map": {
                "0": {"0": {"type": 2, "id": 1, "team": 1}}, "1": {"0": {"type": 1, "id": 2}},
                "2": {"0": {"type": 1, "id": 2}}}}]})",
                      1, 60, mode);
        play.start();
        GameLogic& logic = *currentBoard()->logic;
        if (mode == StageMode::Tutorial) {  // its script begins the round and lets each side act
            logic.roundReady();
            logic.teamAttackReady();
        }
        play.pass(30);
        EXPECT_TRUE(logic.checkSubject());
        EXPECT_FALSE(currentBoard()->isRunning("turn"));
    }
}

TEST(Modes, EveryBattleOfTwoSidesEnds) {
    for (const auto mode : {StageMode::Duel, StageMode::League, StageMode::Points, StageMode::Training,
                            StageMode::Friendly, StageMode::TutorialBattle}) {
        SCOPED_TRACE(static_cast<int>(mode));
        // The returned text is not needed: play() itself expects the battle to be over.
        VersusPlay({.mode = mode, .first = {1, 2, 3, 4, 9, 10}, .second = {5, 6, 7, 8, 11, 12}}).play();
    }
}

TEST(Modes, SomeBattlesLeaveSpellsAlone) {
    for (const auto& [mode, hasSpells] :
         {std::pair{StageMode::Duel, false}, {StageMode::Points, false}, {StageMode::League, true}}) {
        VersusPlay play({.mode = mode});
        auto* button = engine::Director::main().runningScene()->add(engine::make<engine::Widget>());
        // Switched off beforehand, so that finding it on later means that the game did it.
        button->enabled = false;
        teams().getTeamInfo(1)->spell->button = button;
        currentBoard()->logic->gameBegin();
        play.pass(7);
        EXPECT_EQ(button->enabled, hasSpells) << static_cast<int>(mode);
    }
}

TEST(Modes, ASideOfWhichNobodyStandsOnTheBoardSitsItsTurnOut) {
    VersusPlay play({.first = {1, 2}, .second = {5, 6}});
    currentBoard()->logic->gameBegin();
    play.pass(4.2f);
    // The heroes leave their cells but stay in their team. The turn must still pass on, or the
    // round would not go up.
    for (BlockBase* unit : teams().getPlayerTeamUnits()) unit->clearBoardCell();
    play.pass(30);
    EXPECT_GT(stage().turnCount, 1);
}

/// What the server is told of a new player's first matches.
TEST(Modes, ADrawAgainstTheAICountsAsLost) {
    // Registers itself on construction. An empty told means that no result has been reported.
    struct Link : BattleLink {
        Link() { connected = this; }
        void aiBattleEnd(Outcome outcome, int, const Gained&) override { told = outcome; }
        std::optional<Outcome> told;
    } link;
    VersusPlay play({});
    Settings::main().set("SECONDMATCH", true);
    // Beyond the last turn with no winner named, checkSubject() has to end the battle as a draw.
    stage().turnCount = stage().lastTurnMark + 1;
    EXPECT_TRUE(currentBoard()->logic->checkSubject());
    EXPECT_EQ(link.told, Outcome::Lost);
    EXPECT_FALSE(Settings::main().getBool("SECONDMATCH"));
}

TEST(Modes, WhoeverGivesUpHasLost) {
    for (const auto mode : {StageMode::Duel, StageMode::League, StageMode::Points}) {
        VersusPlay play({.mode = mode});
        currentBoard()->logic->gameBegin();
        play.pass(8);
        // The other side is declared the winner by hand, and checkSubject() must notice. The view
        // hears of the end later, within the 20 seconds that follow.
        teams().getTeamInfo(2)->hasWon = true;
        EXPECT_TRUE(currentBoard()->logic->checkSubject());
        play.pass(20);
        EXPECT_TRUE(play.isOver);
        EXPECT_FALSE(currentBoard()->logic->isRunning("turn")) << "nobody acts after the end";
    }
}

/// Somebody leaves in the middle of an action: it goes no further behind the result.
TEST(Modes, NothingHappensOnTheBoardAfterTheEnd) {
    constexpr int kLongest = 600;  // ticks
    VersusPlay play({});
    const Board& board = *currentBoard();
    board.logic->gameBegin();
    play.pass(5);
    // Single ticks, so that the loop stops right after an action has begun and not when it is long
    // over. The limit is ten seconds.
    for (int tick = 0; !board.isRunning("action") && tick < kLongest; ++tick) play.pass(1 / 60.0f);
    ASSERT_TRUE(board.isRunning("action"));
    OtherPlayer::leave();
    // Taken at once after leaving. A later hit, kill or random draw would make the comparison at
    // the end fail.
    const std::string end = VersusPlay::state();
    for (int second = 0; second < 10; ++second) {
        play.pass(1);
        ASSERT_EQ(board.play(), Board::Play::Closed) << "after " << second << " s";
    }
    EXPECT_EQ(VersusPlay::state(), end);
}

}  // namespace
