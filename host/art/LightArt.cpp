/*
 * Draws the small pictures that effects are made of, such as spots, halos, beams and markers.
 * kFamilies ties the words of a file name to a picture size and a drawing function, and
 * lightFamily looks a Name up in it. The drawings share one signature and work around an origin in
 * the middle of the picture; beam, zigzag and trail also measure themselves by the painter's size.
 */
#include "host/art/Drawings.h"
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

// What effects are put together from: white, so that each can be given its colour.

void softSpot(Painter& paint, const Name&) {
    paint.glow(disc({0, 0}, 2), 60, engine::kWhite);
}

void halo(Painter& paint, const Name&) {
    paint.glow(disc({0, 0}, 46).outline(3), 13, faded(engine::kWhite, 0.8f));
    paint.fill(disc({0, 0}, 46).outline(6), engine::kWhite);
}

void rays(Painter& paint, const Name&) {
    // Eight wedges, 45 degrees apart. Even ones reach 60 out and odd ones 42, so the long rays
    // point up, down and sideways and the short ones between them.
    for (int i = 0; i < 8; ++i) {
        paint.at({0, 0}, 1, 45.0f * static_cast<float>(i))
            .fill(polygon({{-7, -14}, {7, -14}, {0, i % 2 ? -42.0f : -60.0f}}), engine::kWhite);
    }
    paint.glow(disc({0, 0}, 10), 20, engine::kWhite);
}

void slash(Painter& paint, const Name&) {
    // The second disc is 20 off the centre, the length of (-16, 12). Towards the upper right it
    // ends at 53 - 20 = 33, which leaves a crescent 54 - 33 = 21 thick; on the opposite side it
    // reaches 73 and cuts everything away.
    const Shape moon = disc({0, 0}, 54) - disc({-16, 12}, 53);
    paint.glow(moon, 6, faded(engine::kWhite, 0.6f));
    paint.fill(moon, engine::kWhite);
}

void beam(Painter& paint, const Name&) {
    const float half = paint.size().width / 2;
    // At a width of 420 the core runs from -190 to 190. The room left at both ends is for the
    // glow, which the picture's edge would otherwise cut off.
    paint.glow(stick({-half + 24, 0}, {half - 24, 0}, 8), 20, faded(engine::kWhite, 0.85f));
    paint.fill(stick({-half + 20, 0}, {half - 20, 0}, 12), engine::kWhite);
}

void zigzag(Painter& paint, const Name&) {
    const float half = paint.size().width / 2 - 12;
    Shape line = stick({-half, 0}, {-half, 0}, 7);
    Vec2 last{-half, 0};
    for (int i = 1; i <= 12; ++i) {
        // At a width of 420 these are twelve steps of 2 * 198 / 12 = 33. Odd points lie above the
        // axis and even ones below, 4 to 20 away; the last returns to 0, so that the bolt ends on
        // the axis where it began.
        const Vec2 next{-half + 2 * half * static_cast<float>(i) / 12,
                        i == 12 ? 0.0f : (i % 2 ? -1.0f : 1.0f) * (12 + 8 * std::sin(static_cast<float>(i) * 2.1f))};
        line = line + stick(last, next, 7);
        last = next;
    }
    paint.glow(line, 16, faded(engine::kWhite, 0.8f));
    paint.fill(line, engine::kWhite);
}

void spark(Painter& paint, const Name&) {
    paint.glow(disc({0, 0}, 4), 22, faded(engine::kWhite, 0.8f));
    paint.fill(star(4, 28, 6), engine::kWhite);
}

void puff(Painter& paint, const Name&) {
    paint.fill(disc({-16, 6}, 19) + disc({14, 8}, 21) + disc({0, -13}, 22), {engine::kWhite, hex(0xdcd6ea)});
}

void orb(Painter& paint, const Name& name) {
    // The first word that fits decides: a name with both shield and holly is blue.
    const Color color = name.has("shield") ? kBlue : name.has("holly") ? kYellow : hex(0xff5a7d);
    paint.glow(disc({0, 0}, 9), 14, faded(color, 0.8f));
    paint.fill(disc({0, 0}, 9), {engine::kWhite, color});
}

void flyingArrow(Painter& paint, const Name&) {
    prop("arrow")(paint);
}

/// Its height is stretched along the way that something flew.
void trail(Painter& paint, const Name&) {
    paint.fill(roundBox({0, 0}, {16, paint.size().height}, 0), faded(engine::kWhite, 0.35f));
    paint.fill(roundBox({0, 0}, {7, paint.size().height}, 0), faded(engine::kWhite, 0.8f));
}

void thing(Painter& paint, const Name& name) {
    // Takes what follows the first underscore: "thing_arrow" asks for the arrow. Without one, npos
    // + 1 wraps to 0 and the whole stem is asked for.
    const Drawing draw = prop(std::string_view(name.stem).substr(name.stem.find('_') + 1));
    Painter fitted = paint.at({0, 0}, 0.72f);
    if (draw) draw(fitted);
}

/// The cells around one, and itself.
void area(Painter& paint, const Name&) {
    // The lines at 51 and -51 leave a middle cell 102 wide and outer ones of 151 - 51 = 100.
    const Shape whole = roundBox({0, 0}, {302, 302}, 22);
    paint.fill(whole, faded(engine::kWhite, 0.28f));
    paint.fill(roundBox({51, 0}, {3, 296}, 1) + roundBox({-51, 0}, {3, 296}, 1), faded(engine::kWhite, 0.5f));
    paint.fill(roundBox({0, 51}, {296, 3}, 1) + roundBox({0, -51}, {296, 3}, 1), faded(engine::kWhite, 0.5f));
    paint.fill(whole.outline(7), engine::kWhite);
}

void marker(Painter& paint, const Name&) {
    const Shape box = roundBox({0, 0}, {86, 86}, 18);
    paint.fill(box, faded(engine::kWhite, 0.22f));
    paint.glow(box.outline(3), 11, faded(engine::kWhite, 0.7f));
    paint.fill(box.outline(6), engine::kWhite);
}

void crosshair(Painter& paint, const Name&) {
    paint.glow(disc({0, 0}, 34).outline(4), 12, faded(kRed, 0.7f));
    Shape form = disc({0, 0}, 34).outline(7) + disc({0, 0}, 6);
    // One tick crosses the ring from 46 to 24 and is turned to all four sides.
    for (float angle : {0.0f, 90.0f, 180.0f, 270.0f}) form = form + stick({0, -46}, {0, -24}, 7).turned(angle);
    paint.toy(form, kRed, 2);
}

void readyFrame(Painter& paint, const Name&) {
    const Shape box = roundBox({0, 0}, {122, 122}, 22);
    paint.glow(box.outline(4), 14, faded(engine::kWhite, 0.9f));
    paint.fill(box.outline(7), engine::kWhite);
}

void hand(Painter& paint, const Name&) {
    const Shape form = roundBox({4, 22}, {48, 50}, 18) + stick({-12, 10}, {-12, -38}, 17) + stick({4, 4}, {4, -6}, 16) +
                       stick({19, 6}, {19, 0}, 14) + stick({-20, 30}, {-34, 12}, 14);
    paint.toy(form, engine::kWhite, 4);
}

void alarm(Painter& paint, const Name&) {
    drawAlarm(paint);
}

constexpr Family kFamilies[] = {
    {"unknown", {100, 100}, alarm},
    {"thing", {72, 72}, thing},
    {"marker", {120, 120}, marker},
    {"light area", {320, 320}, area},
    {"crosshair", {120, 120}, crosshair},
    {"ready frame", {160, 160}, readyFrame},
    {"finger hand", {100, 110}, hand},
    {"light spot", {128, 128}, softSpot},
    {"light halo", {128, 128}, halo},
    {"light rays", {128, 128}, rays},
    {"light slash", {128, 128}, slash},
    {"light beam", {420, 64}, beam},
    {"light bolt", {420, 64}, zigzag},
    {"light spark", {64, 64}, spark},
    {"light puff", {80, 80}, puff},
    {"enemy arrow", {100, 40}, flyingArrow},
    {"enegy", {48, 48}, orb},
    {"potion eat", {48, 48}, orb},
    {"sp line", {32, 32}, trail},
};

}  // namespace

const Family* lightFamily(const Name& name) {
    return find(kFamilies, name);
}

}  // namespace art
