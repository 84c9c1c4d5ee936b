/*
 * Paints the large pictures: landscapes, halls, banners and an emblem. sceneryFamily() matches a
 * name with a row of kFamilies, which ties words to a size and a painter, and the number in the
 * name picks the variant. The painters work from back to front around an origin in the middle of
 * the picture, so negative y is the upper half. Nothing here is random or kept between calls: the
 * same name gives the same picture.
 */
#include "host/art/Drawings.h"
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

// Has the height of the layouts in Screens.cpp but is 128 wider than their 640, so a centred
// picture reaches 64 beyond them on either side.
constexpr Size kScreen{768, 1136};

// The last three colour the hills from the back to the front; trees take theirs from near and
// ground.
struct Land {
    Color skyTop, skyBottom, far, near, ground;
};

// The order counts, because landscape() picks a row by number: scenery 1 is the first row, and
// scenery 7 comes round to it again, with other hills. A new row changes what the numbers past the
// end show.
constexpr Land kLands[] = {
    {hex(0x58b6f5), hex(0xd9f4ff), hex(0x9fd8b4), hex(0x6cc069), hex(0x3f9a52)},  // meadow
    {hex(0xf58f5a), hex(0xffe2a8), hex(0xd99a6c), hex(0xc0764a), hex(0x93513a)},  // canyon
    {hex(0x3a3f8f), hex(0xa884d8), hex(0x6a5bb0), hex(0x4a3f8c), hex(0x332a66)},  // night
    {hex(0x7cc8f0), hex(0xf4fbff), hex(0xc9e4f4), hex(0xa8cfe8), hex(0x7fb0d6)},  // snow
    {hex(0x4a2a52), hex(0xe8705a), hex(0x8a4058), hex(0x5e2c48), hex(0x401f38)},  // volcano
    {hex(0x3fb8c9), hex(0xd2fbe8), hex(0x70cfa8), hex(0x38a88c), hex(0x21786e)},  // lagoon
};

// The ridge is the sum of two waves whose shares, 0.6 and 0.4, add up to 1, so it stays within
// height of top. It runs 5% past the picture on either side, and its lower corners, at size.y from
// the middle, lie well below the bottom edge, so no side of the polygon shows.
Shape hills(Vec2 size, float top, float height, float phase) {
    std::vector<Vec2> line;
    constexpr int kSteps = 16;
    for (int i = 0; i <= kSteps; ++i) {
        const float x = size.x * (static_cast<float>(i) / kSteps - 0.5f) * 1.1f;
        line.push_back({x, top - height * (0.6f * std::sin(x / 110 + phase) + 0.4f * std::sin(x / 47 + phase * 2.3f))});
    }
    line.push_back({size.x * 0.55f, size.y});
    line.push_back({-size.x * 0.55f, size.y});
    return polygon(std::move(line));
}

void cloud(Painter& paint, Vec2 place, float scale, Color color) {
    Painter at = paint.at(place, scale);
    // One joined form instead of four fills: the colour is translucent here, and parts painted one
    // by one would look denser where they overlap.
    at.fill(disc({-34, 6}, 22) + disc({0, -8}, 32) + disc({36, 6}, 24) + roundBox({0, 17}, {112, 22}, 11), color);
}

void tree(Painter& paint, Vec2 place, float scale, Color color) {
    Painter at = paint.at(place, scale);
    at.fill(roundBox({0, 40}, {12, 50}, 4), mix(color, hex(0x6a3f2a), 0.6f));
    at.fill(disc({-20, 10}, 24) + disc({20, 10}, 24) + disc({0, -14}, 30), {mix(color, engine::kWhite, 0.25f), color});
}

void landscape(Painter& paint, int which) {
    // abs() and the remainder keep the index inside the table for numbers below 0 too: scenery 0
    // arrives as -1 and takes row 1, the canyon.
    const Land& land = kLands[static_cast<size_t>(std::abs(which)) % std::size(kLands)];
    const Vec2 size = paint.size();
    // Shifts the waves and the trees, so that two numbers with the same land still differ. The
    // ridges add 2 and 4 to it, which keeps them from running in parallel.
    const float phase = static_cast<float>(which) * 1.7f;
    paint.fill(roundBox({0, 0}, {size.x, size.y}, 0), {land.skyTop, land.skyBottom});
    paint.glow(disc({size.x * 0.22f, -size.y * 0.3f}, 44), 150, faded(hex(0xfff6c8), 0.7f));
    paint.fill(disc({size.x * 0.22f, -size.y * 0.3f}, 44), hex(0xfffbe4));
    const Color white = mix(engine::kWhite, land.skyBottom, 0.4f);
    cloud(paint, {-size.x * 0.28f, -size.y * 0.36f}, 1.5f, faded(white, 0.8f));
    cloud(paint, {size.x * 0.3f, -size.y * 0.18f}, 1.1f, faded(white, 0.55f));
    cloud(paint, {-size.x * 0.1f, -size.y * 0.1f}, 0.8f, faded(white, 0.4f));
    // Ridge positions follow the size of the picture, but the heights of 60, 36 and 22 don't, nor
    // do trees and clouds. A low banner therefore gets steeper hills than a full screen.
    paint.fill(hills(size, size.y * 0.08f, 60, phase), {land.far, mix(land.far, land.near, 0.6f)});
    for (int i = -3; i <= 3; ++i) {
        // The trees stand 112 apart and sway by up to 30 each, so neighbours keep at least 52
        // between them.
        const float x = static_cast<float>(i) * 112 + 30 * std::sin(phase + static_cast<float>(i));
        tree(paint, {x, size.y * 0.17f + 14 * std::cos(phase + static_cast<float>(i) * 2)}, 0.7f,
             mix(land.near, land.ground, 0.3f));
    }
    paint.fill(hills(size, size.y * 0.22f, 36, phase + 2), {land.near, mix(land.near, land.ground, 0.7f)});
    tree(paint, {-size.x * 0.38f, size.y * 0.34f}, 1.7f, land.ground);
    tree(paint, {size.x * 0.39f, size.y * 0.37f}, 2, land.ground);
    paint.fill(hills(size, size.y * 0.41f, 22, phase + 4), {land.ground, ink(land.ground)});
}

void scenery(Painter& paint, const Name& name) {
    landscape(paint, name.number(0) - 1);
}

/// Rays of light behind something that was won.
void showcase(Painter& paint, const Name& name) {
    constexpr Color kGrades[] = {hex(0x6a5fd0), hex(0x2f84e0), hex(0xe87a2a), hex(0xb840c8)};
    // Grades count from 1. Unlike in landscape(), anything lower is raised to the first colour,
    // and grade 5 starts over with it.
    const Color color = kGrades[static_cast<size_t>(std::max(name.number(0) - 1, 0)) % std::size(kGrades)];
    const Vec2 size = paint.size();
    paint.fill(roundBox({0, 0}, {size.x, size.y}, 0), {color, ink(color)});
    for (int i = 0; i < 12; ++i) {
        // The rays reach 700 from the middle, further than the corners of the screen at about 686.
        // Each is some 11 degrees wide, so at steps of 30 there are darker gaps between them.
        paint.at({0, 0}, 1, 30.0f * static_cast<float>(i))
            .fill(polygon({{0, 0}, {-70, -700}, {70, -700}}), faded(engine::kWhite, 0.1f));
    }
    paint.glow(disc({0, 0}, 90), 330, faded(mix(color, engine::kWhite, 0.7f), 0.75f));
}

/// The league's hall: seats in the dark, and a lit floor for the board in the middle.
void arena(Painter& paint, const Name&) {
    const Vec2 size = paint.size();
    paint.fill(roundBox({0, 0}, {size.x, size.y}, 0), {hex(0x2a2152), hex(0x3d2a66)});
    for (int line = 0; line < 6; ++line) {
        for (int seat = -6; seat <= 6; ++seat) {
            // Odd rows shift by 31, half the distance between seats, so heads appear between those
            // of the row behind. Each row also covers the lower bodies of the row painted before
            // it.
            const Vec2 place{static_cast<float>(seat) * 62 + (line % 2 ? 31.0f : 0.0f),
                             -size.y / 2 + 36 + 40 * static_cast<float>(line)};
            // Adding 6 keeps the left operand of % from going below 0, where C++ would give a
            // negative shade. The shares run from 0 to 4 * 0.15 = 0.6.
            paint.fill(disc(place, 17) + oval(place + Vec2{0, 28}, {24, 16}),
                       mix(hex(0x3a2f6c), hex(0x6a4f9c), 0.15f * static_cast<float>((seat + 6 + line * 3) % 5)));
        }
    }
    for (float side : {-1.0f, 1.0f}) {
        paint.fill(polygon({{side * 330, -size.y / 2}, {side * 30, 420}, {side * -230, 420}}),
                   faded(hex(0xfff3c8), 0.09f));
    }
    paint.toy(roundBox({0, 0}, {636, 636}, 26), hex(0x8a6ad0), 5);
    paint.fill(roundBox({0, 0}, {614, 614}, 16), hex(0x241c4a));
    for (int cell = 0; cell < 36; ++cell) {
        const int column = cell % 6, line = cell / 6;
        // Six cells at a pitch of 102 are centred by the 2.5. The outermost edge is at 255 + 48 =
        // 303, inside the inner floor, which ends at 307.
        const Vec2 place{102 * (static_cast<float>(column) - 2.5f), 102 * (static_cast<float>(line) - 2.5f)};
        paint.fill(roundBox(place, {96, 96}, 14), (column + line) % 2 ? hex(0x32295f) : hex(0x3d3272));
    }
}

/// The arena on its hill, in the light of the evening.
void arenaFromAfar(Painter& paint, const Name&) {
    constexpr Color kWall = hex(0xf2c890), kArch = hex(0x8a4f6a), kGrass = hex(0x6cc069), kNear = hex(0x3f9a52);
    const Vec2 size = paint.size();
    paint.fill(roundBox({0, 0}, {size.x, size.y}, 0), {hex(0x3a62d8), hex(0xffdca0)});
    for (int i = 0; i < 14; ++i) {
        paint.at({0, 0}, 1, 360.0f / 14 * static_cast<float>(i))
            .fill(polygon({{0, 0}, {-70, -720}, {70, -720}}), faded(hex(0xfff3c8), 0.14f));
    }
    paint.glow(disc({0, -40}, 150), 260, faded(hex(0xfff3c8), 0.8f));
    cloud(paint, {-270, -330}, 1.3f, faded(engine::kWhite, 0.6f));
    cloud(paint, {290, -290}, 1, faded(engine::kWhite, 0.5f));

    for (int floor = 0; floor < 4; ++floor) {
        // Storeys rise by 78 but are 84 high, so each overlaps the one below by 6, and each is 60
        // narrower.
        const float level = 60 - 78 * static_cast<float>(floor), half = 330 - 30 * static_cast<float>(floor);
        paint.toy(roundBox({0, level}, {2 * half, 84}, 12),
                  mix(kWall, engine::kWhite, 0.14f * static_cast<float>(floor)));
        // Ten arches, the last at half - 36: on the lowest floor from -294 to 294 in steps of
        // 65.3. Comparing with half instead of that last place keeps rounding from dropping it.
        for (float x = 36 - half; x < half; x += (2 * half - 72) / 9)
            paint.fill(roundBox({x, level + 10}, {34, 50}, 16), {kArch, mix(kArch, kWall, 0.4f)});
    }
    for (int i = 0; i < 5; ++i) {
        const Vec2 top{110 * (static_cast<float>(i) - 2), -264};
        paint.fill(stick(top, top + Vec2{0, 50}, 5), ink(kWall));
        paint.soft(polygon({top, top + Vec2{48, 14}, top + Vec2{0, 28}}), i % 2 ? kBlue : kRed, 2);
    }

    paint.fill(hills(size, 150, 26, 2), {kGrass, mix(kGrass, kNear, 0.7f)});
    tree(paint, {-340, 200}, 1.6f, kNear);
    tree(paint, {346, 180}, 1.8f, kNear);
    paint.fill(hills(size, 400, 20, 4), {kNear, ink(kNear)});
}

void banner(Painter& paint, const Name& name) {
    Painter inner = paint.at({0, 0});
    // Counts differently from scenery(): banner 1 passes 2 and so shows the land of scenery 3.
    landscape(inner, name.number(0) + 1);
    const Vec2 size = paint.size();
    Painter middle = paint.at({0, 0}, size.y / 100 * 0.6f);
    constexpr std::string_view kPrizes[] = {"chest", "gem", "crown", "gold", "box"};
    middle.glow(disc({0, 0}, 26), 26, faded(engine::kWhite, 0.8f));
    // The result is called without a check, so symbol() must know each word in kPrizes.
    symbol(kPrizes[static_cast<size_t>(std::abs(name.number(0))) % std::size(kPrizes)])(middle);
}

void emblemOfTheHouse(Painter& paint, const Name&) {
    constexpr Color kColours[] = {kRed, kYellow, kGreen, kBlue};
    for (int i = 0; i < 4; ++i) {
        // The remainder picks the column and the quotient the row: red and yellow above, green and
        // blue below. Tiles of 82 at 46 from the middle leave a gap of 10.
        const Vec2 place{i % 2 ? 46.0f : -46.0f, i / 2 ? 46.0f : -46.0f};
        paint.toy(roundBox(place, {82, 82}, 20), kColours[i], 4);
    }
    Painter middle = paint.at({0, 0}, 0.9f);
    symbol("star")(middle);
}

// The three banner rows differ in size alone, so one number gives the same land and prize on each
// of them.
constexpr Family kFamilies[] = {
    {"bg title", kScreen, arenaFromAfar},  {"bg show", kScreen, showcase},
    {"league bg", kScreen, arena},         {"bg arena", kScreen, arena},
    {"bg ingame", kScreen, scenery},       {"scenery", kScreen, scenery},
    {"episode image", {560, 300}, banner}, {"banner full", {600, 760}, banner},
    {"banner", {560, 160}, banner},        {"splash", {260, 260}, emblemOfTheHouse},
};

}  // namespace

const Family* sceneryFamily(const Name& name) {
    return find(kFamilies, name);
}

}  // namespace art
