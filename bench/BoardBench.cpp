/*
 * Measures how long a board takes to come to rest after it has lost some blocks. The board comes
 * from a small stage file written for the purpose, and is settled once before the measurement.
 * Each round then blows up ten blocks off the clock and times only the settling.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Text.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"

using namespace RV;

namespace {

constexpr int kWidth = 7, kHeight = 8, kLost = 10;

// Takes the place of the game's own rules: its update starts no next action, but only notes that
// it was reached.
struct Referee : GameLogic {
    using GameLogic::GameLogic;
    void update() override { isDone = true; }
    bool isDone = false;
};

/// A board full of blocks below a row of makers.
Board& fullBoard() {
    const std::string folder = std::filesystem::temp_directory_path() / "tessel_bench/";
    std::string makers;
    for (int x = 0; x < kWidth; ++x) {
        makers += format(R"(%s"%d": {"%d": {"type": 0, "maker": true}})", x ? ", " : "", x, kHeight);
    }
    Files::write(folder + "full.json",
                 format(R"({"rooms": [{"info": {"width": %d, "height": %d, "gravity": 6}, "map": {%s}, )", kWidth,
                        kHeight + 1, makers.c_str()) +
                     R"("rail1": [{"type": 1, "id": 1}, {"type": 1, "id": 2}, {"type": 1, "id": 3}]}]})");
    Files::main().addSearchPath(folder);
    stage().load("full.json");
    // The stage has been loaded by now, so its file is no longer needed.
    std::filesystem::remove_all(folder);
    Files::main().clearSearchPaths();  // no art: looking for it would take longer than all the rest

    auto* scene = make<Scene>();
    Director::main().replaceScene(scene);
    Director::main().tick();
    Board& board = *currentBoard();
    board.init(*stage().getCurrentRoom(), *scene, Vec2(scene->size) * 0.5f);
    return board;
}

void settle(Board& board) {
    auto logic = std::make_unique<Referee>(board);
    // Taken before the pointer is moved away. The board then owns the referee, and the reference
    // holds until the next one replaces it. Each settling needs a new one, because isDone is never
    // set back.
    const Referee& referee = *logic;
    board.logic = std::move(logic);
    board.realign();
    while (!referee.isDone) Director::main().tick();
}

/// From the end of an action to the next one, all ticks in between.
void settledBoard(benchmark::State& state) {
    Board& board = fullBoard();
    settle(board);
    for (auto _ : state) {
        state.PauseTiming();
        for (int i = 0; i < kLost; ++i) {
            // The steps lead to ten different cells: (0,0), (1,3), (2,6), (3,1) and so on up to
            // (2,3). Each must hold a block, which is why the board has to be settled first.
            BlockBase* block = board.getCell(i % kWidth, i * 3 % kHeight)->block;
            block->explode(nullptr, nullptr, 0, kPlainHit);
        }
        for (int tick = 0; tick < 30; ++tick) Director::main().tick();
        state.ResumeTiming();
        settle(board);
    }
    Stage::instance.reset();
}
BENCHMARK(settledBoard)->Unit(benchmark::kMicrosecond);

}  // namespace
