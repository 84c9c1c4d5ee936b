/*
 * Checks that known chat numbers appear in the popup for a short while, and that kills in the
 * league are counted and reported to the connected link. The link only writes down the team of
 * each report.
 */
#include <climits>

#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "engine/scene/Director.h"
#include "engine/view/Sprite.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

struct Link : BattleLink {
    Link() { connected = this; }
    void updateKillpoint(const TeamInfo& side) override { points.push_back(side.teamId); }
    std::vector<int> points;
};

struct ChatTest : Test {
    // The popup is created with the members, so it exists by the time the board is pointed to it.
    ChatTest() { battle.board.sceneNodes.popup = popup; }

    BattleTest battle{"H E"};
    Link link;
    Node* popup = Director::main().runningScene()->add(make());
};

TEST_F(ChatTest, ShowsPicturesAndTextsButNothingUnknown) {
    // Besides the near misses, the extreme values would show up any arithmetic that is done before
    // the range check.
    for (const int id : {INT_MIN, -1, 0, 12, INT_MAX}) battle.board.onReceiveChat(id);
    EXPECT_THAT(popup->children(), IsEmpty());
    battle.board.onReceiveChat(3);
    battle.board.onReceiveChat(7);
    ASSERT_THAT(popup->children(), SizeIs(2));
    EXPECT_TRUE(dynamic_cast<Sprite*>(popup->children()[0]));
    EXPECT_FALSE(dynamic_cast<Sprite*>(popup->children()[1]));
    battle.pass(1.6f);
    EXPECT_THAT(popup->children(), IsEmpty());
}

TEST_F(ChatTest, AFallenHeroIsAPointForTheOtherSideInTheLeagueOnly) {
    for (const auto& [mode, place] : {std::pair{StageMode::Adventure, 0}, {StageMode::League, 1}}) {
        stage().mode = mode;
        // The damage is far above any unit's health here, so one hit kills. The hero falls in the
        // adventure without a point; the enemy's fall in the league gives team 1 its only one.
        battle.at(place)->explode(nullptr, nullptr, 1 << 30, kPlainHit);
    }
    EXPECT_THAT(link.points, ElementsAre(1));
    EXPECT_EQ(teams().getTeamInfo(1)->killScore, 1);
    EXPECT_EQ(teams().getTeamInfo(2)->killScore, 0);
}

}  // namespace
