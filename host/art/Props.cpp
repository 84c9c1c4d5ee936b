/*
 * Paints arrows, rocks, creatures and other props as stacks of simple forms, and finds the painter
 * for a word. A caller gets a Drawing from prop() and runs it on a Painter; the painters share no
 * state. Their coordinates lie around the origin, mostly within 50 units of it, with y pointing
 * down. Later calls paint over earlier ones, so a part that has to hide a joint comes after the
 * parts it joins.
 */
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

// What effects throw and leave behind. Whatever flies points to the right.

void arrow(Painter& paint) {
    // The shaft ends at x = 26, inside the head, which starts at 24 and is painted afterwards, so
    // no gap shows between them.
    paint.toy(stick({-34, 0}, {26, 0}, 5), kWood, 2);
    paint.toy(polygon({{44, 0}, {24, -11}, {24, 11}}), hex(0xdfe8f2), 2);
    paint.toy(polygon({{-44, -11}, {-30, -11}, {-22, 0}, {-30, 11}, {-44, 11}, {-36, 0}}), kRed, 2);
}

void spear(Painter& paint) {
    // Stands upright with its tip at the bottom: y grows downwards, so 48 is the low end and the
    // shaft begins at the top, at -46.
    paint.toy(stick({0, -46}, {0, 20}, 7), kWood, 2);
    paint.toy(polygon({{0, 48}, {-13, 14}, {13, 14}}).grown(1), hex(0xdfe8f2), 3);
}

void blade(Painter& paint) {
    Shape form = disc({0, 0}, 12);
    // Four copies of one arm, a quarter turn apart: the tip at (4, -44) goes to (44, 4) after 90
    // degrees, clockwise on the screen. They are joined with the hub first, so that the blade is
    // painted as a single form.
    for (float angle : {0.0f, 90.0f, 180.0f, 270.0f})
        form = form + polygon({{-9, -8}, {4, -44}, {12, -6}}).turned(angle);
    paint.toy(form - disc({0, 0}, 6), hex(0xb4c4d6));
}

void boomerang(Painter& paint) {
    paint.toy(polygon({{-36, -34}, {-16, -38}, {40, 0}, {-16, 38}, {-36, 34}, {4, 0}}).grown(3), hex(0xe09a4a));
    paint.fill(stick({-24, -30}, {-10, -22}, 6) + stick({-24, 30}, {-10, 22}, 6), kGreen);
}

void mace(Painter& paint) {
    // The spikes come before the ball because their bases lie inside it: the corner (9, -24) is
    // 25.6 from the middle, less than the radius of 29, so only the tips stand out.
    for (int i = 0; i < 8; ++i) {
        paint.toy(polygon({{-9, -24}, {9, -24}, {0, -46}}).turned(45.0f * static_cast<float>(i)), hex(0xdfe8f2), 2);
    }
    paint.toy(disc({0, 0}, 29), hex(0x6f6a9a));
    paint.fill(oval({-10, -12}, {9, 6}), faded(engine::kWhite, 0.7f));
}

void rock(Painter& paint) {
    paint.toy(polygon({{-20, -36}, {18, -40}, {40, -10}, {32, 28}, {0, 40}, {-34, 26}, {-42, -8}}).grown(2),
              hex(0xa8917c));
    paint.fill(stick({-12, -20}, {4, -4}, 4) + stick({4, -4}, {-2, 16}, 4) + stick({4, -4}, {22, 4}, 4), hex(0x6f5a4e));
}

void dynamite(Painter& paint) {
    paint.fill(stick({18, -30}, {30, -44}, 5), kWood);
    // Three sticks, 21 wide and 22 apart, span 65 units, so the band of 68 that is painted next
    // juts out by 1.5 on either side.
    for (float x : {-22.0f, 0.0f, 22.0f}) paint.toy(roundBox({x, 6}, {21, 68}, 7), kRed);
    paint.fill(roundBox({0, 6}, {68, 14}, 3), hex(0x4a4263));
    paint.glow(disc({31, -45}, 3), 10, hex(0xffb52e));
}

void missile(Painter& paint) {
    // The move has to come last, since turned() goes round the origin: shifting by (-38, 0) first
    // and then turning by -90 degrees would put the flame at (0, 38), under the missile instead of
    // behind it.
    paint.toy(flame().turned(-90).grown(-16).moved({-38, 0}), hex(0xffa32e), 2);
    paint.toy(
        polygon({{-28, -8}, {-36, -26}, {-12, -10}}).grown(1) + polygon({{-28, 8}, {-36, 26}, {-12, 10}}).grown(1),
        kRed, 2);
    paint.toy(curve({{46, 0}, {24, -14}, {-24, -13}, {-28, 0}, {-24, 13}, {24, 14}}), hex(0xf2f5fa));
    paint.fill(disc({12, 0}, 6), kBlue);
}

void airplane(Painter& paint) {
    paint.toy(polygon({{-40, -4}, {-46, -30}, {-32, -30}, {-22, -6}}).grown(2), kRed);
    paint.toy(curve({{44, 0}, {26, -14}, {-18, -14}, {-44, -6}, {-40, 10}, {-10, 16}, {28, 14}}), hex(0xf0c84a));
    paint.toy(curve({{20, -14}, {12, -26}, {-4, -26}, {-10, -14}}), hex(0x9fe0ff), 2);
    paint.toy(polygon({{-14, 4}, {16, 4}, {2, 26}, {-20, 26}}).grown(2), kRed);
    paint.toy(oval({46, 0}, {4, 22}), hex(0x8d97b4), 2);
}

void saucer(Painter& paint) {
    paint.glow(polygon({{-16, 14}, {16, 14}, {28, 46}, {-28, 46}}), 4, faded(hex(0xb6ffe0), 0.6f));
    paint.toy(curve({{-20, -8}, {-16, -30}, {0, -38}, {16, -30}, {20, -8}}), hex(0x9fe8ff));
    paint.toy(oval({0, 0}, {46, 15}), hex(0xb4c4d6));
    for (float x : {-28.0f, 0.0f, 28.0f}) paint.fill(disc({x, 3}, 5), kYellow);
}

void fireball(Painter& paint) {
    paint.glow(disc({0, 0}, 24), 22, faded(hex(0xff8a2e), 0.8f));
    paint.toy(disc({0, 0}, 28), hex(0xff7a2e));
    paint.fill(disc({4, 4}, 17), {hex(0xffe98a), hex(0xffc23a)});
}

void gust(Painter& paint) {
    for (float y : {-22.0f, 0.0f, 22.0f}) {
        // An exact comparison works because y is one of the literals in the list, not a computed
        // value. The middle streak starts 16 units further back than the others.
        const float back = y == 0 ? -46.0f : -30.0f;
        paint.fill(curve({{back, y - 2}, {10, y - 9}, {44, y}, {10, y + 9}, {back, y + 2}}),
                   faded(engine::kWhite, 0.85f));
    }
}

void rose(Painter& paint) {
    paint.toy(stick({0, 0}, {0, 46}, 6), kGreen, 2);
    paint.toy(leaf().turned(60).grown(-18).moved({14, 26}), kGreen, 2);
    paint.toy(disc({-12, -18}, 17) + disc({12, -18}, 17) + disc({0, -30}, 16) + disc({0, -8}, 16), kRed);
    // An outline lies half on either side of the edge, so the disc of 13 becomes a ring from 10.5
    // to 15.5 around the dot.
    paint.fill(disc({0, -18}, 13).outline(5) + disc({0, -18}, 4), hex(0xa81f3c));
}

void flower(Painter& paint) {
    for (int i = 0; i < 6; ++i)
        paint.toy(oval({0, -24}, {12, 18}).turned(60.0f * static_cast<float>(i)), hex(0xffb8d8), 2);
    paint.toy(disc({0, 0}, 13), kYellow, 2);
}

void roots(Painter& paint) {
    for (float x : {-30.0f, -2.0f, 26.0f}) {
        const Shape vine =
            curve({{x - 6, 46}, {x + 8, 10}, {x - 10, -20}, {x + 6, -44}, {x + 2, -18}, {x + 20, 12}, {x + 8, 46}});
        paint.toy(vine, hex(0x8a5a34), 2);
    }
    paint.toy(curve({{-46, 14}, {0, -4}, {46, 12}, {44, 24}, {0, 10}, {-44, 26}}), hex(0xa06a3e), 2);
    paint.toy(leaf().grown(-20).moved({-24, -30}) + leaf().grown(-20).moved({34, -26}), kGreen, 2);
}

void bat(Painter& paint) {
    // The wings start at x = 6, so mirroring leaves a gap between them, which the body closes when
    // it is painted next.
    paint.toy(both(curve({{6, -6}, {24, -30}, {48, -20}, {42, 8}, {30, -2}, {22, 14}, {12, 4}})), hex(0x6a4a9c));
    paint.toy(both(polygon({{3, -14}, {13, -28}, {15, -8}}).grown(1)) + disc({0, -2}, 17), hex(0x4f3a80));
    paint.fill(both(disc({7, -4}, 4)), hex(0xffd84a));
}

void ghost(Painter& paint) {
    paint.glow(disc({0, -4}, 26), 18, faded(hex(0xb48cff), 0.7f));
    paint.toy(
        curve(
            {{0, -42}, {28, -26}, {32, 10}, {34, 40}, {16, 28}, {0, 40}, {-16, 28}, {-34, 40}, {-32, 10}, {-28, -26}}),
        hex(0xe6dcff));
    paint.fill(both(oval({11, -12}, {6, 9})) + oval({0, 8}, {7, 9}), hex(0x4a3a78));
}

void star(Painter& paint) {
    // Without art:: the name would mean this painter itself, which hides the maker of star shapes
    // in the outer namespace.
    paint.toy(art::star(5, 38, 18).grown(4), kYellow);
}

void venom(Painter& paint) {
    paint.toy(drop().grown(-4), hex(0x8bdc3c));
}

void cube(Painter& paint) {
    paint.fill(roundBox({0, 0}, {96, 96}, 16), {faded(hex(0xbff5a8), 0.75f), faded(hex(0x58c846), 0.6f)});
    // The rim is the outer box less the inner one, (96 - 78) / 2 = 9 units wide. It is opaque,
    // while the body below it lets the background through.
    paint.toy(roundBox({0, 0}, {96, 96}, 16) - roundBox({0, 0}, {78, 78}, 10), hex(0x7ee06a));
    paint.fill(stick({-26, 6}, {6, -26}, 9), faded(engine::kWhite, 0.7f));
}

void fist(Painter& paint) {
    paint.toy(roundBox({-34, 4}, {24, 40}, 6), engine::kWhite, 3);
    paint.toy(roundBox({8, 2}, {62, 62}, 22), kRed);
    paint.fill(stick({10, -16}, {34, -16}, 4) + stick({10, 2}, {36, 2}, 4) + stick({10, 20}, {32, 20}, 4),
               hex(0x9c1f34));
}

void bite(Painter& paint) {
    // With side 1 this is the upper jaw, with -1 the lower one. The tips end at y = -6 and 6,
    // which leaves 12 units open between the rows.
    const auto jaw = [](float side) {
        Shape teeth = roundBox({0, -38 * side}, {84, 12}, 6);
        for (float x : {-32.0f, -11.0f, 11.0f, 32.0f})
            teeth = teeth + polygon({{x - 10, -36 * side}, {x + 10, -36 * side}, {x, -6 * side}});
        return teeth;
    };
    paint.toy(jaw(1), engine::kWhite);
    paint.toy(jaw(-1), engine::kWhite);
}

// --- what holds a unit for some turns ---

void wound(Painter& paint) {
    for (float x : {-20.0f, 0.0f, 20.0f})
        paint.toy(curve({{x + 14, -40}, {x + 8, 0}, {x - 14, 40}, {x - 4, -2}}).grown(1), kRed, 3);
}

void daze(Painter& paint) {
    paint.toy(oval({0, 6}, {42, 18}).outline(6), hex(0xbfe6ff), 2);
    for (const Vec2 place : {Vec2{-34, -4}, Vec2{0, 22}, Vec2{32, -6}})
        paint.toy(art::star(5, 15, 7).grown(2).moved(place), kYellow, 2);
}

void magnet(Painter& paint) {
    const Shape arms = both(roundBox({24, -12}, {20, 44}, 1));
    // The cut removes the ring above y = 6. The arms are added only after it, or it would take
    // them away too; they span x = 14 to 34, just like the ring, and reach down to y = 10, so the
    // parts overlap.
    paint.toy((disc({0, 6}, 34) - disc({0, 6}, 14)) - roundBox({0, -20}, {80, 52}, 0) + arms, kRed);
    paint.fill(both(roundBox({24, -28}, {20, 14}, 1)), hex(0xeef3fa));
}

void shadow(Painter& paint) {
    paint.toy(disc({0, 0}, 38), hex(0x4a3a78));
    paint.toy(disc({0, 0}, 26) - disc({12, -8}, 23), hex(0xd9c8ff), 2);
}

// The painters are private to this file, so a new one can be found only once it has a row here.
constexpr Symbol kProps[] = {
    {"arrow", arrow},       {"spear", spear},       {"blade", blade},     {"boomerang", boomerang}, {"mace", mace},
    {"rock", rock},         {"dynamite", dynamite}, {"missile", missile}, {"airplane", airplane},   {"saucer", saucer},
    {"fireball", fireball}, {"gust", gust},         {"rose", rose},       {"flower", flower},       {"roots", roots},
    {"bat", bat},           {"ghost", ghost},       {"star", star},       {"venom", venom},         {"cube", cube},
    {"fist", fist},         {"bite", bite},         {"wound", wound},     {"daze", daze},           {"magnet", magnet},
    {"shadow", shadow},
};

}  // namespace

Drawing prop(std::string_view word) {
    // This table goes first, so a word that symbol() knows as well gives the prop. Other words get
    // whatever symbol() answers.
    const Drawing thing = find(kProps, word);
    return thing ? thing : symbol(word);
}

}  // namespace art
