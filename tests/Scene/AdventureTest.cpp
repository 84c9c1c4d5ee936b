/*
 * Plays the adventure screens against a real local server, with small stages written into a
 * temporary folder. start() goes from the stage's popup into the battle and playTurn() makes one
 * strike; the tests then go through victory, defeat, purchases and lost connections. The game
 * keeps its own copy of the account: onServer() changes just the server's side to make the two
 * disagree, and expectInStep() ends many tests by comparing them.
 */
#include <atomic>

#include "Classes/Data/ItemList.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Battle/StageEnd.h"
#include "Classes/Scene/Battle/StageItems.h"
#include "tests/Scene/OneRow.h"
#include "tests/Scene/ScreenTest.h"
#include "tests/server/Door.h"

using namespace RV;

namespace {

/// From the map into a stage of one turn, and back.
struct Adventure : ScreenTest {
    // The folder becomes a search path, so the game finds the stages written there. With a last
    // number of 2 playTurn() wins the stage; tests that have to lose write it again with 3.
    Adventure() {
        Files::main().addSearchPath(folder + "", true);
        writeStage(folder + "", 1, 2);
    }
    /// Changes the account without a word to the game.
    void onServer(const Json& values) const {
        // Merges the values into every player of the server's world: members that are named are
        // replaced, the others stay.
        server->change([&](Json& world) {
            for (Json& player : world["players"]) player.merge_patch(values);
        });
    }
    void start(int stageId) {
        open(createStageStart(stageId));
        tap("Button_start");
        waitForTurn();
    }
    // Allows up to 20 seconds of game time. There is no board before the battle scene is up, so
    // the loop has to check for it first.
    void waitForTurn() {
        for (int i = 0; i < 40 && !(currentBoard() && currentBoard()->play() == Board::Play::Pick); ++i) pass(0.5f);
        ASSERT_EQ(currentBoard()->play(), Board::Play::Pick);
    }
    /// Walks over both blocks, and strikes.
    void playTurn() {
        walk({0, 1, 2});
        pass(3);
        tapAt(at(1));
        pass(5);
        settle();  // a victory is reported
    }
};

TEST_F(Adventure, TheMapAndItsPopupsCanBeRead) {
    // The stars go through 2, 3, 1 from the first stage on, so the map shows each number of them.
    for (int stage = 1; stage <= 13; ++stage) StageProgress::record(stage, stage % 3 + 1);
    lookAt("map", [&] { open(createAdventure()); });
    lookAt("start", [&] { open(createStageStart(8)); });
    lookAt("story", [&] {
        open(createEpisode(4));
        tap("Button_story");
        pressBack();
        tap("Button_story");
    });
    lookAt("league_open", [&] {
        user().showUnlockArena = true;
        open(createStageStart(3));
    });
    EXPECT_EQ(kx::openPopups().size(), 1u);  // the stage can wait
    arrange({{"heart", 0}});
    lookAt("no_hearts", [&] { open(createStageStart(3)); });
}

TEST_F(Adventure, ThePagesOfABattleCanBeRead) {
    ask(Req::Item::get);
    // None left of item 2, so that its page appears in that state.
    ItemList::getInstance()->get(2)->count = 0;
    start(1);
    Node& layer = *kx::getChild(director.runningScene(), {"INGAMESCENE", "popupLayer"});
    lookAt("items", [&] { showItems(layer); });
    for (const char* item : {"Button_item_2", "Button_item_3"}) {
        lookAt(item, [&] {
            showItems(layer);
            tap(item);
        });
    }
    // Clears the pages shown so far, which would otherwise lie under the next one.
    layer.removeChildren();
    lookAt("leave", [&] { showExitPopup(layer); });
    pressBack();
    lookAt("no_turns", [] { battleView().showRetryScript(); });
    lookAt("more_turns", [&] {
        battleView().showRetryScript();
        pass(1);
        tapAt({320, 568});
    });
    lookAt("lost", [] { battleView().showRetryPopup(); });
    lookAt("not_sent", [&] {
        layer.removeChildren();  // it waits until they are read
        battleView().showUnsentResult([] {});
    });
    layer.removeChildren();
    lookAt("score", [&] {
        onServer({{"stage", 1}});
        stage().score = 3000;
        battleView().showScore();
        pass(1.5f);
    });
    lookAt("won", [&] {
        // Set again because the victory shown before may have moved the player on, and the server
        // refuses a report that doesn't fit its stage.
        onServer({{"stage", 1}});
        battleView().showScore();
        settle();
        pass(10);
        settle();
        pass(2);
    });
}

TEST_F(Adventure, AStageIsWonItsRewardTakenAndTheNextOneOffered) {
    // The stage that is offered after the victory has to exist too.
    writeStage(folder + "", 2, 9);
    // One point short of the next level, so any experience from the victory raises it.
    arrange({{"exp", user().maxExp - 1}});
    start(1);
    EXPECT_EQ(user().getHeart(), 4);
    playTurn();
    pass(12);
    settle();
    EXPECT_EQ(StageProgress::stars(1), 3);
    // Remembered while the button exists, to tap the same spot after it has been used. That second
    // tap must not start or pay for anything.
    const Vec2 next = find("Button_next")->position;
    tap("Button_next");
    EXPECT_TRUE(says("You have reached level 2!"));
    tapAt({320, 568});
    EXPECT_EQ(text("Text_STAGE_NUM"), "Stage 2");
    tapAt(next);  // once too often
    EXPECT_EQ(user().getHeart(), 5) << "a victory gives its heart back";
    expectInStep();
    tap("Button_start");
    EXPECT_EQ(stage().stageId, 2);
    EXPECT_EQ(user().getHeart(), 4);
}

TEST_F(Adventure, WhoLeavesWhileTheScoreIsCountedHasWonAllTheSame) {
    start(1);
    playTurn();
    ASSERT_TRUE(find("nl_Text_score"));
    // Leaves before the count is over. By then playTurn() has let the report go out, so a fresh
    // list from the server has to show the stage as cleared.
    leaveScene(createLogo);
    settle();
    ask(Req::Adventure::list);
    EXPECT_EQ(StageProgress::clearedStage(), 1);
}

TEST_F(Adventure, TheWayOutClosesWithTheVictory) {
    start(1);
    walk({0, 1, 2});
    pass(3);
    // Sent as bare input, so that the exit is touched while the strike is still under way. The
    // popup opens and then has to close by itself when the battle ends.
    director.input.began(1, at(1));
    director.input.ended(1, at(1));
    touch("Button_exit");
    EXPECT_FALSE(openPopups().empty());
    EXPECT_TRUE(letPassUntil([] { return currentBoard()->logic->ended; }));
    EXPECT_TRUE(openPopups().empty());
}

TEST_F(Adventure, AVictoryIsReportedUntilTheServerKnowsIt) {
    start(1);
    ServerAddr::getInstance()->address = "http://127.0.0.1:1";  // nobody is there
    playTurn();
    pass(12);
    settle();
    pressBack();  // the error
    settle();
    EXPECT_TRUE(says("has not reached the server"));
    // Back on this notice doesn't drop the victory but sends it once more, so the same error
    // follows and then the notice again.
    pressBack();
    pressBack();  // the error again
    EXPECT_TRUE(says("has not reached the server"));
    ServerAddr::getInstance()->address = server->url();
    // Cancel tries again as well, and now the server can be reached, so the victory counts and the
    // score appears.
    tap("Button_cancel");
    EXPECT_EQ(StageProgress::clearedStage(), 1);
    pass(12);
    tap("Button_close");
    EXPECT_TRUE(find("ScrollView_1"));
    expectInStep();
}

TEST_F(Adventure, AVictoryThatTheServerRefusesLeadsBackToTheMap) {
    start(1);
    // The server now has the player at another stage, so it turns down a victory in stage 1. The
    // game must not keep that victory either.
    onServer({{"stage", 7}});
    playTurn();
    pass(12);
    settle();
    pressBack();  // the error
    EXPECT_TRUE(letPassUntil([&] { return find("ScrollView_1") != nullptr; }));
    EXPECT_EQ(StageProgress::clearedStage(), 0);
}

TEST_F(Adventure, ALostStageCostsAHeartForEachTry) {
    arrange({{"heart", 2}});
    writeStage(folder + "", 1, 3);
    start(1);
    // The strike is not enough, the tap in the middle moves on from the message to the offer of
    // more turns, and cancel declines it.
    const auto lose = [&] {
        playTurn();
        tapAt({320, 568});
        tap("Button_cancel");
        pass(1);
    };
    lose();
    // The game still believes in one heart, 2 less 1 for the start, and the server has none. The
    // retry is refused and the turns stay at 0.
    onServer({{"heart", 0}});
    tap("Button_retry");  // refused
    pressBack();
    EXPECT_EQ(stage().turnCount, 0);
    onServer({{"heart", 1}});
    tap("Button_retry");
    waitForTurn();
    EXPECT_EQ(user().getHeart(), 0);
    lose();
    tap("Button_retry");
    EXPECT_TRUE(says("You have no hearts left."));
    tap("Button_sell");
    // The account begins with 150 gems, so filling up the hearts has cost 20.
    EXPECT_EQ(user().cash, 130);
    pressBack();
    EXPECT_EQ(user().getHeart(), 5);
    tap("Button_close");
    EXPECT_TRUE(find("ScrollView_1"));
    expectInStep();
}

TEST_F(Adventure, MoreTurnsAreBoughtOnce) {
    writeStage(folder + "", 1, 3);
    start(1);
    playTurn();
    tapAt({320, 568});
    tap("Button_ok");
    waitForTurn();
    // The stage has one turn and the purchase adds five: five are left, and the limit is 1 + 5 =
    // 6. It costs 50 of 150 gems.
    EXPECT_EQ(stage().turnCount, 5);
    EXPECT_EQ(stage().turnLimit, 6);
    EXPECT_EQ(user().cash, 100);
    expectInStep();
}

TEST_F(Adventure, MoreTurnsWhoseAnswerGetsLostAreOfferedUntilTheyCome) {
    writeStage(folder + "", 1, 3);
    arrange({{"cash", 50}});  // for one purchase
    start(1);
    // Declared before the door, whose handler uses it, so it is destroyed after it. It is atomic
    // because the door answers on another thread.
    std::atomic<int> lost = 2;
    const Door door([&](const auto& request, auto& response) {
        // The server handles the purchase first, and only then is its answer turned into an error.
        // The count goes down just for increaseTurn, so two purchases look failed and the third
        // comes through.
        Door::letThrough(server->url(), request, response);
        if (request.path.ends_with("increaseTurn") && lost-- > 0) response.status = 500;
    });
    ServerAddr::getInstance()->address = door.url;
    playTurn();
    tapAt({320, 568});
    for (int tries = 0; tries < 2; ++tries) {
        tap("Button_ok");
        pressBack();  // the error
        pass(0.5f);
    }
    tap("Button_ok");
    waitForTurn();
    EXPECT_EQ(stage().turnCount, 5);
    // Asked three times but charged once: 50 less 50.
    EXPECT_EQ(user().cash, 0);
    expectInStep();
}

TEST_F(Adventure, WithoutMoreTurnsTheStageCanAlwaysBeTriedAgain) {
    writeStage(folder + "", 1, 3);
    for (const int gems : {100, 0}) {
        arrange({{"cash", gems}});
        start(1);
        playTurn();
        tapAt({320, 568});
        // Without gems the purchase is tried, so Back closes the message about the price; with 100
        // gems it closes the offer itself. Either way the stage's popup has to come up.
        if (gems == 0) tap("Button_ok");
        pressBack();  // the offer, or that it costs too much
        pass(1);
        EXPECT_TRUE(find("Text_STAGE_NUM")) << "with " << gems << " gems";
    }
}

TEST_F(Adventure, AnItemIsUsedOrBought) {
    ask(Req::Item::get);
    StageProgress::record(1, 1);  // the lesson on it is over
    start(1);
    const auto shield = [] { return ItemList::getInstance()->get(4)->count; };
    const int count = shield();
    tap("Button_add_item");
    tap("Button_item_4");
    tap("Button_use");
    EXPECT_EQ(shield(), count - 1);
    EXPECT_TRUE(teams().getPlayerTeamUnits().front()->isShielded);
    // With none left, the item's page offers to buy it before it can be used.
    ItemList::getInstance()->get(3)->count = 0;
    tap("Button_add_item");
    tap("Button_item_3");
    tap("Button_buy");
    EXPECT_EQ(user().gold, 2700);
    tap("Button_use");
    EXPECT_FALSE(stage().buffItemUsable);
    EXPECT_TRUE(kx::openPopups().empty());
    expectInStep();
}

TEST_F(Adventure, AStageIsPaidForOnceAndALateAnswerOpensNothing) {
    open(createStageStart(1));
    const Vec2 start = find("Button_start")->position;
    for (int taps = 0; taps < 2; ++taps) {
        // Both taps arrive with no time between them, before the first can be answered. The heart
        // count of 4 at the end shows that only one was paid for.
        director.input.began(1, start);
        director.input.ended(1, start);
    }
    director.input.keyReleased(Key::Back);  // closes the popup
    director.input.keyReleased(Key::Back);  // and goes home
    pass(2);
    // Each request gives the late answer and the change of screen more time, up to 50 rounds, and
    // ends as soon as the map is gone.
    for (int i = 0; i < 50 && find("star_pos_001"); ++i) ask(Req::Item::get);  // takes its time
    EXPECT_FALSE(kx::runningChild("INGAMESCENE"));
    EXPECT_FALSE(find("star_pos_001"));
    EXPECT_EQ(user().getHeart(), 4);
}

}  // namespace
