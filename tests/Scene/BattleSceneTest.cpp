/*
 * Plays battles by touch on small stages that the tests write themselves, and checks what is left
 * afterwards: saved progress, the running scene, the chain and the rooms. `open` has to come
 * first, since it writes stage 1 and enters it; the touches and the passing of time come from
 * ScenePlay.
 */
#include "tests/Scene/ScenePlay.h"

using namespace RV;

namespace {

struct BattleScene : ScenePlay {
    /// Until the player's first turn.
    void open(int blocks) {
        writeStage(folder + "", 1, blocks);
        director.replaceScene(createAdventureStage(1, 1));
        pass(5);
    }
    /// On the popup in front.
    void tapButton(const char* name) { tap(getChild(layer("popupLayer")->children().back(), name)); }
    /// Walks over both blocks, and strikes.
    void playRound() {
        walk({0, 1, 2});
        pass(3);
        tap(at(1));
        pass(5);
    }
};

TEST_F(BattleScene, AStageIsWonAndTheNextOneOpens) {
    open(2);
    // Has to be written before Button_next is tapped, since that button opens stage 2.
    writeStage(folder + "", 2, 9);
    playRound();
    pass(15);
    EXPECT_EQ(Settings::main().getInt("CLEARSTAGE"), 1);
    EXPECT_EQ(Settings::main().getInt("STAR1"), 3);
    tapButton("Button_next");
    pass(5);
    EXPECT_EQ(stage().stageId, 2);
    EXPECT_TRUE(hero().node->child("select_box"));
}

TEST_F(BattleScene, ALostStageStartsAnew) {
    open(3);
    playRound();
    tap({320, 568});  // no turns left
    pass(2);
    const Scene* lost = director.runningScene();
    tapButton("Button_retry");
    pass(5);
    EXPECT_NE(director.runningScene(), lost);
    EXPECT_EQ(stage().turnCount, 1);
    EXPECT_EQ(hero().getCell()->x, 0);
    EXPECT_TRUE(hero().node->child("select_box"));
}

TEST_F(BattleScene, ACancelledTouchPutsTheHeroBack) {
    open(2);
    draw({0, 1});
    EXPECT_EQ(hero().state, BlockState::Picked);
    // A cancelled touch must not make the move. The hero goes back to Idle and the chain is
    // emptied, so the same drag afterwards counts two cells again, not more.
    director.input.cancelled(1);
    EXPECT_EQ(hero().state, BlockState::Idle);
    EXPECT_TRUE(currentBoard()->chain.empty());
    draw({0, 1});
    EXPECT_EQ(currentBoard()->chain.size(), 2u);
}

TEST_F(BattleScene, LeavingInTheMiddleOfAMoveEndsTheBattle) {
    open(2);
    walk({0, 1, 2});
    // Short enough that the walk is still going on when the scene is replaced.
    pass(0.1f);
    director.replaceScene(make<Scene>(), fade(0.3f));
    pass(5);
    EXPECT_TRUE(stage().rooms().empty());
}

}  // namespace
