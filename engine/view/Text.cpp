#include "engine/view/Text.h"

#include <deque>

#include "engine/system/Utf8.h"
#include "engine/view/Font.h"

namespace engine {

namespace {

constexpr size_t kTextsKept = 256;

int pixels(float points, float density = 1) {
    return static_cast<int>(std::lround(points * density));
}

/// Chinese and Japanese may go on in the next line at any letter.
bool breaksBefore(const std::string& text, size_t byte) {
    const auto first = static_cast<uint8_t>(text[byte]);
    return text[byte - 1] == ' ' || text[byte] == ' ' || (first >= 0xE3 && first <= 0xE9);
}

void wrap(std::string text, const Font& font, int width, std::vector<std::string>& lines) {
    for (;;) {
        const size_t most = firstCharacters(text, std::max(1, font.fitting(text, width))).size();
        if (most == text.size()) break;
        size_t end = most;
        while (end > 0 && !breaksBefore(text, end)) --end;
        if (end == 0) end = most;
        lines.push_back(text.substr(0, text.find_last_not_of(' ', end - 1) + 1));
        text.erase(0, std::min(text.find_first_not_of(' ', end), text.size()));
        if (text.empty()) return;
    }
    lines.push_back(std::move(text));
}

std::vector<std::string> linesOf(const std::string& text, const TextStyle& style) {
    const Font font = Font::find(style.font, pixels(style.size));
    std::vector<std::string> lines;
    for (size_t begin = 0; begin <= text.size();) {
        const size_t end = std::min(text.find('\n', begin), text.size());
        const std::string line = text.substr(begin, end - begin);
        if (style.width > 0) {
            wrap(line, font, pixels(style.width), lines);
        } else {
            lines.push_back(line);
        }
        begin = end + 1;
    }
    return lines;
}

/// Lays a colour over a pixel, which may be clear itself.
void lay(uint8_t* pixel, Color color, int alpha) {
    const int below = pixel[3] * (255 - alpha) / 255, sum = alpha + below;
    if (alpha == 0) return;
    const auto mix = [&](int over, int under) { return static_cast<uint8_t>((over * alpha + under * below) / sum); };
    pixel[0] = mix(color.r, pixel[0]);
    pixel[1] = mix(color.g, pixel[1]);
    pixel[2] = mix(color.b, pixel[2]);
    pixel[3] = static_cast<uint8_t>(sum);
}

void stamp(Picture& picture, const Coverage& letters, int left, int top, Color color) {
    for (int y = std::max(0, -top); y < std::min(letters.height, picture.height - top); ++y) {
        for (int x = std::max(0, -left); x < std::min(letters.width, picture.width - left); ++x) {
            const int alpha = letters.alpha[static_cast<size_t>(y * letters.width + x)] * color.a / 255;
            lay(&picture.rgba[static_cast<size_t>((top + y) * picture.width + left + x) * 4], color, alpha);
        }
    }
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
    const int margin = 1 + outline + static_cast<int>(std::ceil(std::max(std::abs(shift.x), std::abs(shift.y))));
    const int width = pixels(box.width, density), size = pixels(style.size, density);
    const Font font = Font::find(style.font, size), fat = Font::find(style.font, size, outline);
    const std::vector<std::string> lines = linesOf(text, style);

    Picture picture = clearPicture(width + 2 * margin, font.lineHeight() * static_cast<int>(lines.size()) + 2 * margin,
                                   style.outline ? style.outline->color : style.color);
    const auto eachLine = [&](const Font& letters, int left, int top, Color color) {
        for (const std::string& line : lines) {
            const int room = width - font.width(line);
            const int indent = room * static_cast<int>(style.align) / 2;
            stamp(picture, letters.draw(line), margin + left + indent, margin + top, color);
            top += font.lineHeight();
        }
    };
    if (style.shadow) eachLine(fat, pixels(shift.x) - outline, -pixels(shift.y) - outline, style.shadow->color);
    if (style.outline) eachLine(fat, -outline, -outline, style.outline->color);
    eachLine(font, 0, 0, style.color);
    return picture;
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
        const auto fits = [&](float width) {
            style.width = width;
            const Size size = textSize(text, style);
            return size.width <= style.room.width && size.height <= style.room.height;
        };
        if (fits(0) || fits(style.room.width) || style.size * kStep < kSmallest) return style;
    }
}

TexturePtr drawText(const std::string& text, const TextStyle& style, float density) {
    struct Drawn {
        std::string text;
        TextStyle style;
        float density;
        TexturePtr texture;
    };
    static std::deque<Drawn>& latest = *new std::deque<Drawn>;
    for (const Drawn& drawn : latest) {
        if (drawn.text == text && drawn.density == density && drawn.style == style) return drawn.texture;
    }
    if (textSize(text, style).width == 0) return nullptr;
    latest.push_front({text, style, density, std::make_shared<Texture>(paint(text, style, density))});
    if (latest.size() > kTextsKept) latest.pop_back();
    return latest.front().texture;
}

}  // namespace engine
