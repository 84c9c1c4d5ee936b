#pragma once

#include <string>

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Stage/BattleBuilder.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "tests/InGame/BattleTest.h"

/// A whole stage, laid out and refereed as in the game, with a note of what the screen would show.
class StagePlay : public RV::BattleView {
 public:
    /// From a file that ships, or from its text.
    explicit StagePlay(const std::string& stage, int seed = 1, int framesPerSecond = 60,
                       RV::StageMode mode = RV::StageMode::Adventure) {
        host_.framesPerSecond = framesPerSecond;
        shown = this;
        RV::stage().mode = mode;
        engine::Files::main().addSearchPath("Resources");
        engine::Files::main().addSearchPath(folder_ + "");
        const bool isText = stage.front() == '{';
        if (isText) engine::Files::write(folder_ + "own.json", stage);
        layOut(isText ? "own.json" : stage, seed);
    }
    /// The same stage again, with all that has been loaded since.
    void again(int seed = 1) {
        boards->remove();
        layOut(RV::stage().fileName(), seed);
    }

    void pass(float seconds) { host_.pass(seconds); }
    /// Touches the board in play as a finger does, from cell to cell.
    void drag(const std::vector<RV::Step>& way) {
        RV::Board& board = *RV::currentBoard();
        RV::ChainInput finger(board);
        const auto at = [&](RV::Step cell) { return board.getCell(cell.x, cell.y)->position; };
        ASSERT_TRUE(finger.began(at(way.front())));
        for (const RV::Step cell : way) finger.moved(at(cell));
        finger.ended();
    }
    /// What was shown since the last question.
    std::string seen() { return std::exchange(seen_, ""); }

    void showScript(int popupId) override {
        seen_ += kx::format("story%d ", popupId);
        BattleView::showScript(popupId);
    }
    void showRetryScript() override { end("more turns? "); }
    void showRetryPopup() override { end("lost "); }
    void showScore() override { end("won "); }

    bool isOver = false;

    engine::Node* boards = nullptr;

 private:
    void layOut(const std::string& file, int seed) {
        kx::setSeed(seed);
        RV::stage().load(file);
        boards = engine::Director::main().runningScene()->add(engine::make());
        RV::BattleBuilder(*boards).initAdventure();
    }
    void end(const char* how) {
        seen_ += how;
        isOver = true;
    }

    BattleTest host_{"."};
    TempFolder folder_;
    std::string seen_;
};
