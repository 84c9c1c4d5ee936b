/*
 * Draws the pieces of a map that stack up along one winding road, and the gates that stand across
 * it. A name's first number picks a row of kLands, which gives the colours, a plant and a small
 * find; land then paints ground, patches, road and plants, each layer over the one before. The
 * road and the planting both ask roadAt, so they agree on where the road runs.
 */
#include <numbers>

#include "host/art/Drawings.h"
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

struct Land {
    Color ground, patch, road, leaf;
    NamedDrawing plant;
    std::string_view find;  // lies in the grass
};

// --- what grows beside the road, standing on the origin ---

void appleTree(Painter& paint, const Name&) {
    paint.fill(oval({0, 2}, {44, 12}), faded(hex(0x1c3a1c), 0.25f));
    paint.toy(roundBox({0, -16}, {16, 42}, 6), kWood, 2);
    paint.toy(disc({-24, -50}, 26) + disc({24, -50}, 26) + disc({0, -74}, 32), hex(0x4fae4a), 3);
    for (const Vec2 apple : {Vec2{-22, -48}, {4, -78}, {24, -56}, {0, -44}}) paint.toy(disc(apple, 7), kRed, 1.5f);
}

void pine(Painter& paint, const Name&) {
    paint.fill(oval({0, 2}, {38, 10}), faded(hex(0x1c3a5c), 0.25f));
    paint.toy(roundBox({0, -8}, {14, 26}, 5), hex(0x7a5a4a), 2);
    // From the lowest tier up, each covering the tip of the one below. The half width shrinks from
    // 40 to 40 - 54 * 0.24 = 27.
    for (const float top : {-64.0f, -92.0f, -118.0f}) {
        const float half = 40 + (top + 64) * 0.24f;
        paint.toy(polygon({{0, top}, {half, top + 46}, {-half, top + 46}}).grown(3), hex(0x4d9fae), 2);
        paint.fill(polygon({{0, top}, {half * 0.5f, top + 22}, {0, top + 16}, {-half * 0.5f, top + 22}}).grown(2),
                   engine::kWhite);
    }
}

void clockTower(Painter& paint, const Name&) {
    paint.fill(oval({0, 2}, {40, 11}), faded(hex(0x3a2410), 0.3f));
    paint.toy(roundBox({0, -46}, {52, 96}, 5), hex(0xd9a25f), 3);
    paint.toy(polygon({{0, -136}, {38, -92}, {-38, -92}}).grown(3), hex(0xb5553a), 3);
    Painter dial = paint.at({0, -62}, 0.42f);
    symbol("timer")(dial);
    paint.fill(roundBox({0, -14}, {18, 28}, 8), hex(0x5a3420));
}

void fireRock(Painter& paint, const Name&) {
    paint.fill(oval({0, 2}, {46, 12}), faded(hex(0x14060c), 0.4f));
    paint.toy(polygon({{-44, 0}, {-26, -52}, {-8, -66}, {10, -104}, {28, -50}, {46, 0}}).grown(3), hex(0x6b4658), 3);
    paint.glow(polygon({{-4, -8}, {4, -40}, {12, -66}, {14, -40}, {10, -8}}), 12, faded(hex(0xff8a2e), 0.8f));
    paint.fill(polygon({{0, -6}, {6, -40}, {12, -66}, {14, -36}, {9, -6}}), hex(0xffd05a));
}

constexpr Land kLands[] = {
    {hex(0x8fce62), hex(0x7dbf55), hex(0xf2dba6), hex(0x5faa45), appleTree, "mushroom"},
    {hex(0xdcf0fb), hex(0xbfe0f4), hex(0x9cc4e0), hex(0xa5cfe8), pine, "ice"},
    {hex(0xe9c589), hex(0xdcb274), hex(0xfbe9c6), hex(0xc99656), clockTower, "setting"},
    {hex(0x7c4a58), hex(0x6b3c4c), hex(0xd9a184), hex(0x55303e), fireRock, "skull"},
};

constexpr int kSteps = 11;  // on one piece: ten stages, and room for a gate
constexpr float kStep = 104;

/// The middle of the road at this height above the lower end of the piece. The next piece goes on where it ends.
float roadAt(float height) {
    // One whole sine wave over 11 * 104 = 1144: 0 at both ends and 190 to the right at 286. Since
    // place and slope are the same at both ends, the pieces join smoothly.
    return 190 * std::sin(2 * std::numbers::pi_v<float> * height / (kSteps * kStep));
}

void road(Painter& paint, Color color, float width) {
    constexpr float kPart = 13, kBeyond = 5 * kPart;  // pieces meet on a slope
    const float half = paint.size().height / 2;
    // Starts and ends 65 outside the piece, so that the slanted ends of the strip lie beyond its
    // edges.
    for (float at = -kBeyond; at <= kSteps * kStep + kBeyond; at += kPart) {
        paint.fill(stick({roadAt(at), half - at}, {roadAt(at + kPart), half - at - kPart}, width), color);
    }
}

void land(Painter& paint, const Name& name) {
    // Numbers outside the table are clamped: 0 takes the first land and 9 the last. A name without
    // a number gets the first, as the fallback is 1.
    const Land& land = kLands[static_cast<size_t>(std::clamp<int>(name.number(0), 1, std::size(kLands)) - 1)];
    const Size size = paint.size();
    paint.fill(roundBox({0, 0}, size, 0), land.ground);
    for (int i = 0; i < 14; ++i) {
        const float way = static_cast<float>(i);
        // At a height of 1144 the patches lie between -526 and 536 of a possible 572, clear of the
        // seams.
        paint.fill(oval({280 * std::sin(way * 2.4f), size.height * (way / 14 - 0.46f)}, {64, 22}), land.patch);
    }
    // The wider strip goes first and shows as a border of (84 - 70) / 2 = 7 on each side.
    road(paint, mix(land.road, land.leaf, 0.55f), 84);
    road(paint, land.road, 70);
    // From the top down, so that what stands nearer covers what is behind it. Nothing reaches into the next piece.
    for (int i = kSteps - 2; i >= 0; --i) {
        const float height = kStep * (static_cast<float>(i) + 0.3f), middle = roadAt(height);
        const float y = size.height / 2 - height;
        for (const float side : {-1.0f, 1.0f}) {
            const float edge = side * (250 + 24 * std::sin(static_cast<float>(i) * 5));
            // No plant stands on the road. For i = 2 the road's middle is at about 184: the right
            // edge, 237, is only 53 away and is left out, while the left one at -237 stays. This
            // also drops the small things of that side.
            if (std::abs(edge - middle) < 130) continue;
            Painter plant = paint.at({edge, y}, i % 3 == 0 ? 0.95f : 0.74f);
            land.plant(plant, name);
            const Vec2 place{edge * (0.42f + 0.05f * static_cast<float>(i % 4)), y + 20 * std::cos(edge)};
            if (std::abs(place.x - middle) < 100) continue;
            paint.fill(oval(place + Vec2{0, 12}, {20, 8}) + oval(place + Vec2{14, 6}, {12, 8}), land.leaf);
            Painter small = paint.at(place, 0.34f);
            if (i % 2 == 0) symbol(land.find)(small);
        }
    }
}

/// Across the road.
void gate(Painter& paint, const Name& name) {
    paint.fill(oval({0, 84}, {150, 18}), faded(hex(0x2a1c30), 0.3f));
    if (name.has("closed")) {
        // The door is painted before the posts, which overlap its edge: it ends at 70, and a post
        // begins at 92 - 24 = 68.
        paint.toy(roundBox({0, 22}, {140, 124}, 4), kWood, 3);
        for (const float x : {-35.0f, 0.0f, 35.0f}) paint.fill(stick({x, -34}, {x, 80}, 4), ink(kWood));
        Painter padlock = paint.at({0, 20}, 0.7f);
        symbol("lock")(padlock);
    }
    paint.toy(both(roundBox({92, 14}, {48, 142}, 8)), hex(0xc3b8d6), 3);
    paint.toy(roundBox({0, -58}, {252, 42}, 14), hex(0xa99cc4), 3);
    paint.toy(both(polygon({{92, -96}, {122, -72}, {62, -72}}).grown(3)), kRed, 3);
    Painter star = paint.at({0, -60}, 0.44f);
    symbol("star")(star);
}

constexpr Family kFamilies[] = {
    {"adventure land", {640, kSteps* kStep}, land},
    {"adventure gate", {300, 210}, gate},
};

}  // namespace

const Family* mapFamily(const Name& name) {
    return find(kFamilies, name);
}

}  // namespace art
