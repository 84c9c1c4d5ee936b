/*
 * Turns text into textures and finds the style in which it fits a room. drawText goes through the
 * textures it made before and calls paint only for a new mix of text, style, density and system
 * font. paint measures with textSize, breaks the text with linesOf and stamps it line by line into
 * a picture. fitted draws nothing: it tries sizes and widths against textSize and returns the
 * style to draw with.
 */
#include "engine/view/Text.h"

#include <deque>

#include "engine/view/Font.h"
#include "engine/view/Lines.h"

namespace engine {

namespace {

constexpr size_t kTextsKept = 256;

int pixels(float points, float density = 1) {
    return static_cast<int>(std::lround(points * density));
}

/// Lays a colour over a pixel, which may be clear itself.
void lay(uint8_t* pixel, Color color, int alpha) {
    // The old colour counts by what shows through the new one. An alpha of 128 over a solid pixel
    // leaves 127 for the old colour, 255 in all; over a clear pixel it leaves nothing. Two clear
    // layers add up to 0, by which mix must not divide.
    const int below = pixel[3] * (255 - alpha) / 255, sum = alpha + below;
    if (alpha == 0) return;
    const auto mix = [&](int over, int under) { return static_cast<uint8_t>((over * alpha + under * below) / sum); };
    pixel[0] = mix(color.r, pixel[0]);
    pixel[1] = mix(color.g, pixel[1]);
    pixel[2] = mix(color.b, pixel[2]);
    pixel[3] = static_cast<uint8_t>(sum);
}

void stamp(Picture& picture, const Coverage& letters, int left, int top, Color color) {
    // A negative left or top starts the loop inside the letters: at a left of -3 their first
    // column is 3.
    for (int y = std::max(0, -top); y < std::min(letters.height, picture.height - top); ++y) {
        for (int x = std::max(0, -left); x < std::min(letters.width, picture.width - left); ++x) {
            const int alpha = letters.alpha[static_cast<size_t>(y * letters.width + x)] * color.a / 255;
            lay(&picture.rgba[static_cast<size_t>((top + y) * picture.width + left + x) * 4], color, alpha);
        }
    }
}

/// Some letters reach out of their line, such as capitals with an accent.
int overhang(int size) {
    return size / 8;
}

/// Smoothing mixes the letters with what is around them: the same colour, only clear.
Picture clearPicture(int width, int height, Color color) {
    Picture picture{width, height, {}};
    for (int i = 0; i < width * height; ++i) picture.rgba.insert(picture.rgba.end(), {color.r, color.g, color.b, 0});
    return picture;
}

Picture paint(const std::string& text, const TextStyle& style, float density) {
    const Size box = textSize(text, style);
    const Vec2 shift = style.shadow ? style.shadow->offset * density : Vec2{};
    const int outline = style.outline ? std::max(1, pixels(style.outline->width, density)) : 0;
    const int size = pixels(style.size, density);
    // Has to hold whatever leaves the box, since stamp cuts off the rest without a word.
    const int margin =
        1 + outline + overhang(size) + static_cast<int>(std::ceil(std::max(std::abs(shift.x), std::abs(shift.y))));
    const Font font = Font::find(style.font, size), fat = Font::find(style.font, size, outline);
    const std::vector<std::string> lines = linesOf(text, style);
    // Letters come in whole pixels, so that a line may be a little wider than its box.
    int width = pixels(box.width, density);
    for (const std::string& line : lines) width = std::max(width, font.width(line));

    Picture picture = clearPicture(width + 2 * margin, font.lineHeight() * static_cast<int>(lines.size()) + 2 * margin,
                                   style.outline ? style.outline->color : style.color);
    const auto eachLine = [&](const Font& letters, int left, int top, Color color) {
        for (const std::string& line : lines) {
            const int room = width - font.width(line);
            // Align counts halves of the free room: of 30 pixels a line moves by 0, 15 or 30.
            const int indent = room * static_cast<int>(style.align) / 2;
            const Coverage drawn = letters.draw(line);
            stamp(picture, drawn, margin + left + indent, margin + top - drawn.above, color);
            top += font.lineHeight();
        }
    };
    // Each pass covers the one before. The fat letters start an outline further left and up, to
    // stick out evenly. Points count upwards but rows downwards, hence the minus before shift.y.
    if (style.shadow) eachLine(fat, pixels(shift.x) - outline, -pixels(shift.y) - outline, style.shadow->color);
    if (style.outline) eachLine(fat, -outline, -outline, style.outline->color);
    eachLine(font, 0, 0, style.color);
    return picture;
}

/// The narrowest box in which the text takes no more lines and reads as well: no word is left alone on the last one.
float evenWidth(const std::string& text, TextStyle style) {
    const size_t lines = linesOf(text, style).size();
    const int stumbles = stumblesIn(text, style);
    // Halves the gap between a width that fails and one that will do, down to a quarter of the
    // letter size. From 400 at size 20 that takes seven rounds.
    float tooNarrow = 0, enough = style.width;
    while (lines > 1 && enough - tooNarrow > style.size / 4) {
        style.width = (tooNarrow + enough) / 2;
        const bool isEnough =
            linesOf(text, style).size() <= lines && keepsWords(text, style) && stumblesIn(text, style) <= stumbles;
        (isEnough ? enough : tooNarrow) = style.width;
    }
    return enough;
}

}  // namespace

Size textSize(const std::string& text, const TextStyle& style) {
    const Font font = Font::find(style.font, pixels(style.size));
    const std::vector<std::string> lines = linesOf(text, style);
    int width = pixels(style.width);
    for (const std::string& line : lines) width = std::max(width, font.width(line));
    return {static_cast<float>(width), static_cast<float>(font.lineHeight() * static_cast<int>(lines.size()))};
}

TextStyle fitted(const std::string& text, TextStyle style) {
    constexpr float kSmallest = 8, kStep = 0.92f;
    if (style.room == Size{}) return style;
    for (;; style.size *= kStep) {
        // Leaves the width it tried in style, where evenWidth finds it after the loop.
        const auto fits = [&](float width) {
            style.width = width;
            const Size size = textSize(text, style);
            return size.width <= style.room.width && size.height <= style.room.height && keepsWords(text, style);
        };
        if (fits(0)) return style;
        // Rounded down because textSize rounds to the nearest: a room of 100.6 would measure 101
        // and never fit. When another step would go below 8, the loop ends even if the text is
        // still too large.
        if (fits(std::floor(style.room.width)) || style.size * kStep < kSmallest) break;
    }
    style.width = evenWidth(text, style);
    return style;
}

TexturePtr drawText(const std::string& text, const TextStyle& style, float density) {
    struct Drawn {
        std::string text;
        TextStyle style;
        float density;
        int font;
        TexturePtr texture;
    };
    // Newest first, and a hit does not move its entry, so what was drawn longest ago goes first.
    static std::deque<Drawn>& latest = *new std::deque<Drawn>;
    const int font = Font::systemFont();
    for (const Drawn& drawn : latest) {
        const bool isSame = drawn.text == text && drawn.density == density && drawn.font == font;
        if (isSame && drawn.style == style) return drawn.texture;
    }
    if (textSize(text, style).width == 0) return nullptr;
    latest.push_front({text, style, density, font, std::make_shared<Texture>(paint(text, style, density))});
    if (latest.size() > kTextsKept) latest.pop_back();
    return latest.front().texture;
}

}  // namespace engine
