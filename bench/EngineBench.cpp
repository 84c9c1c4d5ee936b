/*
 * Measures the engine on a scene of 300 sprites, once for the ticks that move them and once for
 * drawing them. Both benchmarks build the same scene anew. The drawing one never ticks during its
 * measurement, so its frames all show the same picture.
 */
#include <benchmark/benchmark.h>

#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"
#include "engine/view/Sprite.h"
#include "engine/view/Surface.h"

using namespace engine;

namespace {

constexpr int kNodes = 300;
constexpr Size kScreen{640, 1136};

/// A scene full of small pictures, half of them turned.
Scene* crowdedScene() {
    auto* scene = make<Scene>();
    // Four bytes for each pixel. All sprites share this one texture.
    const auto texture = std::make_shared<Texture>(Picture{72, 72, std::vector<uint8_t>(72 * 72 * 4, 200)});
    for (int i = 0; i < kNodes; ++i) {
        auto* sprite = scene->add(make<Sprite>(texture));
        // Fifteen columns and twenty rows: the last sprite, 299, stands at 14 * 42 + 20 = 608 and
        // 19 * 56 + 30 = 1094, still on the screen.
        sprite->position = {static_cast<float>(i % 15) * 42 + 20, static_cast<float>(i / 15) * 56 + 30};
        sprite->rotation = i % 2 == 0 ? 0 : 30;
    }
    Director::main().replaceScene(scene);
    Director::main().tick();
    Director::main().tick();
    return Director::main().runningScene();
}

void tickOfRunningTweens(benchmark::State& state) {
    // The huge duration keeps the tweens running throughout the measurement.
    for (Node* node : crowdedScene()->children()) node->run(moveBy(node, {100, 100}, 1e6f));
    for (auto _ : state) Director::main().tick();
}
BENCHMARK(tickOfRunningTweens)->Unit(benchmark::kMicrosecond);

void drawnFrame(benchmark::State& state) {
    crowdedScene();
    Surface surface(kScreen);
    for (auto _ : state) {
        surface.clear(kBlack, kScreen);
        Director::main().draw(surface);
        surface.show();
    }
}
BENCHMARK(drawnFrame)->Unit(benchmark::kMillisecond);

}  // namespace
