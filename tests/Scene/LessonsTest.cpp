/*
 * Plays the tutorial with simulated touches and checks that it can be followed, disturbed and
 * left. Most tests choose a lesson with begin, which writes the step to the settings and opens the
 * loading screen, and then go on in rounds: touch where the finger points, or tap a fixed spot
 * when there is no finger, and let a second pass. These rounds are limited in number, so a lesson
 * that hangs ends in a failed expectation. Progress is read from TUTORIALSTEP, the stage, the
 * teams and the current board, which the tests reach through global accessors.
 */
#include "Classes/Data/ItemList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Util/Builders.h"
#include "engine/system/Host.h"
#include "engine/system/Settings.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

/// A pupil who does what the finger shows.
struct LessonsTest : ScreenTest {
    /// Does what nobody has asked for, and takes the way out, but not to its end.
    void fumble() {
        director.input.began(1, {50, 720});
        for (const float x : {150.0f, 250.0f}) director.input.moved(1, {x, 720});
        director.input.ended(1, {250, 720});
        pressBack();
        pressBack();
        // The item button has to stay dead only while the player is led. In practice, or while a
        // node named spot is up, the tap is not tried and nothing is expected of it.
        const bool isLed = stage().tutorial && stage().mode != StageMode::TutorialPractice;
        if (const Node* items = find("Button_add_item"); items && isLed && !find("spot")) {
            tapAt(items->toWorld(Vec2(items->size) * 0.5f));
            EXPECT_TRUE(openPopups().empty());
        }
        pass(0.5f);
    }
    /// Goes on as led until this holds.
    void followUntil(const std::function<bool()>& holds) {
        // At most 250 rounds of one second. The condition is asked before each round, so nothing
        // is touched if it holds already.
        for (int i = 0; i < 250 && !holds(); ++i) {
            if (!followFinger()) tapAt({320, 150});
            pass(1);
        }
        // A failed ASSERT returns from this helper only. The test that called it goes on with its
        // next line.
        ASSERT_TRUE(holds());
    }
    bool isTold(const std::string& key) const { return says(localText("Tutorial_Lang", key)); }
    bool isAtNickname() const { return says(localText("Login_Lang", "NICK_NAME")); }
    void begin(int step) {
        // Step, exit flag and tutorial mark are all in place before the loading screen is created,
        // since it goes on to the battle without further calls from here.
        Settings::main().set("TUTORIALSTEP", step);
        Settings::main().set("TUTO_EXIT", 1);
        stage().tutorial = true;
        open(createLoading());
        // Waits up to 20 times half a second. The battle's child alone is not enough: while the
        // scenes are still changing, a touch could come too early.
        for (int i = 0; i < 20 && !(runningChild(1) && !director.isChangingScene()); ++i) pass(0.5f);
        pass(1);
    }
};

TEST_F(LessonsTest, TheyCanBeReadAndLeft) {
    lookAt("lesson", [&] { begin(2); });
    lookAt("lesson_leave", [&] {
        begin(2);
        pressBack();
    });
    // Answers the question that the back key opened in the last callback. Only this confirmation
    // ends the tutorial.
    tap("Button_ok");
    pass(3);
    EXPECT_FALSE(stage().tutorial);
    EXPECT_FALSE(runningChild(1));

    // With this flag set, leaving leads to the nickname instead, and the step goes from 2 straight
    // to 5.
    Settings::main().set("FIRST_TRAINING", true);
    begin(2);
    const Node* exit = find("Button_exit");
    ASSERT_TRUE(exit);
    tapAt(exit->toWorld(Vec2(exit->size) * 0.5f));  // while the instructor speaks
    pass(1);
    tap("Button_ok");
    EXPECT_TRUE(isAtNickname());
    EXPECT_EQ(Settings::main().getInt("TUTORIALSTEP"), 5);  // nor do the lessons come back with the next start
}

TEST_F(LessonsTest, TheFirstSkillInABattleIsExplained) {
    begin(8);
    // Taps one spot and follows no finger, until the board waits for a pick.
    for (int i = 0; i < 40 && !(currentBoard() && currentBoard()->play() == Board::Play::Pick); ++i) {
        tapAt({320, 150});
        pass(1);
    }
    lookAt("lesson_skill", [] {});
    auto& hero = dynamic_cast<BlockChar&>(*teams().getPlayerTeamUnits().front());
    // The gauge holds exactly the cost, so the skill can be paid once and any payment shows as a
    // value below skillCost.
    hero.spGauge = hero.skillCost;
    // Half a cell from the node's origin in both directions, which is the middle of the unit's
    // cell.
    const auto at = [](const BlockBase& unit) { return unit.node->toWorld({kCell / 2, kCell / 2}); };
    // The chain goes to the first neighbour and back, and is lifted on the hero itself. The hero
    // is thus to aim from where it stands, which the assertion below makes sure of.
    director.input.began(1, at(hero));
    director.input.moved(1, at(*hero.getChainables().front()->block));
    director.input.ended(1, at(hero));
    pass(3);
    ASSERT_EQ(currentBoard()->play(), Board::Play::Aim);
    // The first tap on the panel only brings the explanation, and the gauge must still be full.
    // The next tap closes it, and only then is the skill paid for.
    tapAt(hero.statusPanel->toWorld({40, 40}));
    pass(1);
    EXPECT_TRUE(says(localText("Tutorial_Lang", "TUTO_VOZIR_DSC_5_6_ADD_1")));
    EXPECT_EQ(hero.spGauge, hero.skillCost);
    tapAt({320, 150});
    pass(2);
    EXPECT_LT(hero.spGauge, hero.skillCost);
}

TEST_F(LessonsTest, TheInstructorSpeaksWhenThereIsTimeForIt) {
    begin(8);
    followUntil([] { return currentBoard() && currentBoard()->play() == Board::Play::Pick; });
    auto& hero = dynamic_cast<BlockChar&>(*teams().getPlayerTeamUnits().front());
    hero.spGauge = hero.skillCost;
    // Running out of time hands the turn to the enemy. The gauge is full, so the explanation can
    // stay away only because it is not the player's turn.
    currentBoard()->timer.left = 0;
    pass(2);
    ASSERT_FALSE(teams().isPlayerTurnNow());
    tapAt(hero.statusPanel->toWorld({40, 40}));
    pass(1);
    EXPECT_FALSE(isTold("TUTO_VOZIR_DSC_5_6_ADD_1"));

    // Up to 3000 steps of 0.1, or 300 seconds. The steps are small because the checks below
    // concern the moment at which the line appears: the turn's banner is gone and the timer still
    // shows 50.
    for (int i = 0; i < 3000 && !isTold("TUTO_VOZIR_DSC_5_9"); ++i) pass(0.1f);
    EXPECT_TRUE(isTold("TUTO_VOZIR_DSC_5_9"));
    EXPECT_FALSE(says(localText("Ingame_Lang", "TURN_SHOW")));  // no longer flies past
    EXPECT_TRUE(says(formatText(localText("Common_Lang", "TIMER_S"), {50})));
}

TEST_F(LessonsTest, ThreeHeroesASideFightInEveryLeague) {
    // The tier is raised before the lesson starts, so a team size that followed the league would
    // show up here.
    UserInfo::getInstance()->tierId = 12;
    begin(8);
    for (const int side : {1, 2}) EXPECT_EQ(teams().getTeamInfo(side)->heroInfos.size(), 3);
    EXPECT_EQ(stage().getBattleHeroCount(), 3);
}

TEST_F(LessonsTest, ALongChainCountsWhereverItEnds) {
    begin(1);
    followUntil([this] { return isTold("TUTO_VOZIR_DSC_1_6_ADD_1"); });
    pass(1);
    const auto at = [](int x, int y) {
        const BoardCell* cell = currentBoard()->getCell(x, y);
        // Cell positions are in the coordinates of the unit layer, while touches need those of the
        // world.
        return currentBoard()->layer(Layer::Unit)->toWorld(cell->position);
    };
    // The block is kept by pointer, since after the move it is to be found in another cell.
    const BlockBase* wizard = currentBoard()->getCell(0, 5)->block;
    director.input.began(1, at(0, 5));
    // Seven moves wind from (0, 5) by way of columns 1, 2 and 3 back to (2, 5). The wizard is
    // therefore expected in column 2, where the chain ends, not in column 3, the farthest it
    // reached.
    for (const auto& [x, y] : {std::pair{1, 4}, {1, 3}, {2, 3}, {2, 4}, {3, 4}, {3, 5}, {2, 5}})
        director.input.moved(1, at(x, y));
    director.input.ended(1, at(2, 5));
    pass(3);
    EXPECT_EQ(wizard->getCell()->x, 2);
    EXPECT_TRUE(find("FINGER"));  // nobody is in reach there: it shows the way on
    followUntil([] { return Settings::main().getInt("TUTORIALSTEP") == 2; });
}

TEST_F(LessonsTest, PracticeGoesOnWhoeverWins) {
    std::vector<std::string> told;
    // The hook refers to the local list, so it has to be taken off before the test returns.
    Host::main().logMilestone = [&](const std::string& name) { told.push_back(name); };
    UserInfo::getInstance()->nick.clear();
    begin(6);
    for (int i = 0; i < 12; ++i) {
        fumble();
        if (!followFinger()) tapAt({320, 150});
        pass(1);
    }
    // The player's team falls in the first round and the enemy's in the second. The step goes to 7
    // after the defeat and to 8 after the victory, so losing does not hold the lessons up.
    for (const bool isWon : {false, true}) {
        const TeamInfo& loser = isWon ? *teams().getTesselLeagueEnemyTeamInfo() : *teams().getPlayerTeamInfo();
        for (BlockBase* unit : Units(loser.units)) unit->die();
        currentBoard()->realign();
        pass(8);
        tapAt({320, 150});
        pass(8);
        EXPECT_EQ(Settings::main().getInt("TUTORIALSTEP"), isWon ? 8 : 7);
        tapAt({320, 150});
        pass(4);
    }
    EXPECT_EQ(told, std::vector<std::string>{"TutoDone7"});  // the first one was lost
    Host::main().logMilestone = {};
}

TEST_F(LessonsTest, WhoeverForgetsTheSpellIsShownHowToCastIt) {
    begin(8);
    // Stops as soon as the spell counts as used. No tap follows, so the finger has to vanish by
    // itself.
    for (int i = 0; i < 250 && !teams().getPlayerTeamInfo()->spellUsed; ++i) {
        if (!followFinger()) tapAt({320, 150});
        pass(1);
    }
    EXPECT_TRUE(teams().getPlayerTeamInfo()->spellUsed);
    pass(8);
    EXPECT_EQ(currentBoard()->play(), Board::Play::Pick);
    EXPECT_FALSE(find("FINGER"));
}

TEST_F(LessonsTest, AButtonMayGoJustBeforeItIsTapped) {
    begin(8);
    for (int i = 0; i < 250 && !find("FINGER"); ++i) {
        tapAt({320, 150});
        pass(1);
    }
    ASSERT_TRUE(find("FINGER"));
    // The place is kept as a point, because the touch comes when the button is already gone.
    const Vec2 finger = find("FINGER")->toWorld({});
    const Weak<Node> button = teams().getPlayerTeamInfo()->spell->button.get();
    // The button is removed by an action within a tick, as the game itself might do it. The weak
    // pointer turns empty then, which ends the loop, and the touch follows with no tick between.
    director.runningScene()->run(after(0.01f, [button] { button->remove(); }));
    while (button) letTick();
    director.input.began(1, finger);
    director.input.ended(1, finger);
    pass(10);
    EXPECT_EQ(currentBoard()->play(), Board::Play::Pick);
}

TEST_F(LessonsTest, TheFirstStageBeginsWithAPotionAndASkill) {
    arrange({{"items", {{"item2", 2}}}});
    ask(Req::Item::get);
    ASSERT_TRUE(loadAdventureStage(1, 1));

    begin(kFirstStageLesson);
    const auto potions = [] { return ItemList::getInstance()->get(2)->count; };
    for (int i = 0; i < 60 && potions() == 2; ++i) {
        fumble();
        if (!followFinger()) tapAt({320, 150});
        pass(1);
    }
    EXPECT_TRUE(find("FINGER"));  // on the hero who is to drink it
    // The first loop ended when the potions fell from 2 to 1. This one runs until the tutorial is
    // over, and the count must still be 1 although the fumbling went on.
    for (int i = 0; i < 60 && stage().tutorial; ++i) {
        fumble();
        if (!followFinger()) tapAt({320, 150});
        pass(1);
    }
    EXPECT_FALSE(stage().tutorial);
    EXPECT_EQ(potions(), 1);
}

TEST_F(LessonsTest, WhoeverLeavesTheFirstStageEarlyIsShownTheMap) {
    arrange({{"items", {{"item2", 2}}}});
    ask(Req::Item::get);
    ASSERT_TRUE(loadAdventureStage(1, 1));
    begin(kFirstStageLesson);
    for (int i = 0; i < 60 && !find("Button_retry"); ++i) {
        if (!followFinger()) tapAt({320, 150});
        pass(1);
        // Goes back only once the potion is drunk, that is when the count has fallen from 2 to 1.
        // The loop ends when the retry button shows that the way out is open.
        if (ItemList::getInstance()->get(2)->count == 1) pressBack();
    }
    tap("Button_ok");
    pass(3);
    EXPECT_TRUE(isTold("TUTO_VOZIR_DSC_6_5"));
}

TEST_F(LessonsTest, NewPlayersGetToTheirAccountWhateverTheyTouch) {
    Settings::main().set("FIRST_TRAINING", true);
    Settings::main().remove("USERKEY");
    begin(1);
    for (int i = 0; i < 200 && !isAtNickname(); ++i) {
        fumble();
        if (!followFinger()) tapAt({320, 150});
        pass(1);
    }
    EXPECT_TRUE(isAtNickname());
    // Here the step ends at 6, while leaving by the exit button in TheyCanBeReadAndLeft gives 5.
    EXPECT_EQ(Settings::main().getInt("TUTORIALSTEP"), 6);
}

TEST_F(LessonsTest, TheSettingsShowThemAgainAndLeadHome) {
    open(createTesselLeagueMain());
    goOption(*screen<MainMenuScene>());
    settle();
    tap("Button_view_tutorial");
    pass(3);
    std::string road;
    for (int i = 0, last = 0; i < 600 && !screen<MainMenuScene>(); ++i) {
        // Adds a digit only when the step changes: 1, 1, 2 becomes "12". A step of 0 at the start
        // adds nothing, since last begins at 0.
        if (const int step = Settings::main().getInt("TUTORIALSTEP"); step != last) road += std::to_string(last = step);
        if (!followFinger()) tapAt({320, 150});
        pass(1);
    }
    EXPECT_EQ(road, "12345");
    EXPECT_TRUE(screen<MainMenuScene>());
}

}  // namespace
