/*
 * Draws antialiased shapes into an RGBA pixel buffer from their distance functions. Each public
 * drawing call ends in paint, which walks the pixels near a shape and hands each one's distance to
 * a lambda that picks a colour and blends it in. Later calls therefore lie over earlier ones. A
 * Painter holds only a pointer to the picture, a map and a scale, so painters made by at share the
 * same pixels, and the picture must outlive them.
 */
#include "host/art/Painter.h"

#include <cassert>
#include <numbers>

namespace art {

namespace {

constexpr int kBlock = 8;

float smooth(float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

/// How much of a pixel lies inside an edge at this distance.
float coverage(float distance) {
    return std::clamp(0.5f - distance, 0.0f, 1.0f);
}

/// Of a number that is not below 0. Pictures are made of millions of them.
uint8_t rounded(float value) {
    return static_cast<uint8_t>(value + 0.5f);
}

// Lays a colour over a pixel with unmultiplied alpha, so the weighted sum is divided by the new
// alpha. Half a share of an opaque colour on an empty pixel keeps the colour exactly and stores
// alpha 128.
void blend(uint8_t* pixel, Color color, float share) {
    if (color.a == 255 && share >= 1) {
        const uint8_t opaque[] = {color.r, color.g, color.b, 255};
        std::copy_n(opaque, 4, pixel);
        return;
    }
    const float over = color.a / 255.0f * share, under = pixel[3] / 255.0f * (1 - over), alpha = over + under;
    // Without this a clear colour on an empty pixel would divide 0 by 0.
    if (over <= 0) return;
    const uint8_t parts[] = {color.r, color.g, color.b};
    for (int i = 0; i < 3; ++i) {
        pixel[i] = rounded((parts[i] * over + pixel[i] * under) / alpha);
    }
    pixel[3] = rounded(255 * alpha);
}

}  // namespace

// The share must lie in 0 to 1, because rounded takes no negative number and nothing here clamps.
Color mix(Color a, Color b, float share) {
    const auto part = [share](uint8_t from, uint8_t to) { return rounded(from + (to - from) * share); };
    return {part(a.r, b.r), part(a.g, b.g), part(a.b, b.b), part(a.a, b.a)};
}

Color ink(Color fill) {
    const Color dark = mix(fill, hex(0x2a1840), 0.72f);
    return {dark.r, dark.g, dark.b, fill.a};
}

Color ripe(Color color) {
    const int most = std::max({color.r, color.g, color.b});
    // The strongest channel falls to 0.9 of itself and the others fall further behind it: 244, 80,
    // 95 becomes 219, 27, 45. The clamp catches channels that would drop below 0.
    const auto part = [most](int value) {
        return static_cast<uint8_t>(
            std::clamp(0.9f * (static_cast<float>(most) - 1.3f * static_cast<float>(most - value)), 0.0f, 255.0f));
    };
    return {part(color.r), part(color.g), part(color.b), color.a};
}

Painter::Painter(Picture& picture, float units)
    : picture_(&picture), scale_(static_cast<float>(picture.height) / units) {
    map_ = {scale_, 0, 0, scale_, static_cast<float>(picture.width) / 2, static_cast<float>(picture.height) / 2};
}

Painter Painter::at(Vec2 centre, float scale, float degrees) const {
    const float angle = degrees * std::numbers::pi_v<float> / 180, cos = std::cos(angle), sin = std::sin(angle);
    Painter other = *this;
    // The centre counts in this painter's units. Turning and even scaling keep shapes undistorted,
    // so the single scale_ still turns distances into pixels.
    other.map_ = map_ * engine::Affine{scale * cos, scale * sin, -scale * sin, scale * cos, centre.x, centre.y};
    other.scale_ *= scale;
    return other;
}

Size Painter::size() const {
    return {static_cast<float>(picture_->width) / scale_, static_cast<float>(picture_->height) / scale_};
}

Rect Painter::pixels(const Rect& box) const {
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (Vec2 corner : {Vec2{box.left(), box.bottom()}, Vec2{box.right(), box.bottom()}, Vec2{box.left(), box.top()},
                        Vec2{box.right(), box.top()}}) {
        const Vec2 p = map_(corner);
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    // paint divides by this height, so it may not be 0.
    return {low, {high.x - low.x, std::max(high.y - low.y, 1.0f)}};
}

/// Calls `tint(pixel, point, way down the shape from 0 to 1, distance in pixels)` for every pixel from `outside` pixels
/// beyond the edge inwards. No point is closer to the edge than its neighbour's distance less their own, so whole
/// blocks that lie clear of the edge by `inside` are asked for only once.
template <class Tint>
void Painter::paint(const Shape& shape, float outside, float inside, Tint tint) {
    const engine::Affine back = map_.inverse();
    const Rect box = pixels(shape.box);
    const auto limit = [](float value, int most) {
        return static_cast<int>(std::clamp(value, 0.0f, static_cast<float>(most)));
    };
    const int left = limit(box.left() - outside - 1, picture_->width),
              right = limit(box.right() + outside + 2, picture_->width);
    const int top = limit(box.bottom() - outside - 1, picture_->height),
              bottom = limit(box.top() + outside + 2, picture_->height);
    // A little more than half the diagonal of a block, 5.68 against 5.66 pixels: as far as a pixel
    // can be from its block's middle.
    constexpr float kReach = kBlock * 0.71f;

    for (int blockY = top; blockY < bottom; blockY += kBlock) {
        for (int blockX = left; blockX < right; blockX += kBlock) {
            const Vec2 middle{static_cast<float>(blockX) + kBlock / 2.0f, static_cast<float>(blockY) + kBlock / 2.0f};
            const float depth = shape.distance(back(middle)) * scale_;
            if (depth > outside + kReach + 1) continue;
            // Pixels of a clear block all get the distance of its middle, so a tint must not
            // change with distance deeper than `inside`.
            const bool isClear = depth < -inside - kReach - 1;
            for (int y = blockY; y < std::min(blockY + kBlock, bottom); ++y) {
                for (int x = blockX; x < std::min(blockX + kBlock, right); ++x) {
                    const Vec2 place{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f};
                    const Vec2 point = back(place);
                    uint8_t* pixel = &picture_->rgba[4 * (static_cast<size_t>(y) * picture_->width + x)];
                    tint(pixel, point, (place.y - box.origin.y) / box.size.height,
                         isClear ? depth : shape.distance(point) * scale_);
                }
            }
        }
    }
}

void Painter::fill(const Shape& shape, Fill fill) {
    paint(shape, 1, 1, [&](uint8_t* pixel, Vec2, float down, float distance) {
        blend(pixel, mix(fill.top, fill.bottom, std::clamp(down, 0.0f, 1.0f)), coverage(distance));
    });
}

void Painter::glow(const Shape& shape, float reach, Color color) {
    const float width = reach * scale_;
    paint(shape, width, 1, [&](uint8_t* pixel, Vec2, float, float distance) {
        // Full light on the shape itself, a quarter at half the reach, nothing at its end. The
        // reach must be above 0.
        const float light = 1 - smooth(distance / width);
        blend(pixel, color, light * light);
    });
}

void Painter::cut(const Picture& other, const Shape& shape) {
    assert(other.width == picture_->width && other.height == picture_->height);
    paint(shape, 1, 1, [&](uint8_t* pixel, Vec2, float, float distance) {
        const uint8_t* from = &other.rgba[static_cast<size_t>(pixel - picture_->rgba.data())];
        blend(pixel, {from[0], from[1], from[2], from[3]}, coverage(distance));
    });
}

void Painter::toy(const Shape& shape, Color color, float rim) {
    solid(shape, color, rim, 0.55f);
}

void Painter::soft(const Shape& shape, Color color, float rim) {
    solid(shape, color, rim, 0.16f);
}

void Painter::solid(const Shape& shape, Color color, float rim, float gloss) {
    const Color line = ink(color), light = mix(color, engine::kWhite, 0.2f), shade = ripe(color);
    const float least = std::min(shape.box.size.width, shape.box.size.height);
    // The bevel grows with the shape's smaller side but stays within 2 to 9 units: a side of 30
    // gives 4.2, one of 88 gives 9.
    const float rimWidth = rim * scale_, bevel = std::clamp(least * 0.14f, 2.0f, 9.0f) * scale_;
    const engine::Affine back = map_.inverse();
    // Half a pixel up the picture, expressed in the shape's space, so light comes from above even
    // when the painter is turned.
    const Vec2 up = Vec2{back.c, back.d} * -0.5f;
    paint(shape, rimWidth, bevel, [&](uint8_t* pixel, Vec2 point, float down, float distance) {
        // The rim also lies under the body, so the body's soft edge blends with the rim and not
        // with the backdrop.
        if (rim > 0) blend(pixel, line, coverage(distance - rimWidth));
        const float inside = coverage(distance);
        if (inside <= 0) return;
        Color body = mix(light, shade, std::clamp(down, 0.0f, 1.0f));
        if (distance > -bevel) {
            // The change of distance across one pixel: about 1 on an edge that faces up, 0 on an
            // upright one, -1 on one that faces down.
            const float facing = (shape.distance(point + up) - shape.distance(point - up)) * scale_;
            const float edge = smooth(1 + distance / bevel);
            body = facing > 0 ? mix(body, engine::kWhite, std::min(1.0f, facing) * edge * gloss)
                              : mix(body, line, std::min(1.0f, -facing) * edge * (0.2f + gloss * 0.3f));
        }
        // The mixes may have moved the alpha too; this restores the one asked for.
        body.a = color.a;
        blend(pixel, body, inside);
    });
}

}  // namespace art
