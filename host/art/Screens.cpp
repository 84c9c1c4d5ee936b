/*
 * Builds a layout for a name alone. screen() looks up the Ground whose words the name has, makes a
 * root that knows the area for its children, puts the picture behind them and adds a timeline with
 * the animations that are asked for by name. Sizes and places are in units of a 640 x 1136 screen,
 * except for the nodes and groups, which have a space of their own.
 */
#include "engine/layout/KeyFrames.h"
#include "engine/view/Label.h"
#include "engine/view/Sprite.h"
#include "host/art/Flow.h"
#include "host/art/Layouts.h"

namespace art {

namespace {

using engine::make;

constexpr Size kScreen{640, 1136};
// Leaves 20 free on either side, 140 before it and 96 after it: 140 + 900 = 1040 of 1136.
constexpr Rect kWhole{{20, 140}, {600, 900}};

/// What lies under the children of a layout, by the words in its name.
struct Ground {
    // Matched by groundOf() in the order of the table, not by the best fit.
    std::string_view words;
    Size size;  // of the root
    std::string_view picture;
    Vec2 place;  // of the picture
    Rect area;   // of the children
    // Besides going to the children's Space, dark decides about touches: only a picture on a
    // ground that isn't dark stops them.
    bool dark = false, centred = false;
};

constexpr Vec2 kMiddle = Vec2(kScreen) * 0.5f;
// An area of this size around the middle of the screen: {490, 450} starts at (320 - 245, 568 -
// 225) = (75, 343).
constexpr Rect middle(Size size) {
    return {kMiddle - Vec2(size) * 0.5f, size};
}

// The first match wins, so narrow rows have to stand before wide ones: with "pop" above "tuto pop"
// or "s pop", names that have both would get the large panel.
constexpr Ground kGrounds[] = {
    {"ingame stage", kScreen, "topbar_battle.png", {320, 1078}, kWhole, true},
    {"ingame tesselleague", kScreen, "", {}, kWhole, true},
    {"league bg", kScreen, "league_bg.png", kMiddle, kWhole, true},
    {"bg arena", kScreen, "league_bg.png", kMiddle, kWhole, true},
    {"tuto pop", kScreen, "", {}, middle({620, 700}), true, true},
    {"top menu", kScreen, "topbar_menu.png", {320, 1096}, {{10, 1060}, {620, 72}}, true, true},
    {"main menu", kScreen, "row_dark_660_170.png", {320, 66}, {{10, 2}, {620, 140}}, true, true},
    {"title", kScreen, "scenery_1.png", kMiddle, {{40, 120}, {560, 500}}, true},
    {"s pop", kScreen, "panel_600_560.png", kMiddle, middle({490, 450}), false, true},
    {"spop", kScreen, "panel_600_560.png", kMiddle, middle({490, 450}), false, true},
    {"impos pop", kScreen, "panel_600_560.png", kMiddle, middle({490, 450}), false, true},
    {"pop", kScreen, "panel_636_980.png", kMiddle, middle({550, 880}), false, true},
    {"popup", kScreen, "panel_620_820.png", kMiddle, middle({530, 720}), false, true},
    {"ingame chat", kScreen, "panel_620_820.png", kMiddle, middle({530, 720}), false, true},
    {"show", kScreen, "bg_show_1.png", kMiddle, kWhole, true, true},
    {"node list", {560, 124}, "row_560_124.png", {280, 62}, {{14, 6}, {532, 112}}, false, true},
    {"node bar", {560, 84}, "row_dark_560_84.png", {280, 42}, {{14, 6}, {532, 72}}, true, true},
    {"node thum", {140, 210}, "row_140_210.png", {70, 105}, {{6, 6}, {128, 198}}, false, true},
    {"node chat", {560, 110}, "row_560_110.png", {280, 55}, {{14, 6}, {532, 98}}, false, true},
    {"scene", kScreen, "scenery_1.png", kMiddle, kWhole, true},
};

/// Small groups that are set into other layouts, around their origin.
constexpr Ground kGroup{"", {}, "", {}, {{-150, -60}, {300, 120}}, true, true};

const Ground& groundOf(const Name& name) {
    for (const Ground& ground : kGrounds) {
        if (name.has(ground.words)) return ground;
    }
    // No match is no failure: such a layout has no size and no picture, and its children gather
    // around the origin.
    return kGroup;
}

/// Appears and goes when asked to. Played as a whole it stands still for a second.
engine::TimelinePtr comeAndGo() {
    constexpr int kStill = 60, kFade = 12;
    auto timeline = std::make_shared<engine::KeyFrames>();
    timeline->lastFrame = kStill;
    // The spans follow each other without sharing a frame: still 0 to 60, in 61 to 73, out 74 to
    // 86. Since lastFrame is 60, playing the whole never gets to the fades.
    const engine::Timeline::Span in{kStill + 1, kStill + 1 + kFade}, out{in.last + 1, in.last + 1 + kFade};
    // Two keys one frame apart make a jump. Without the second 255 at frame 60, the still part
    // would slowly fade towards the 0 at 61.
    timeline->tracks.push_back({.opacity = {{{0, 255, {}},
                                             {kStill, 255, {}},
                                             {in.first, 0, {}},
                                             {in.last, 255, {}},
                                             {out.first, 255, {}},
                                             {out.last, 0, {}}}}});
    // Each layout gets all of these names, whether it uses them or not, so one timeline serves
    // them all.
    for (const char* name : {"hero_box_in", "bg_1_in", "tuto_1_1_ani_1", "tuto_1_2_ani_1", "tuto_1_3_ani_1",
                             "tuto_1_4_ani_1", "tuto_event_1_ani_1"}) {
        timeline->animations[name] = in;
    }
    for (const char* name : {"hero_box_out", "bg_1_out", "cloud_out", "tuto_1_1_ani_2", "tuto_1_2_ani_2",
                             "tuto_1_3_ani_2", "tuto_1_4_ani_2", "tuto_event_1_ani_2"}) {
        timeline->animations[name] = out;
    }
    return timeline;
}

}  // namespace

engine::Layout screen(const Name& name) {
    const Ground& ground = groundOf(name);
    auto* root = make<Growing<engine::Node>>(Space{ground.area, ground.dark, ground.centred, name.stem});
    root->size = ground.size;
    if (!ground.picture.empty()) {
        // The order of -10 puts the picture behind children that are added with a higher one.
        auto* paper = root->add(make<engine::Sprite>(engine::Textures::main().load(std::string(ground.picture))), -10);
        paper->position = ground.place;
        // Taps on the paper don't reach what lies behind it.
        if (!ground.dark)
            paper->listen({.began = [paper](const engine::Touch& touch) { return engine::covers(*paper, touch.point); },
                           .swallow = true});
    }
    return {root, comeAndGo()};
}

}  // namespace art
