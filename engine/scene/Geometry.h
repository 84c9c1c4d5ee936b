#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

/// Points of a y-up plane.
struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator*(float k) const { return {x * k, y * k}; }
    constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr bool operator==(const Vec2&) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Size {
    float width = 0, height = 0;

    constexpr bool operator==(const Size&) const = default;
    constexpr operator Vec2() const { return {width, height}; }
};

struct Rect {
    Vec2 origin;
    Size size;

    constexpr float left() const { return origin.x; }
    constexpr float bottom() const { return origin.y; }
    constexpr float right() const { return origin.x + size.width; }
    constexpr float top() const { return origin.y + size.height; }
    constexpr Vec2 centre() const { return origin + Vec2(size) * 0.5f; }
    constexpr bool contains(Vec2 p) const { return p.x >= left() && p.x <= right() && p.y >= bottom() && p.y <= top(); }
    constexpr bool intersects(const Rect& o) const {
        return left() <= o.right() && o.left() <= right() && bottom() <= o.top() && o.bottom() <= top();
    }
    /// The smallest box around both; a box without area counts for nothing.
    constexpr Rect united(const Rect& o) const {
        if (size == Size{}) return o;
        if (o.size == Size{}) return *this;
        const Vec2 low{std::min(left(), o.left()), std::min(bottom(), o.bottom())};
        return {low, {std::max(right(), o.right()) - low.x, std::max(top(), o.top()) - low.y}};
    }
    constexpr bool operator==(const Rect&) const = default;
};

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    constexpr bool operator==(const Color&) const = default;
    /// The colour as seen through another one.
    constexpr Color operator*(Color o) const {
        auto part = [](int x, int y) { return static_cast<uint8_t>(x * y / 255); };
        return {part(r, o.r), part(g, o.g), part(b, o.b), part(a, o.a)};
    }
};

constexpr Color kWhite{}, kBlack{0, 0, 0}, kRed{255, 0, 0}, kGreen{0, 255, 0}, kClear{0, 0, 0, 0};

/// A map from one node's space to another's: (x, y) -> (a x + c y + tx, b x + d y + ty).
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    constexpr Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    /// The upright box around a mapped one.
    constexpr Rect boxAround(const Rect& box) const {
        const Vec2 start = (*this)(box.origin), across{a * box.size.width, b * box.size.width},
                   up{c * box.size.height, d * box.size.height};
        const Vec2 low = start + Vec2{std::min(across.x, 0.0f) + std::min(up.x, 0.0f),
                                      std::min(across.y, 0.0f) + std::min(up.y, 0.0f)};
        return {low, {std::abs(across.x) + std::abs(up.x), std::abs(across.y) + std::abs(up.y)}};
    }
    /// First `inner`, then this one.
    constexpr Affine operator*(const Affine& inner) const {
        const Vec2 origin = (*this)({inner.tx, inner.ty});
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b, a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, origin.x,                  origin.y};
    }
    /// Something scaled to nothing has no way back; it maps to the origin.
    constexpr Affine inverse() const {
        const float area = a * d - b * c;
        if (area == 0) return {0, 0, 0, 0, 0, 0};
        const Affine turn{d / area, -b / area, -c / area, a / area, 0, 0};
        const Vec2 back = -turn({tx, ty});
        return {turn.a, turn.b, turn.c, turn.d, back.x, back.y};
    }
};

}  // namespace engine
