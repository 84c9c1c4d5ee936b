/*
 * Builds a message banner: a band that unfolds sideways and a line of text that swings into place
 * on it, both driven by one timeline. The name chooses between boss, long and short, and thereby
 * the picture, the time it stays and the room for the text.
 */
#include "engine/view/Label.h"
#include "host/art/Layouts.h"
#include "host/art/Motion.h"
#include "host/art/Palette.h"

namespace art {

using engine::easeIn;
using engine::easeOut;

engine::TextStyle letters(float size, Color color) {
    return {.size = size,
            .color = color,
            .outline = engine::TextStyle::Outline{hex(0x2a1c40)},
            .align = engine::TextStyle::Align::Centre};
}

engine::Layout banner(const Name& name) {
    constexpr const char* kText = "Text_GET_MESSAGE";
    const bool isBoss = name.has("boss"), isLong = name.has("hidden");
    // Opacity has its keys at 0, 6, 66 and 80 for a boss, otherwise at 0, 6, 44 and 58. `hold`
    // must stay above 6 to keep them in order.
    const int hold = isBoss ? 66 : 44, end = hold + 14;
    Piece band{.picture = isBoss   ? "band_640_130.png"
                          : isLong ? "band_420_60.png"
                                   : "band_220_60.png",
               .scale = {{{0, {0.2f, 1}, {}}, {10, {1, 1}, easeOut(3)}}},
               .opacity = {{{0, 0, {}}, {6, 255, {}}, {hold, 255, {}}, {end, 0, easeIn(2)}}}};
    auto timeline = std::make_shared<Motion>(name.stem, std::vector{std::move(band)}, end);
    timeline->tracks.push_back({.node = {kText},
                                .rotation = {{{0, -10, {}}, {6, 5, easeOut(2)}, {12, 0, easeOut(2)}}},
                                .opacity = {{{0, 0, {}}, {5, 255, {}}, {hold, 255, {}}, {end, 0, easeIn(2)}}}});

    engine::TextStyle style = letters(isBoss ? 60 : 28, isBoss ? hex(0xff9a9a) : hex(0xffe56a));
    style.room = isBoss ? Size{450, 96} : Size{isLong ? 300.0f : 160.0f, 44};  // where the band is dark
    engine::Node* root = engine::make();
    // Named before `apply`, since the second track addresses the label by this name. Time 0 makes
    // the banner start out transparent.
    root->add(engine::make<engine::Label>("", style), 2)->name = kText;
    timeline->apply(*root, 0);
    return {root, std::move(timeline)};
}

}  // namespace art
