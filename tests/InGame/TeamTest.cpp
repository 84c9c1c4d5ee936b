/*
 * Checks what the teams keep about their units: membership and hp, lists for each side, changes of
 * the lead, skill points and the emoticons of an opponent. The units come from a laid-out battle,
 * and some tests add them to a side by hand. The lead is tested on a TeamManager of its own, which
 * needs no board.
 */
#include <gmock/gmock.h>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "engine/scene/Director.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

TEST(Team, JoiningScalesTheHpOnce) {
    BattleTest battle("r");
    BlockBase* unit = battle.at(0);
    unit->maxHp = 2000;
    unit->hp = 500;
    TeamInfo& side = *teams().getTeamInfo(2);
    // 2000 x 1.5 = 3000, and joining also fills up the hp. A second joining must neither scale
    // again to 4500 nor list the unit twice.
    side.maxHpRate = 1.5f;
    for (int time = 0; time < 2; ++time) {
        teams().addBlock(2, unit);
        EXPECT_EQ(unit->maxHp, 3000);
        EXPECT_EQ(unit->hp, 3000);
        EXPECT_THAT(side.units, ElementsAre(unit));
    }
    EXPECT_EQ(unit->team, &side);
    // Ids that belong to neither of the two teams are ignored, and the unit stays where it was.
    for (const int nobody : {-1, 0, 3}) {
        teams().addBlock(nobody, unit);
        EXPECT_EQ(unit->team, &side);
    }
}

TEST(Team, UnitsOfTheOthers) {
    BattleTest battle("r b g");
    // Joins 2 before 0, which shows that the lists follow the order of joining and not the places
    // on the board.
    for (const int place : {2, 0}) teams().addBlock(1, battle.at(place));
    teams().addBlock(2, battle.at(1));
    battle.at(0)->untargetable = true;
    const TeamInfo *first = teams().getTeamInfo(1), *second = teams().getTeamInfo(2);

    EXPECT_THAT(teams().getAllTeamUnits(), ElementsAre(battle.at(2), battle.at(0), battle.at(1)));
    EXPECT_THAT(teams().getPlayerTeamUnits(), ElementsAre(battle.at(2), battle.at(0)));
    EXPECT_THAT(teams().getOtherTeamUnits(first), ElementsAre(battle.at(1)));
    // Null means different things to the two questions: here it yields nobody, while for possible
    // targets it yields the targetable units of both sides.
    EXPECT_THAT(teams().getOtherTeamUnits(nullptr), IsEmpty());
    EXPECT_THAT(teams().getPossibleTargetUnitOfOtherTeam(second), ElementsAre(battle.at(2)));
    EXPECT_THAT(teams().getPossibleTargetUnitOfOtherTeam(nullptr), ElementsAre(battle.at(2), battle.at(1)));
}

TEST(Team, CountsChangesOfTheLead) {
    TeamManager sides;
    sides.init(2);
    // Takes the full scores of a round, not gains, and returns all changes of the lead so far.
    const auto score = [&](int first, int second) {
        sides.getTeamInfo(1)->killScore = first;
        sides.getTeamInfo(2)->killScore = second;
        sides.checkReversals();
        sides.updateLastScore();
        return sides.reversals;
    };
    // Taking the first lead is not a change.
    EXPECT_EQ(score(1, 0), 0);
    EXPECT_EQ(score(1, 1), 0) << "a tie keeps the last lead";
    EXPECT_EQ(score(1, 2), 1);
    EXPECT_EQ(score(1, 3), 1);
    EXPECT_EQ(score(4, 3), 2);
}

TEST(Team, SkillPointsForEveryHeroUntilAllAreFull) {
    BattleTest battle("H r H E");
    TeamInfo& side = *teams().getPlayerTeamInfo();
    const auto gauge = [&](int place) { return dynamic_cast<BlockChar*>(battle.at(place))->spGauge; };
    dynamic_cast<BlockChar*>(battle.at(0))->skillCost = 45;
    side.increaseSp(7);
    side.increaseSpPercent(0.5f);
    // Half of the cost of 45 is 22.5, of which 22 points count. The other hero gains 25 from its
    // own cost.
    EXPECT_EQ(gauge(0), 7 + 22);
    EXPECT_EQ(gauge(2), 7 + 25);
    side.increaseSpTeam2Bonus();
    EXPECT_EQ(gauge(0), 7 + 22 + dynamic_cast<BlockChar*>(battle.at(0))->team2Bonus);
    EXPECT_EQ(gauge(3), 0);

    // Fills one hero only. The item remains usable until the other is full too.
    battle.at(0)->increaseSuperSkillGauge(1000);
    EXPECT_TRUE(stage().canUseSPItem());
    teams().increaseCurrentTeamSkillGauge(1000);
    EXPECT_FALSE(stage().canUseSPItem());
    EXPECT_EQ(gauge(3), 0);
}

TEST(Team, AnOpponentWithoutAHumanCommentsOnLossesOnce) {
    BattleTest battle("H H H E");
    Node* popup = Director::main().runningScene()->add(make());
    battle.board.sceneNodes.popup = popup;
    TeamInfo& rival = *teams().getTeamInfo(2);
    rival.aiEmoticons = {2, 3};
    // Damage far above any hp in this battle, so that one hit is enough.
    const auto fall = [&](int place) { battle.at(place)->explode(nullptr, nullptr, 1 << 30, kPlainHit); };

    fall(0);
    EXPECT_THAT(rival.aiEmoticons, ElementsAre(2, 3)) << "a human speaks for himself";
    rival.useAIEmoticons = true;
    // The first loss uses up emoticon 2. The next fall comes while that one is pending and must
    // not take the 3.
    fall(1);
    fall(3);
    EXPECT_THAT(rival.aiEmoticons, ElementsAre(3)) << "one at a time";
    // The emoticon appears between 1.4 and 2.6 seconds after the loss. The last fall is given the
    // same 2.6 seconds, so another one would be visible by then.
    battle.pass(1.4f);
    EXPECT_THAT(popup->children(), IsEmpty());
    battle.pass(1.2f);
    EXPECT_THAT(popup->children(), SizeIs(1));
    battle.pass(2);
    fall(2);
    battle.pass(2.6f);
    EXPECT_THAT(popup->children(), IsEmpty()) << "each only once";
}

}  // namespace
