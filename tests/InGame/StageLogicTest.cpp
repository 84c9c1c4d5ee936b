/*
 * Plays small stages written as JSON and checks what the player gets to see: a result, the
 * question for more turns or a story. StagePlay builds the stage and collects what was shown as a
 * text, which seen() returns. Some tests start with gameBegin() and let time pass; others call
 * single steps of the logic themselves, with the count of turns or the current team set by hand
 * beforehand.
 */
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Rules/StageLogic.h"
#include "tests/InGame/StagePlay.h"

using namespace RV;
using namespace testing;

namespace {

/// A hero with two blocks to walk on, and one round to do so.
std::string stageOf(int mission, int heroId = 1) {
    // The map goes by column, then by row: the hero is in column 0, and the two blocks in columns
    // 1 and 2 have the same id.
    return format(R"({"turn": 1, "team": {"count": 2}, "rooms": [{"missionType": %d,
        "missionList": [{"type": 1, "typeid": 1, "value": 2}], "info": {"width": 3, "height": 1, "gravity": 6},
        "map": {"0": {"0": {"type": 2, "id": %d, "team": 1, "controlType": 1}},
                "1": {"0": {"type": 1, "id": 2}}, "2": {"0": {"type": 1, "id": 2}}}}]})",
                  mission, heroId);
}

BlockBase& hero() {
    return *teams().getPlayerTeamUnits().front();
}

void kill(BlockBase& unit) {
    // A blow of the full maxHp is enough, however much the unit has left.
    unit.explode(nullptr, nullptr, unit.maxHp, kPlainHit);
}

TEST(StageLogic, WhatTheLastRoundBrings) {
    // The only round is used up: a room that asks for collecting offers more turns, while one that
    // asks for surviving is won.
    const std::pair<int, const char*> cases[]{{Mission::kCollect, "more turns? "}, {Mission::kSurvive, "won "}};
    for (const auto& [mission, seen] : cases) {
        StagePlay play(stageOf(mission));
        currentBoard()->logic->gameBegin();
        play.pass(3);
        EXPECT_TRUE(hero().node->child("select_box"));
        play.drag({{0, 0}, {1, 0}});
        play.pass(3);
        play.drag({{0, 0}});  // the target
        play.pass(10);
        EXPECT_EQ(stage().turnCount, 0);
        EXPECT_EQ(play.seen(), seen);
    }
}

TEST(StageLogic, OpponentsComeWhateverTheLeagueWasLike) {
    StagePlay play(R"({"turn": 5, "team": {"count": 2}, "rooms": [{"info": {"width": 5, "height": 1, "gravity": 6},
        "missionList": [{"type": 1, "typeid": 1, "value": 2}], "map": {
            "0": {"0": {"type": 2, "id": 1, "team": 1}}, "1": {"0": {"type": 1, "id": 2}},
            "2": {"0": {"type": 1, "id": 2}}, "3": {"0": {"type": 1, "id": 2}},
            "4": {"0": {"type": 3, "id": 37, "team": 2}}}}]})");
    // Weak, because the hero may die: its death proves that the opponent came just as lost hp
    // does.
    const Weak<BlockBase> prey = &hero();
    // Without an attack of its own the hero does not hold up the turn, and the opponents get
    // theirs.
    prey->attackTimesPerTurn = 0;
    const int hp = prey->hp;
    EnemyAI::currentMove = EnemyAI::kSurround;
    currentBoard()->logic->gameBegin();
    play.pass(8);
    EXPECT_TRUE(!prey || prey->hp < hp);
}

TEST(StageLogic, MoreTurnsLetTheBattleGoOn) {
    StagePlay play(stageOf(Mission::kCollect));
    stage().turnCount = 1;
    GameLogic& logic = *currentBoard()->logic;
    // Team 2 is the last to attack in a round, so the end of its attack uses up the one turn that
    // is left.
    teams().currentTeamId = 2;
    logic.teamAttackDone();
    EXPECT_EQ(play.seen(), "more turns? ");
    EXPECT_FALSE(logic.checkSubject() || logic.checkDefeat());
    // As if turns had been added: the next round begins, and the hero has his attack again.
    stage().turnCount = 5;
    logic.roundReady();
    play.pass(3);
    EXPECT_EQ(hero().attackTimes, 1);
}

TEST(StageLogic, AResultComesOnce) {
    StagePlay play(R"({"team": {"count": 2}, "rooms": [{"info": {"width": 3, "height": 1, "gravity": 6},
        "missionList": [{"type": 3, "typeid": 14, "value": 1}, {"type": 3, "typeid": 21, "value": 1}], "map": {
            "0": {"0": {"type": 2, "id": 1, "team": 1}}, "1": {"0": {"type": 2, "id": 2, "team": 1}},
            "2": {"0": {"type": 2, "id": 3, "team": 1}}}}]})");
    int hp = 1000;
    for (BlockBase* unit : teams().getPlayerTeamUnits()) {
        unit->hp = hp;
        // The three heroes get 1000, 500 and 0 hp.
        hp = std::max(0, hp - 500);
    }
    GameLogic& logic = *currentBoard()->logic;
    const auto& objectives = stage().getCurrentRoom()->mission.subjects;
    objectives[0]->countOne();
    EXPECT_FALSE(logic.checkSubject()) << "one is still open";
    objectives[1]->countOne();
    // Asking again gives the same answer, but the score must not grow with each call.
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(logic.checkSubject());
    EXPECT_EQ(stage().score, 2650);
    EXPECT_EQ(currentBoard()->play(), Board::Play::Closed) << "no hero may set out now";
    // All heroes die after the win. That counts as a defeat when asked, but the steps that follow
    // must not show a second result.
    for (BlockBase* unit : teams().getPlayerTeamUnits()) kill(*unit);
    EXPECT_TRUE(logic.checkDefeat());
    logic.teamBegin();
    logic.teamAttack();
    play.pass(5);
    EXPECT_EQ(play.seen(), "won ");
}

TEST(StageLogic, WhatComesInTheMiddleMayTellItsStory) {
    StagePlay play(R"({"turn": 5, "team": {"count": 2},
        "gimic": [{"turn": 5, "gimics": [{"type": 3, "typeid": 14, "x": 1, "popupId": 4}]}],
        "rooms": [{"info": {"width": 2, "height": 2, "gravity": 6}, "missionList": [{"value": 1}],
                   "map": {"0": {"0": {"type": 2, "id": 1, "team": 1, "controlType": 1},
                                 "1": {"type": 1, "id": 1}}}}]})");
    currentBoard()->logic->gameBegin();
    play.pass(5);
    // The count of turns starts at 5, so the gimmick set for turn 5 comes at the very beginning.
    // Its popup 4 shows up as the story, and the hero is offered after it all the same.
    EXPECT_EQ(play.seen(), "story4 ");
    EXPECT_TRUE(currentBoard()->getCell(1, 0)->hasGimmick());
    EXPECT_TRUE(hero().node->child("select_box"));
}

TEST(StageLogic, NobodyWaitsForHeroesWithoutAWay) {
    StagePlay play(R"({"turn": 2, "team": {"count": 2}, "rooms": [{"info": {"width": 2, "height": 1, "gravity": 6},
        "missionList": [{"value": 1}], "map": {"0": {"0": {"type": 2, "id": 1, "team": 1, "controlType": 1}},
                                               "1": {"0": {"type": 3, "id": 14}}}}]})");
    currentBoard()->logic->gameBegin();
    // Nobody drags anything: both rounds have to pass by themselves.
    play.pass(20);
    EXPECT_EQ(play.seen(), "more turns? ");
}

TEST(StageLogic, WhoFindsNobodyToStrikeHasHadItsMove) {
    constexpr int kAssassin = 6;  // strikes across corners, and here are none
    StagePlay play(stageOf(Mission::kCollect, kAssassin));
    currentBoard()->logic->gameBegin();
    play.pass(5);
    play.drag({{0, 0}, {1, 0}});
    // No target is tapped after the walk: a single row has no corners to strike across, so the
    // round must end without a choice.
    play.pass(20);
    EXPECT_EQ(play.seen(), "more turns? ");
}

TEST(StageLogic, WhoHasLostHasNotWon) {
    StagePlay play(stageOf(Mission::kSurvive));
    // With no turns left this mission would be won, but the hero is dead as well, and the defeat
    // goes first.
    stage().turnCount = 0;
    kill(hero());
    currentBoard()->onRealignDone();
    play.pass(5);
    EXPECT_EQ(play.seen(), "lost ");
}

}  // namespace
