#include "engine/view/Label.h"
#include "host/art/Drawings.h"
#include "host/art/Flow.h"
#include "host/art/Layouts.h"
#include "host/art/Motion.h"
#include "host/art/Palette.h"

namespace art {

namespace {

using engine::easeIn;
using engine::easeOut;

constexpr const char* kText = "Text_GET_MESSAGE";

/// "fx_text_multi_double" says "Double!" until somebody gives it words.
std::string wordsOf(const Name& name) {
    constexpr std::string_view kSilent[] = {"ingame", "scene", "node", "fx",     "text", "multi",
                                            "combo",  "idle",  "on",   "common", "tuto"};
    std::string words;
    for (std::string word : name.words) {
        if (std::find(std::begin(kSilent), std::end(kSilent), word) != std::end(kSilent)) continue;
        word[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(word[0])));
        words += (words.empty() ? "" : " ") + word;
    }
    return words.empty() ? words : words + "!";
}

Color lettersOf(const Name& name) {
    if (name.has("defeat")) return hex(0xc9d6ee);
    if (name.has("boss") || name.has("opponent") || name.has("last")) return hex(0xff9a9a);
    if (name.has("your") || name.has("skill")) return hex(0x9be4ff);
    return hex(0xffe56a);
}

}  // namespace

engine::Layout banner(const Name& name) {
    const bool isLarge = name.has("scene");
    const int hold = isLarge ? 66 : 44, end = hold + 14;
    // Captions that stay, as over a hero who is ready, only glow.
    const bool stays = name.has("on") || name.has("idle") || name.has("chat");

    const bool isLong = name.has("hidden");
    Piece band{.picture = isLarge ? "band_640_130.png" : isLong ? "band_420_60.png" : "band_220_60.png"};
    if (!stays) {
        band.scale = {{{0, {0.2f, 1}, {}}, {10, {1, 1}, easeOut(3)}}};
        band.opacity = {{{0, 0, {}}, {6, 255, {}}, {hold, 255, {}}, {end, 0, easeIn(2)}}};
    }
    auto timeline = std::make_shared<Motion>(name.stem, std::vector{std::move(band)}, end);
    engine::Track text{.node = {kText}};
    text.rotation = {{{0, -10, {}}, {6, 5, easeOut(2)}, {12, 0, easeOut(2)}}};
    text.opacity = {{{0, 0, {}}, {5, 255, {}}, {hold, 255, {}}, {end, 0, easeIn(2)}}};
    if (stays) text = {.node = {kText}, .opacity = {{{0, 255, {}}, {end / 2, 190, {}}, {end, 255, {}}}}};
    timeline->tracks.push_back(std::move(text));

    engine::Node* root = engine::make<Growing<engine::Node>>(Space{{{-310, -60}, {620, 120}}, true, true});
    auto* label = root->part<engine::Label>(kText);
    engine::TextStyle style = letters(isLarge ? 60 : 28, true);
    style.color = lettersOf(name);
    style.room = isLarge ? Size{450, 96} : Size{isLong ? 300.0f : 160.0f, 44};  // where the band is dark
    label->setStyle(style);
    label->setText(wordsOf(name));
    timeline->apply(*root, 0);
    return {root, std::move(timeline)};
}

}  // namespace art
