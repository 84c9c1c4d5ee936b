#pragma once

#include <gtest/gtest.h>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Nodes.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Settings.h"
#include "tests/Scene/OneRow.h"
#include "tests/Util/TempFolder.h"

namespace RV {

/// Battles on screen, with the layouts that ship and blank pictures, played by a finger.
struct ScenePlay : testing::Test {
    ScenePlay() {
        Files::main().addSearchPath("Resources");
        Files::main().addSearchPath(folder + "", true);
        Settings::main().open("");  // nothing played before, and nothing kept
        Textures::main().sources.push_back([](const std::string&) {
            return Picture{60, 60, std::vector<uint8_t>(60 * 60 * 4, 255)};
        });
        Layouts::main().sources.push_back([](const std::string&) { return Layout{make(), nullptr}; });
    }
    ~ScenePlay() override {
        director.replaceScene(make<Scene>());
        pass(0.1f);
        Files::main().clearSearchPaths();
        Textures::main().sources.pop_back();
        Textures::main().purge();
        Layouts::main().sources.pop_back();
    }

    void pass(float seconds) {
        for (int ticks = ticksIn(seconds); ticks > 0; --ticks) director.tick();
    }

    void tap(Vec2 point) {
        director.input.began(1, point);
        director.input.ended(1, point);
    }
    void tap(Node* node) {
        ASSERT_TRUE(node);
        tap(node->toWorld(Vec2(node->size) * 0.5f));
    }
    Node* layer(const char* name) const { return getChild(director.runningScene(), {"INGAMESCENE", name}); }
    static BlockBase& hero() { return *teams().getPlayerTeamUnits().front(); }

    Director& director = Director::main();
    TempFolder folder;
};

}  // namespace RV
