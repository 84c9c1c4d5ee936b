#pragma once

#include <optional>
#include <string>

#include "engine/view/Texture.h"

namespace engine {

constexpr float kDefaultOutline = 2;

struct TextStyle {
    struct Outline {
        Color color;
        float width = kDefaultOutline;
        bool operator==(const Outline&) const = default;
    };
    struct Shadow {
        Color color = kBlack;
        Vec2 offset{2, -2};
        bool operator==(const Shadow&) const = default;
    };
    enum class Align { Left = 0, Centre = 1, Right = 2 };

    /// A TrueType file, or the name of a system font. One that is missing gives way to a font that has the letters.
    std::string font;
    float size = 20;
    Color color;
    std::optional<Outline> outline;
    std::optional<Shadow> shadow;
    Align align = Align::Left;
    /// 0: as wide as the text. Else lines break at this width.
    float width = 0;
    /// Unless empty, what a label has to stay within: it breaks into lines, and its letters shrink when that won't do.
    Size room;
    bool operator==(const TextStyle&) const = default;
};

/// The letters' own box; an outline and a shadow hang over it.
Size textSize(const std::string& text, const TextStyle& style);

/// The style in which a text stays within its room.
TextStyle fitted(const std::string& text, TextStyle style);

/// The text in `density` pixels a point, with an equal margin on every side for what hangs over.
/// Drawing the same text again is free. Null when there is nothing to see.
TexturePtr drawText(const std::string& text, const TextStyle& style, float density = 1);

}  // namespace engine
