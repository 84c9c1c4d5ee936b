/*
 * Turns a file name into a picture or a size by trying three sources in a fixed order: figures
 * under animation/, families of names, then single symbols. sizeOfFile and drawPicture must try
 * them in the same order, or a drawing would land in a picture measured for another. drawFile
 * stands on top and replaces an unknown .png with an alarm sign.
 */
#include "host/art/Pictures.h"

#include "engine/system/Log.h"
#include "host/art/Figures.h"
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

/// Icons say their size with the last letter.
float iconSize(const Name& name) {
    // Sizes are tried from the smallest up, so a name with both s and l gets 44.
    if (name.has("tiny") || name.has("t")) return 28;
    if (name.has("small") || name.has("s")) return 44;
    if (name.has("middle") || name.has("m")) return 64;
    if (name.has("large") || name.has("l")) return 112;
    return name.has("pack") || name.has("show") ? 220 : 72;
}

engine::Picture clearPicture(Size size) {
    const int width = static_cast<int>(size.width), height = static_cast<int>(size.height);
    // The vector starts with zeros, so every pixel begins fully transparent.
    return {width, height, std::vector<uint8_t>(4 * static_cast<size_t>(width) * height)};
}

Size sizeOf(const Family& family, const Name& name) {
    if (family.size != Size{}) return family.size;
    // The clamp keeps a name from asking for an empty or a huge picture: 5000 becomes 2048.
    const auto side = [&](size_t place) { return static_cast<float>(std::clamp(name.number(place, 100), 8, 2048)); };
    return {side(0), side(1)};
}

const Family* familyOf(const Name& name) {
    // The first family that knows the name wins, so the order of this list decides between
    // overlapping ones.
    for (auto* look :
         {mapFamily, spellFamily, lightFamily, frameFamily, reachFamily, portraitFamily, iconFamily, sceneryFamily}) {
        if (const Family* family = look(name)) return family;
    }
    return nullptr;
}

const Figure* figureOf(const std::string& file) {
    constexpr std::string_view kAnimations = "animation/";
    if (!file.starts_with(kAnimations)) return nullptr;
    // Strips the folder and the ending: animation/boss_001/boss_001.png looks for
    // boss_001/boss_001. Without a dot the whole rest is taken.
    return findFigure(file.substr(kAnimations.size(), file.rfind('.') - kAnimations.size()));
}

/// Single letters are sizes and colours.
Drawing symbolOf(const Name& name) {
    for (const std::string& word : name.words) {
        if (Drawing draw = word.size() > 1 ? symbol(word) : nullptr) return draw;
    }
    return nullptr;
}

}  // namespace

Color tint(const Name& name, Color fallback) {
    struct Tone {
        std::string_view word;
        Color color;
    };
    constexpr Tone kTones[] = {
        {"red", kRed},
        {"r", kRed},
        {"rage", kRed},
        {"opponent", kRed},
        {"fire", hex(0xff8a2e)},
        {"meteo", hex(0xff8a2e)},
        {"bomb", hex(0xffa63a)},
        {"explosion", hex(0xffa63a)},
        {"green", kGreen},
        {"g", kGreen},
        {"heal", hex(0x7dec6a)},
        {"leaf", kGreen},
        {"poison", hex(0xa6e03c)},
        {"yellow", kYellow},
        {"y", kYellow},
        {"gold", kYellow},
        {"holy", hex(0xfff3a0)},
        {"star", kYellow},
        {"lighting", hex(0xffee7a)},
        {"electric", hex(0x8fe6ff)},
        {"ice", hex(0xa8ecff)},
        {"water", kBlue},
        {"shield", hex(0x6ac4ff)},
        {"blue", kBlue},
        {"b", kBlue},
        {"smoke", hex(0xe4def0)},
        {"dead", hex(0xe4def0)},
        {"skull", kPurple},
        {"spell", kPurple},
        {"pink", hex(0xff8fc0)},
        {"skill", hex(0xffd45a)},
        {"sk", hex(0xffd45a)},
    };
    // The order of the table decides, not that of the words: a name with both ice and fire is
    // orange.
    for (const Tone& tone : kTones) {
        if (name.has(tone.word)) return tone.color;
    }
    return fallback;
}

bool drawSymbol(Painter& paint, const Name& name, float size) {
    const Drawing draw = symbolOf(name);
    // Symbols are drawn in a space 100 units high, so size 44 scales them by 0.44.
    Painter fitted = paint.at({0, 0}, size / 100);
    if (draw) draw(fitted);
    return draw != nullptr;
}

bool hasSymbol(const Name& name) {
    return symbolOf(name) != nullptr;
}

Size sizeOfFile(const std::string& file) {
    if (const Figure* figure = figureOf(file)) return figure->size;
    const Name name(file);
    if (const Family* family = familyOf(name)) return sizeOf(*family, name);
    const float side = hasSymbol(name) ? iconSize(name) : 72;
    return {side, side};
}

std::optional<engine::Picture> drawPicture(const std::string& file) {
    const Name name(file);
    const Size size = sizeOfFile(file);
    engine::Picture picture = clearPicture(size);
    // With a whole height this makes one unit one pixel, so families can work in the units of
    // their own size.
    Painter paint(picture, size.height);
    if (const Figure* figure = figureOf(file)) {
        figure->paint(paint, name);
        return picture;
    }
    if (const Family* family = familyOf(name)) {
        family->draw(paint, name);
        return picture;
    }
    if (!drawSymbol(paint, name, size.height)) return {};
    return picture;
}

std::optional<engine::Picture> drawFile(const std::string& file) {
    // Only a name without this ending comes back empty; unknown .png names go on to the alarm.
    if (!file.ends_with(".png")) return {};
    if (auto picture = drawPicture(file)) return picture;
    engine::logOnce("The art has no drawing for " + file);
    engine::Picture alarm = clearPicture({72, 72});
    Painter paint(alarm, 100);
    drawAlarm(paint);
    return alarm;
}

}  // namespace art
