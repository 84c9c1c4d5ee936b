/*
 * Checks the global stage: how a JSON text becomes rooms, turns and missions, what a reset clears,
 * and how scheduled units reach the board. The file tests write a text into a temporary folder on
 * the search path, load it by name and compare the captured log as well as the state. The schedule
 * tests go through playOut, which swaps in a logic that merely counts rounds and moves time on by
 * hand.
 */
#include <gmock/gmock.h>

#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Json.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

// The folder joins the search path before the first load, so the bare name "stage.json" leads to
// the file that load() writes.
struct StageFileTest : Test {
    StageFileTest() { Files::main().addSearchPath(folder + ""); }

    /// Returns what the log says.
    std::string load(const std::string& text) const {
        // Each call overwrites the same file, so one test can load several texts in turn. The
        // capture starts after the writing and holds only what the loading logs.
        Files::write(folder + "stage.json", text);
        internal::CaptureStderr();
        stage().load("stage.json");
        return internal::GetCapturedStderr();
    }

    TempFolder folder;
};

TEST_F(StageFileTest, StartsInTheFirstRoomWithAllTurns) {
    // A leftover from an earlier battle, which the load has to bring back to 0.
    stage().score = 50;
    EXPECT_EQ(load(R"({"turn": 12, "items": [1, 3], "rooms": [{}, {"missionType": 2}, {"missionType": 3}]})"), "");
    EXPECT_EQ(stage().turnCount, 12);
    EXPECT_EQ(stage().score, 0);
    EXPECT_EQ(stage().maxScore, 1);
    EXPECT_THAT(stage().items, ElementsAre(1, 3));
    EXPECT_EQ(stage().getCurrentRoom()->index, 1);
    EXPECT_FALSE(stage().isLastRoom());
    // Missions are counted from 1 like the rooms: 0 and 4 lie outside the three rooms and give
    // null, while 3 is the last room's.
    EXPECT_EQ(stage().getMission(0), nullptr);
    EXPECT_EQ(stage().getMission(3)->missionType, Mission::kSurvive);
    EXPECT_EQ(stage().getMission(4), nullptr);

    // A reset refills the turns from the 12 of the loaded file and keeps its three rooms, without
    // a second load.
    stage().turnCount = 0;
    stage().reset();
    EXPECT_EQ(stage().getRoomCount(), 3);
    EXPECT_EQ(stage().turnCount, 12);
}

TEST_F(StageFileTest, OneThatCannotBePlayedIsNamedOnceAndTheGameGoesOn) {
    // Text to load, then the reason expected after the file name. The map walks its keys in sorted
    // order, not in the order written here, so no case may count on the one before it.
    const std::map<std::string, std::string> faults{
        {"", "The document is empty."},
        {R"({"rooms": [)", "Invalid value."},
        {"[]", "no stage"},
        {R"({"team": {"count": 2, "playerTeamId": 3}, "rooms": [{}]})", "the player has no team"},
        {R"({"team": {"count": 2000000000}, "rooms": [{}]})", "too many teams"},
        {R"({"rooms": [{}, {"info": {"width": 0, "height": 8, "gravity": 6}}]})", "room 2: no board has 0 x 8 cells"},
        {R"({"rooms": [{"info": {"width": 6, "height": 2000000000}}]})", "room 1: no board has 6 x 2000000000 cells"},
        {R"({"rooms": [{"info": {"gravity": 4}}]})", "room 1: no gravity 4"},
    };
    for (const auto& [text, reason] : faults) {
        // The whole log is compared, so a second message or a repeated one fails as well.
        EXPECT_EQ(load(text), "stage.json: " + reason + "\n");
        EXPECT_EQ(currentBoard(), nullptr);
        // Called while there is no board, so it has to manage without one.
        stage().enablePauseBtn();
    }
    // A good text still loads silently after all those failures.
    EXPECT_EQ(load(R"({"rooms": [{}]})"), "");
    EXPECT_NE(currentBoard(), nullptr);
}

TEST(Stage, ModesAndSizesOfBattles) {
    // Spells out a mode as letters, one for each question that it answers with yes. Several can
    // hold at once, as in "lp", or none.
    const auto traits = [](int mode) {
        stage().mode = static_cast<StageMode>(mode);
        return std::string(stage().isAdventure() ? "a" : "") + (stage().isTesselLeague() ? "l" : "") +
               (stage().isPVPMode() ? "p" : "") + (stage().isTraining() ? "t" : "");
    };
    std::vector<std::string> all;
    for (int mode = -1; mode <= 12; ++mode) all.push_back(traits(mode));
    // The list starts at mode -1, so the first "a" belongs to mode 0 and the lone "p" to mode 6.
    EXPECT_THAT(all, ElementsAre("", "a", "lp", "lp", "lp", "lt", "lp", "p", "a", "a", "lt", "", "lt", ""));

    // Tiers 7 and 8 lie on either side of a step: from three heroes on the 2v2 map to four on the
    // 3v3 map.
    stage().setBattleTypeByTierId(7);
    EXPECT_EQ(stage().getBattleHeroCount(), 3);
    EXPECT_EQ(stage().getBattleFieldHeroCount(), 2);
    EXPECT_EQ(stage().getBattleMapName(), "stage/battle2v2.json");
    stage().setBattleTypeByTierId(8);
    EXPECT_EQ(stage().getBattleHeroCount(), 4);
    EXPECT_EQ(stage().getBattleMapName(), "stage/battle3v3.json");
}

TEST(Stage, LeavesNothingBehind) {
    BattleTest battle("r b", {.letters = {{'b', {.type = BlockCategory::Color, .id = 2, .team = 2}}}});
    // One unit without a team and one in team 2. The weak handles turn empty when the units are
    // destroyed, so the reset is seen to free both and not just those that a team lists.
    const Weak<BlockBase> loose = battle.at(0), listed = battle.at(1);
    stage().itemHero = listed;
    stage().areaDamageRecords.push_back({0.5f, 10, listed});
    ASSERT_THAT(teams().getAllTeamUnits(), ElementsAre(listed.get()));

    stage().reset();
    EXPECT_FALSE(loose || listed || stage().itemHero);
    EXPECT_THAT(stage().areaDamageRecords, IsEmpty());
    EXPECT_THAT(teams().getAllTeamUnits(), IsEmpty());
    // Runs a frame with the units gone, when anything still scheduled for them would be called.
    Director::main().tick();

    // The second way to go: the stage itself is destroyed instead of reset, and the teams must not
    // keep a pointer to its unit.
    BlockBase* next = BlockBase::create(nullptr, BlockCategory::Color, 1);
    teams().addBlock(1, next);
    Stage::instance.reset();
    EXPECT_THAT(teams().getAllTeamUnits(), IsEmpty());
}

// Replaces roundReady without calling the base, so a new round is counted and goes no further.
struct RoundCounter : GameLogic {
    using GameLogic::GameLogic;
    void roundReady() override { ++rounds; }
    int rounds = 0;
};

/// Asks a schedule until it has nothing left, and counts the rounds that it begins anew.
int playOut(BattleTest& battle, const std::string& json) {
    const rapidjson::Document document = JSON::parse(json, "schedule");
    StageGimic schedule(document);
    battle.board.logic = std::make_unique<RoundCounter>(battle.board);
    const auto& rounds = static_cast<RoundCounter&>(*battle.board.logic).rounds;
    // The schedules here are due at turn 5, so with 4 turns there must be nothing to do.
    stage().turnCount = 4;
    EXPECT_FALSE(schedule.checkAndMakeGimic());
    stage().turnCount = 5;
    // A call that returns true has started something that takes time: no new round after 0.9
    // seconds, exactly one after 2.9. The loop ends with the first call that finds nothing left.
    while (schedule.checkAndMakeGimic()) {
        const int before = rounds;
        battle.pass(0.9f);
        EXPECT_EQ(rounds, before);
        battle.pass(2);
        EXPECT_EQ(rounds, before + 1);
    }
    return rounds;
}

TEST(StageGimic, PutsOneUnitOnTheBoardEachTimeTheRoundBegins) {
    BattleTest battle(
        "r r r r\n"
        "r b r r\n"
        "r # {14} r\n"
        "r r r r\n"
        "r r r r");
    // The schedule tests expect one round more than units placed: 3 for the two here, 2 for the
    // boss, 1 where nothing fits. The cell at 2, 2 already holds a {14}, so the new one takes the
    // place of the b diagonally above it.
    EXPECT_EQ(playOut(battle, R"({"turn": 5, "gimics": [{"type": 3, "typeid": 14, "x": 2, "y": 2},
                                                        {"type": 3, "typeid": 21, "x": 0, "y": 0, "team": 2}]})"),
              3);
    EXPECT_EQ(battle.text(),
              "r r r r\n"
              "r {14} r r\n"
              "r # {14} r\n"
              "r r r r\n"
              "{21} r r r");
    // Row 0 is the bottom one, the last line of the text.
    const BlockBase* bomb = battle.board.getCell(0, 0)->block;
    EXPECT_EQ(bomb->team, teams().getTeamInfo(2));
    EXPECT_TRUE(bomb->isAI());
}

TEST(StageGimic, ABossNeedsRoomForAllOfItself) {
    BattleTest battle(
        "r r r\n"
        "r r {14}\n"
        "r r r");
    // The boss covers 2 x 2 cells. From x = 1 it would need the cell of the {14}, so it stands one
    // column further left, with "?" at 0, 0 and dashes for its other cells.
    EXPECT_EQ(playOut(battle, R"({"turn": 5, "gimics": [{"type": 4, "typeid": 1, "x": 1, "y": 0, "team": 2}]})"), 2);
    EXPECT_EQ(battle.text(),
              "r r r\n"
              "- - {14}\n"
              "? - r");
    // Listed once, although it fills four cells.
    EXPECT_THAT(battle.board.wideBlocks, SizeIs(1));
}

TEST(StageGimic, DropsWhatFindsNoRoom) {
    BattleTest battle("{14} R {14}");
    // No cell of the row can take the unit. The schedule must still come to its end and not try
    // forever.
    EXPECT_EQ(playOut(battle, R"({"turn": 5, "gimics": [{"type": 3, "typeid": 14, "x": 1, "y": 0}]})"), 1);
    EXPECT_EQ(battle.text(), "{14} R {14}");
}

}  // namespace
