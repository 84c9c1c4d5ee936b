#pragma once

#include <optional>

#include "Classes/InGame/Rules/BattleReplayLogic.h"
#include "Classes/Net/BattleReplay.h"
#include "Classes/Net/Server.h"
#include "Classes/Scene/Scenes.h"
#include "tests/server/LeaguePlayer.h"
#include "tests/server/OnlineTest.h"

/// The game's tables and layouts, blank pictures unless somebody wants to see them move, and an empty screen.
struct Art {
    explicit Art(bool withMotions = false) {
        BattleTest::withMotions = withMotions;
        host.emplace(".");
        engine::Files::main().addSearchPath("Resources");
        RV::loadTables();
    }
    ~Art() {
        show(engine::make<engine::Scene>());
        BattleTest::withMotions = false;
    }
    static void show(engine::Scene* scene) {
        engine::Director::main().replaceScene(scene);
        pass(0.1f);
    }
    /// At the speed that is chosen.
    static void pass(float seconds) {
        for (int frames = engine::ticksIn(seconds); frames > 0; --frames)
            engine::Director::main().advance(1 / engine::kTicksPerSecond);
    }
    std::optional<BattleTest> host;
};

/// Shows battles once more, as the server has recorded them. They need art.
struct Theatre : OnlineTest {
    using Lines = duel::Lines;
    static constexpr int kLongest = 3600;  // seconds

    /// The player chooses it from the list. False when no battle opens.
    bool choose(const Json& record) {
        server->change([&](Json& world) { world["replays"] = {{{"seq", 7}, {"data", record}}}; });
        Art::show(engine::make<engine::Scene>());
        static bool isOpen;
        isOpen = false;
        RV::ServerScreens::battleLoading = [] { isOpen = true; };
        RV::showBattleReplay(7);
        letPassUntil([] { return engine::Director::main().runningScene()->children().empty(); });
        return isOpen;
    }
    Lines watch(const Json& record, float speed, float seconds = kLongest) {
        Lines notes;
        if (!choose(record)) return notes;
        RV::GameLogic& logic = open<duel::Noting<RV::BattleReplayLogic>>(notes);
        for (float passed = 0; passed < seconds && !logic.checkDefeat(); passed += 0.1f) {
            engine::Clock::main().speed = speed;
            Art::pass(0.1f);
        }
        if (!logic.checkDefeat()) notes.push_back("stands still: " + duel::look());
        return notes;
    }

    template <class Logic>
    static RV::GameLogic& open(Lines& notes) {
        Art::show(RV::createInGameScene());
        return *(RV::currentBoard()->logic = std::make_unique<Logic>(*RV::currentBoard(), notes));
    }
};
