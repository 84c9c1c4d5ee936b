/*
 * Checks the adventure map and the ways to and from it: which episode it shows after a stage is
 * won or left, the free chest, the scroll position and which stages open. Most tests first write
 * progress with StageProgress::record, then open a screen and look nodes up by name.
 */
#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/Scene/Battle/StageEnd.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/UILooks.h"
#include "engine/ui/ScrollView.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

using AdventureMap = ScreenTest;

TEST_F(AdventureMap, GoesOnToTheNextEpisodeAfterTheRewardsOfTheLastStage) {
    // Stage 60 closes the first episode. Winning it leads to "Episode 2" by either button, while
    // leaving it, in the next test, shows "Episode 1".
    StageProgress::record(60, 3);
    for (const char* way : {"Button_next", "Button_close"}) {
        open(createAdventureStage(60, 1));
        RewardQueue::insertReward(Good::Gold, 100);
        showClearPopup(*kx::getChild(director.runningScene(), {"INGAMESCENE", "popupLayer"}), 3, false);
        settle();
        tap(way);
        // Taps through the reward pages, nine at most, until the map is there.
        for (int pages = 0; pages < 9 && !find("ScrollView_1"); ++pages) tapAt({320, 300});
        EXPECT_TRUE(find("ScrollView_1"));
        EXPECT_EQ(text("Text_EP_NUM"), "Episode 2") << way;
    }
}

TEST_F(AdventureMap, ShowsTheEpisodeInWhichAStageWasLeft) {
    StageProgress::record(60, 3);
    open(createAdventureStage(60, 1));
    showExitPopup(*kx::getChild(director.runningScene(), {"INGAMESCENE", "popupLayer"}));
    settle();
    tap("Button_ok");
    EXPECT_TRUE(letPassUntil([&] { return find("ScrollView_1") != nullptr; }));
    EXPECT_EQ(text("Text_EP_NUM"), "Episode 1");
}

TEST_F(AdventureMap, HasAFreeChestEveryThreeHours) {
    const auto openAny = [&](Scene* (*place)()) {
        open(place());
        tap("Button_freechest");
    };
    openAny(createAdventure);
    EXPECT_TRUE(find("nl_Text_num")) << "what was in it";
    tapAt({320, 300});
    EXPECT_NE(text("f_Text_TIMER_M_S").find("h "), std::string::npos) << "in the language of the player";
    // The chest opened on the map counts here too, so this tap brings a single popup instead of a
    // second reward.
    openAny(createChallenge);
    EXPECT_EQ(kx::openPopups().size(), 1) << "it is not time yet";
    expectInStep();
}

TEST_F(AdventureMap, ShowsTheEndOfACompleteEpisode) {
    StageProgress::record(75, 1);
    open(createEpisode(1));
    const auto* road = dynamic_cast<ScrollView*>(find("ScrollView_1"));
    ASSERT_TRUE(road);
    // The upper end of the road lies at the upper edge of the view. With a view of 800 and a road
    // of 2000, y would be 800 - 2000 = -1200.
    EXPECT_EQ(road->inner->position.y, road->size.height - road->inner->size.height);
}

TEST_F(AdventureMap, ALockedStageDoesNotOpen) {
    // With stage 2 done, stage 5 lies beyond the next one to play.
    StageProgress::record(2, 1);
    open(createAdventure());
    Node* spot = find("star_pos_005");
    ASSERT_TRUE(spot);
    tapAt(spot->toWorld(kx::getChildPos(spot, "a_stage_btn_normal_2")));
    EXPECT_TRUE(openPopups().empty());
}

TEST_F(AdventureMap, WhatAVictoryWithoutAStarBroughtIsNotPromisedAgain) {
    for (const bool isWon : {false, true}) {
        // The first round has no record. The second has stage 1 won with no star, and the two
        // nodes must change places.
        if (isWon) StageProgress::record(1, 0);
        open(createStageStart(1));
        ASSERT_TRUE(find("Button_start"));
        EXPECT_EQ(find("f_Text_GOT_REWARD_1") != nullptr, isWon);
        EXPECT_EQ(find("nl_Text_exp_num") != nullptr, !isWon);
    }
}

}  // namespace
