#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "tests/InGame/AutoPlay.h"
#include "tests/InGame/VersusPlay.h"

using namespace RV;

namespace {

/// Four heroes against four on a full board of 6 x 8, below a row of makers.
std::string eightHeroes() {
    std::string map;
    for (int x = 0; x < 6; ++x) {
        std::string column = R"("7": {"type": 0, "maker": true})";
        for (int y = 0; y < 7; ++y) {
            const bool hasHero = x % 5 == 0 && y % 2 == 0;
            column +=
                format(hasHero ? R"(, "%d": {"type": 2, "id": %d, "team": %d})" : R"(, "%d": {"type": 1, "id": %d})", y,
                       hasHero ? y / 2 % 3 + 1 : (x + y) % 3 + 1, x ? 2 : 1);
        }
        map += format(R"(%s"%d": {)", x ? ", " : "", x) + column + "}";
    }
    return R"({"team": {"count": 2}, "turn": 20, "rooms": [{"info": {"width": 6, "height": 8, "gravity": 6},
        "missionList": [{"type": 2, "typeid": 1, "value": 9}],
        "rail1": [{"type": 1, "id": 1}, {"type": 1, "id": 2}, {"type": 1, "id": 3}], "map": {)" +
           map + "}}]}";
}

/// The same battle over and over, tick by tick. The busiest tick counts at its best time: without what other programs
/// take, and without the loading of art.
void tickOfBattle(benchmark::State& state) {
    using Time = std::chrono::steady_clock;
    std::vector<Time::duration> best(6000, Time::duration::max());
    AutoPlay battle(eightHeroes());
    for (auto _ : state) {
        state.PauseTiming();
        battle.again();
        battle.start();
        state.ResumeTiming();
        for (Time::duration& tick : best) {
            const auto start = Time::now();
            Director::main().tick();
            tick = std::min(tick, Time::now() - start);
        }
    }
    using benchmark::Counter;
    state.counters["average"] =
        Counter(static_cast<double>(best.size()), Counter::kIsIterationInvariantRate | Counter::kInvert);
    state.counters["busiest"] = std::chrono::duration<double>(*std::max_element(best.begin(), best.end())).count();
}
BENCHMARK(tickOfBattle)->Unit(benchmark::kMillisecond);

/// From its layout to its end.
void wholeBattle(benchmark::State& state) {
    for (auto _ : state) AutoPlay(eightHeroes()).play();
}
BENCHMARK(wholeBattle)->Unit(benchmark::kMillisecond);

/// Four heroes a side with their spells, the AI on both.
void leagueBattle(benchmark::State& state) {
    for (auto _ : state) VersusPlay({}).play();
}
BENCHMARK(leagueBattle)->Unit(benchmark::kMillisecond);

/// On a board of one colour every block leads to every other.
void moveOfAI(benchmark::State& state) {
    AutoPlay battle(eightHeroes());
    for (const auto& cell : currentBoard()->cells()) {
        if (cell->block && cell->block->isColorBlock()) cell->block->typeId = 1;
    }
    auto& hero = dynamic_cast<BlockChar&>(*teams().getTeamInfo(2)->units.front());
    for (auto _ : state) hero.hasPath();
}
BENCHMARK(moveOfAI)->Unit(benchmark::kMicrosecond);

}  // namespace
