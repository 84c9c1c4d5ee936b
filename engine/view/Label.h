#pragma once

#include <optional>
#include <string>

#include "engine/scene/Node.h"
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
    enum class Align { Left, Centre, Right };

    /// A TrueType file, or the name of a system font. One that is missing gives way to a font that has the letters.
    std::string font;
    float size = 20;
    Color color;
    std::optional<Outline> outline;
    std::optional<Shadow> shadow;
    Align align = Align::Left;
    /// 0: as wide as the text. Else lines break at this width.
    float width = 0;
    bool operator==(const TextStyle&) const = default;
};

/// A text on the stage, anchored at its middle. Its size is right as soon as the text is set.
class Label : public Node {
 public:
    explicit Label(std::string text = {}, TextStyle style = {});

    const std::string& text() const { return text_; }
    void setText(std::string text);
    const TextStyle& style() const { return style_; }
    void setStyle(TextStyle style);

 protected:
    void draw(Canvas& canvas) override;

 private:
    std::string text_;
    TextStyle style_;
    TexturePtr drawn_;
};

}  // namespace engine
