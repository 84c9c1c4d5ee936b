/*
 * Lays out a winding way of 60 stages and scrolls over it. The constructor sizes the inner node
 * and strews the dots, while stars, locks and doors are made only when missingChild() is asked for
 * them by name. placeOf() sets all positions, so they stay on one line.
 */
#include "host/art/StageMap.h"

#include "engine/view/Sprite.h"
#include "host/art/Flow.h"
#include "host/art/Name.h"

namespace art {

namespace {

constexpr int kStages = 60, kStagesPerDoor = 20;
constexpr float kRise = 104;

/// Between two stages lie the points of the way.
Vec2 placeOf(float stage) {
    return {320 + 205 * std::sin(stage * 0.8f), 130 + kRise * (stage - 1)};
}

engine::Sprite* picture(const std::string& file) {
    return engine::make<engine::Sprite>(engine::Textures::main().load(file));
}

}  // namespace

StageMap::StageMap(engine::Size view) {
    size = view;
    anchor = {0.5f, 0.5f};
    // Stage 60 lies at 130 + 104 * 59 = 6266, and 220 more leave room beyond it.
    setInnerSize({view.width, placeOf(kStages).y + 220});
    for (float step = 1; step < kStages; step += 0.2f) {
        inner->add(picture("map_dot.png"), -2)->position = placeOf(step);
    }
}

engine::Node* StageMap::missingChild(std::string_view child) {
    if (engine::Node* known = ScrollView::missingChild(child)) return known;
    const Name name(child);
    engine::Node* made = nullptr;
    if (name.has("star pos")) {
        made =
            inner->add(engine::make<Growing<engine::Node>>(Space{{{-50, -50}, {100, 100}}, true, true, "star_pos"}), 1);
        made->position = placeOf(static_cast<float>(name.number(0)));
    } else if (name.has("unlock")) {
        made = inner->add(engine::make<engine::Sprite>());
        made->position = placeOf(static_cast<float>(name.number(0)));
    } else if (name.has("door")) {
        const bool isOpen = name.number(2) == 2;
        made = inner->add(picture(isOpen ? "gimmick_door/door_opened.png" : "gimmick_door/door_closed.png"));
        // Half a stage further puts door 1 at 20.5, between the stages 20 and 21.
        made->position = placeOf(static_cast<float>(name.number(0) * kStagesPerDoor) + 0.5f);
    }
    if (made) made->name = child;
    return made;
}

}  // namespace art
