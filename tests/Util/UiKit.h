/*
 * Gives tests a running scene whose layouts and pictures are made in memory. A test fills the
 * layouts map, code under test asks the main Layouts and Textures for a name, and the sources
 * added by the constructor answer. Taps and ticks go through the same main director, so a test has
 * to let enough ticks pass before it looks at a change that takes time.
 */
#pragma once

#include <gtest/gtest.h>

#include <map>
#include <string>
#include <vector>

#include "Classes/Util/Nodes.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/ui/ScrollView.h"
#include "engine/view/Label.h"
#include "tests/Util/Time.h"

/// A scene with made-up layouts and pictures, and a finger.
struct UiKit : testing::Test {
    UiKit() {
        using namespace engine;
        Layouts::main().sources.push_back([this](const std::string& file) { return build(file); });
        // A name that holds "missing" has no picture, so that tests can reach the failing path.
        Textures::main().sources.push_back([](const std::string& name) -> std::optional<Picture> {
            if (name.find("missing") != std::string::npos) return {};
            return Picture{100, 40, std::vector<uint8_t>(100 * 40 * 4, 255)};
        });
        director.replaceScene(make<Scene>());
        ticks(2);
        scene = director.runningScene();
    }

    void ticks(int count) {
        for (; count > 0; --count) letTick();
    }
    // Half the size is a point in the node's own space; toWorld then brings in where the node
    // really stands.
    static engine::Vec2 middleOf(const engine::Node* node) { return node->toWorld(engine::Vec2(node->size) * 0.5f); }
    void tap(const engine::Node* node) {
        director.input.began(1, middleOf(node));
        director.input.ended(1, middleOf(node));
    }

    engine::Director& director = engine::Director::main();
    // The running scene at construction. A test that changes scenes must fetch it again.
    engine::Scene* scene;
    /// The children of each layout. Their names tell what they are.
    std::map<std::string, std::vector<std::string>> layouts;

 private:
    struct Still : engine::Timeline {
        void apply(engine::Node&, int) const override {}
    };

    static engine::Node* child(const std::string& name) {
        using namespace engine;
        // Searched in the whole name and before the prefixes, so that f_Text_OK becomes a label
        // too.
        if (name.find("Text_") != std::string::npos) return make<Label>();
        if (name.starts_with("Button_")) return make<Widget>();
        if (name.starts_with("CheckBox_")) return make<CheckBox>();
        if (name.starts_with("ScrollView_")) return make<ScrollView>();
        return make<Sprite>(Textures::main().load(name));
    }

    engine::Layout build(const std::string& file) const {
        const auto names = layouts.find(file);
        if (names == layouts.end()) return {};
        engine::Node* root = engine::make();
        // Rows stand around their origin.
        const bool isRow = file.starts_with("Node/");
        if (!isRow) root->size = {600, 800};
        for (const std::string& name : names->second) {
            // The child is added first and so counts itself: the first stands at y = 50, the
            // second at 100, and heights of 40 leave a gap of 10.
            engine::Node* node = root->add(child(name));
            node->name = name;
            node->size = name.starts_with("ScrollView_") ? engine::Size{400, 200} : engine::Size{100, 40};
            // One above the other, so that each can be tapped.
            if (!isRow) node->position = {300, 50 * static_cast<float>(root->children().size())};
        }
        auto timeline = std::make_shared<Still>();
        timeline->lastFrame = 20;
        timeline->animations = {{"in", {0, 5}}, {"out", {6, 10}}};
        return {root, timeline};
    }
};
