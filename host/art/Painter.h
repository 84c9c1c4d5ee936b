#pragma once

#include "engine/view/Texture.h"
#include "host/art/Shape.h"

namespace art {

using engine::Picture;

Color mix(Color a, Color b, float share);
constexpr Color faded(Color color, float alpha) {
    return {color.r, color.g, color.b, static_cast<uint8_t>(255 * alpha)};
}
constexpr Color hex(unsigned rgb) {
    return {static_cast<uint8_t>(rgb >> 16), static_cast<uint8_t>(rgb >> 8), static_cast<uint8_t>(rgb)};
}
/// A dark line colour that suits a fill.
Color ink(Color fill);

/// The same colour deeper and richer, as it looks in its own shade.
Color ripe(Color color);

/// One colour, or two that run from the top of a shape to its bottom.
struct Fill {
    Color top, bottom;
    Fill(Color flat) : top(flat), bottom(flat) {}
    Fill(Color top, Color bottom) : top(top), bottom(bottom) {}
};

/// Draws smooth shapes into a picture. Its space has its origin in the middle, y down, and is `units` high.
class Painter {
 public:
    Painter(Picture& picture, float units);

    /// The same picture seen from another place.
    Painter at(Vec2 centre, float scale = 1, float degrees = 0) const;

    void fill(const Shape& shape, Fill fill);
    /// Light that fades away from the shape.
    void glow(const Shape& shape, float reach, Color color);
    /// The house style: a dark rim, a soft gradient, light from above on rounded edges.
    void toy(const Shape& shape, Color color, float rim = 3);
    /// The same without the bright edge, for cloth, hair and skin.
    void soft(const Shape& shape, Color color, float rim = 3);

    /// Lays another picture of the same size over this one, as far as the shape reaches.
    void cut(const Picture& other, const Shape& shape);

    /// The part of the space that the picture shows.
    Size size() const;

 private:
    template <class Tint>
    void paint(const Shape& shape, float outside, float inside, Tint tint);
    Rect pixels(const Rect& box) const;
    void solid(const Shape& shape, Color color, float rim, float gloss);

    Picture* picture_;
    engine::Affine map_;  // from this space to pixels
    float scale_;
};

}  // namespace art
