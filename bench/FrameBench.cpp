#include <benchmark/benchmark.h>

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Tables.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/OnScreen.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/system/Audio.h"
#include "engine/system/Files.h"
#include "engine/ui/ScrollView.h"
#include "engine/view/Surface.h"
#include "host/art/StandIns.h"

using namespace engine;

namespace {

constexpr Size kScreen{640, 1136};

void play(int ticks) {
    for (; ticks > 0; --ticks) Director::main().tick();
}

/// The game with its stand-ins, without a graphics card.
struct Shown {
    Shown() {
        Files::main().addSearchPath("Resources");
        RV::loadTables();
        art::useStandIns();
    }
    ~Shown() {
        Director::main().replaceScene(make<Scene>());
        play(60);
        Textures::main().sources.clear();
        Layouts::main().sources.clear();
        Audio::main().sources.clear();
        Files::main().clearSearchPaths();
    }
    void draw() {
        surface.clear(kBlack, kScreen);
        Director::main().draw(surface);
        surface.show();
    }
    Surface surface{kScreen};
};

/// One frame of the first stage: a full board with its bars.
void drawnBattle(benchmark::State& state) {
    Shown game;
    Director::main().replaceScene(RV::createAdventureStage(1, 1));
    play(600);
    // The button of the notice that opens the stage.
    Director::main().input.began(0, {548, 396});
    Director::main().input.ended(0, {548, 396});
    play(120);
    for (auto _ : state) game.draw();
}
BENCHMARK(drawnBattle)->Unit(benchmark::kMillisecond);

/// One frame of the hero page while it runs past all heroes, the player owning each.
void scrolledHeroes(benchmark::State& state) {
    constexpr int kHeroes = 56;
    constexpr float kWay = 20;
    Shown game;
    auto& heroes = RV::HeroInfoList::getInstance()->heroes;
    for (int id = 1; id <= kHeroes; ++id) {
        RV::HeroInfo& hero = heroes.emplace_back();
        hero.heroId = id;
        hero.owned = true;
    }
    Director::main().replaceScene(RV::createMyHeroes());
    play(60);
    auto* list = kx::find<ScrollView>(kx::runningChild<Node>("Scene"), {"SCENE", "ScrollView_1"});
    const float top = list->inner->position.y;
    auto scroll = [&, y = top]() mutable {
        y = y > 0 ? top : y + kWay;
        list->jumpTo(y);
        play(1);
        game.draw();
    };
    // Every picture is drawn once before it counts.
    for (float way = top; way < kWay; way += kWay) scroll();
    for (auto _ : state) scroll();
    RV::HeroInfoList::instance.reset();
}
BENCHMARK(scrolledHeroes)->Unit(benchmark::kMillisecond);

}  // namespace
