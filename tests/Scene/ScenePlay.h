/*
 * Sets up battles whose pictures and layouts are made on the spot: any picture asked of its source
 * is the same blank square. The members at the end are built before the constructor's body runs,
 * so the folder exists when it becomes a search path. Taps go straight into the director's input,
 * and tests move the clock themselves.
 */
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
#include "tests/Util/Time.h"

namespace RV {

/// Battles on screen, with the layouts that ship and blank pictures, played by a finger.
struct ScenePlay : testing::Test {
    ScenePlay() {
        Files::main().addSearchPath("Resources");
        Files::main().addSearchPath(folder + "", true);
        Textures::main().sources.push_back([](const std::string&) {
            // Four bytes for each pixel, so 60 * 60 * 4 = 14400, all 255: opaque white.
            return Picture{60, 60, std::vector<uint8_t>(60 * 60 * 4, 255)};
        });
        Layouts::main().sources.push_back([](const std::string&) { return Layout{make(), nullptr}; });
    }

    static void pass(float seconds) { letPass(seconds); }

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
