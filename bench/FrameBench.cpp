#include <benchmark/benchmark.h>
#include <malloc.h>

#include <thread>

#include "Classes/Data/GiftList.h"
#include "Classes/Data/HeroInfoList.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Heroes.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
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

/// One frame of a list that runs from its top to its bottom. Every picture is drawn once before it counts.
void scroll(benchmark::State& state, Shown& game, ScrollView& list) {
    const float top = list.inner->position.y, step = -top / 100;
    auto frame = [&, y = top]() mutable {
        y = y > 0 ? top : y + step;
        list.jumpTo(y);
        play(1);
        game.draw();
    };
    for (int i = 0; i <= 100; ++i) frame();
    for (auto _ : state) frame();
}

/// The hero page, the player owning each.
void scrolledHeroes(benchmark::State& state) {
    Shown game;
    auto& heroes = RV::HeroInfoList::getInstance()->heroes;
    for (const RV::HeroKind& kind : RV::HeroKind::all()) {
        RV::HeroInfo& hero = heroes.emplace_back();
        hero.heroId = kind.look->id;
        hero.owned = true;
    }
    Director::main().replaceScene(RV::createMyHeroes());
    play(60);
    scroll(state, game, *kx::find<ScrollView>(kx::runningChild<Node>("Scene"), {"SCENE", "ScrollView_1"}));
    RV::HeroInfoList::instance.reset();
}
BENCHMARK(scrolledHeroes)->Unit(benchmark::kMillisecond);

/// A mailbox that nobody has emptied for long.
void scrolledMails(benchmark::State& state) {
    constexpr int kMails = 300;
    Shown game;
    auto* scene = make<Scene>();
    auto* screen = scene->add(make<RV::MainMenuScene>());
    Director::main().replaceScene(scene);
    play(2);
    auto& gifts = RV::GiftList::getInstance()->gifts;
    for (int i = 1; i <= kMails; ++i) gifts.push_back({i, "", i % 3 + 1, i, "2026-01-01 00:00:00"});
    RV::goMailbox(*screen);
    // There is no server, which takes a moment to find out.
    const auto list = [screen] {
        return kx::find<ScrollView>(screen->popupLayer, {"mailBoxPopup", "popup", "ScrollView_1"});
    };
    while (list()->inner->children().empty()) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        play(1);
    }
    kx::closePopup(kx::openPopups().back(), false, false);
    play(60);
    scroll(state, game, *list());
    RV::GiftList::instance.reset();
}
BENCHMARK(scrolledMails)->Unit(benchmark::kMillisecond);

/// Replaces the scene, up to the first frame of the next one.
void change(Shown& game, Scene* next) {
    Director::main().replaceScene(next);
    play(1);
    game.draw();
}

/// The first visit of the home page after a start of the game.
void firstHome(benchmark::State& state) {
    Shown game;
    for (auto _ : state) {
        state.PauseTiming();
        Textures::main().purge();
        change(game, RV::createLogo());
        play(120);
        state.ResumeTiming();
        change(game, RV::createTesselLeagueMain());
    }
}
BENCHMARK(firstHome)->Unit(benchmark::kMillisecond);

double megabytesHeld() {
    const struct mallinfo2 memory = mallinfo2();
    return static_cast<double>(memory.uordblks + memory.hblkhd) / (1 << 20);
}

/// An evening: all pages, stages from every episode, and battles that the AI plays, again and again. A phone has to
/// bear what the game holds at its `most`, and after each `lap`.
void longWalk(benchmark::State& state) {
    constexpr int kStages[]{1, 22, 45, 61, 90, 118, 133, 160, 181, 205, 230, 240};
    constexpr Scene* (*kPages[])() = {RV::createTesselLeagueMain, RV::createAdventure, RV::createMyHeroes,
                                      RV::createMySpell,          RV::createInventory, RV::createShop,
                                      RV::createChallenge};
    Shown game;
    double most = 0;
    const auto visit = [&](Scene* next, int seconds) {
        change(game, next);
        for (int i = 0; i < 4 * seconds; ++i) {
            play(15);
            game.draw();
        }
        most = std::max(most, megabytesHeld());
    };
    int lap = 0;
    for (auto _ : state) {
        for (const int stage : kStages) {
            for (const auto page : kPages) visit(page(), 1);
            visit(RV::createAdventureStage(stage, 1), 5);
        }
        for (const int seed : {1, 2, 3}) visit(RV::createTraining(4, true, seed), 120);
        visit(RV::createTesselLeagueMain(), 1);
        state.counters["lap" + std::to_string(++lap)] = megabytesHeld();
    }
    state.counters["most"] = most;
}
BENCHMARK(longWalk)->Iterations(3)->Unit(benchmark::kSecond);

/// The work of a change to a screen. On a first visit its pictures are drawn too. `grown` is
/// what the program holds more after fifty changes.
template <auto createScreen>
void openedScreen(benchmark::State& state) {
    constexpr int kChanges = 50;
    const bool isFirst = state.range(0);
    Shown game;
    const auto leave = [&] {
        change(game, make<Scene>());
        play(60);
        if (isFirst) Textures::main().purge();
    };
    change(game, createScreen());
    leave();
    for (auto _ : state) {
        change(game, createScreen());
        state.PauseTiming();
        leave();
        state.ResumeTiming();
    }
    const auto held = [] {
        const struct mallinfo2 memory = mallinfo2();
        return static_cast<double>(memory.uordblks + memory.hblkhd);
    };
    const double before = held();
    for (int i = 0; i < kChanges; ++i) {
        change(game, createScreen());
        leave();
    }
    state.counters["held"] = before;
    state.counters["grown"] = held() - before;
}
Scene* createStage() {
    return RV::createAdventureStage(118, 1);
}
BENCHMARK(openedScreen<createStage>)->ArgName("first")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(openedScreen<RV::createTesselLeagueMain>)->ArgName("first")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(openedScreen<RV::createAdventure>)->ArgName("first")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(openedScreen<RV::createMyHeroes>)->ArgName("first")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(openedScreen<RV::createShop>)->ArgName("first")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
