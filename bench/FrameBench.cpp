#include <benchmark/benchmark.h>

#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Tables.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/system/Audio.h"
#include "engine/system/Files.h"
#include "engine/view/Surface.h"
#include "host/art/StandIns.h"

using namespace engine;

namespace {

constexpr Size kScreen{640, 1136};

/// One frame of the first stage: a full board with its bars, drawn without a graphics card.
void drawnBattle(benchmark::State& state) {
    Files::main().addSearchPath("Resources");
    RV::loadTables();
    art::useStandIns();
    Director::main().replaceScene(RV::createAdventureStage(1, 1));
    const auto play = [](int ticks) {
        for (; ticks > 0; --ticks) Director::main().tick();
    };
    play(600);
    // The button of the notice that opens the stage.
    Director::main().input.began(0, {548, 396});
    Director::main().input.ended(0, {548, 396});
    play(120);

    Surface surface(kScreen);
    for (auto _ : state) {
        surface.clear(kBlack, kScreen);
        Director::main().draw(surface);
        surface.show();
    }

    Director::main().replaceScene(make<Scene>());
    play(60);
    Textures::main().sources.clear();
    Layouts::main().sources.clear();
    Audio::main().sources.clear();
    Files::main().clearSearchPaths();
}
BENCHMARK(drawnBattle)->Unit(benchmark::kMillisecond);

}  // namespace
