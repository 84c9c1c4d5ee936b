/*
 * Draws the signs of the screens, such as arrows, locks and clocks, and finds them by word. The
 * drawings paint shapes around the origin, with y growing downwards, and later calls cover earlier
 * ones, so the order of the calls is the order of the layers. sign() looks a word up in kSigns
 * through find() and hands back the function of the first row that holds it, or null. The drawings
 * keep no state of their own, so plain function pointers are enough for the table.
 */
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

// The star's colour is mixed from the metal's own, so a new metal needs no second colour.
// Symbols.h declares this function, so it has to stay outside the unnamed namespace.
void drawMedal(Painter& paint, Color metal) {
    paint.toy(both(polygon({{4, -44}, {26, -44}, {12, -4}, {-4, -8}})), hex(0x3f8df5));
    paint.toy(disc({0, 14}, 26), metal);
    paint.fill(star(5, 16, 8).moved({0, 14}), mix(metal, engine::kWhite, 0.75f));
}

namespace {

void redHeart(Painter& paint) {
    paint.toy(heart(), kRed);
    paint.fill(oval({-19, -18}, {8, 5}).turned(-14), faded(engine::kWhite, 0.8f));
}

void goldStar(Painter& paint) {
    paint.toy(star(5, 40, 20).grown(4).moved({0, 3}), kGold);
}

void experience(Painter& paint) {
    paint.toy(star(6, 38, 24).grown(4), hex(0x37c6e8));
    paint.at({0, 0}, 0.56f).fill(arrowUp(), engine::kWhite);
}

void trophy(Painter& paint) {
    paint.toy(disc({-24, -16}, 15).outline(7) + disc({24, -16}, 15).outline(7), kGold);
    paint.toy(roundBox({0, 22}, {10, 22}, 2) + roundBox({0, 36}, {38, 10}, 4), hex(0xe39a16));
    paint.toy(curve({{-26, -38}, {0, -38}, {26, -38}, {24, -8}, {0, 16}, {-24, -8}}), kGold);
    paint.fill(star(5, 12, 6).moved({0, -16}), hex(0xfff3b0));
}

void medal(Painter& paint) {
    drawMedal(paint, kGold);
}

void lock(Painter& paint) {
    // The ring lies between 11 and 20 units from its middle, and the legs, 9 wide around 15.5,
    // cover the same 11 to 20, so they meet without a step. The body's top is at 16 - 23 = -7, and
    // being painted later it hides the bottom of the ring.
    paint.toy((disc({0, -14}, 20) - disc({0, -14}, 11)) + both(roundBox({15.5f, -4}, {9, 22}, 1)), hex(0xb9c6d4));
    paint.toy(roundBox({0, 16}, {58, 46}, 10), kGold);
    paint.fill(disc({0, 11}, 7) + roundBox({0, 21}, {6, 18}, 3), ink(kGold));
}

void check(Painter& paint) {
    paint.toy(stick({-26, 4}, {-8, 24}, 15) + stick({-8, 24}, {30, -24}, 15), kGreen);
}

void cross(Painter& paint) {
    paint.toy(stick({-20, -20}, {20, 20}, 15) + stick({20, -20}, {-20, 20}, 15), engine::kWhite);
}

void plus(Painter& paint) {
    paint.toy(roundBox({0, 0}, {70, 24}, 7) + roundBox({0, 0}, {24, 70}, 7), kGreen);
}

void minus(Painter& paint) {
    paint.toy(roundBox({0, 0}, {70, 24}, 7), kRed);
}

void crown(Painter& paint) {
    paint.toy(polygon({{-36, 26}, {-40, -22}, {-18, -2}, {0, -34}, {18, -2}, {40, -22}, {36, 26}}).grown(2), kGold);
    paint.fill(disc({0, 14}, 6), kRed);
    paint.fill(both(disc({20, 15}, 5)), kBlue);
}

void arrow(Painter& paint) {
    paint.toy(arrowUp(), hex(0xffb52e));
}

void arrowLeft(Painter& paint) {
    // arrow() takes its painter by a non-const reference, which can't bind to a temporary, so the
    // turned painter needs a name.
    Painter turned = paint.at({0, 0}, 1, -90);
    arrow(turned);
}

void arrowRight(Painter& paint) {
    Painter turned = paint.at({0, 0}, 1, 90);
    arrow(turned);
}

void play(Painter& paint) {
    paint.toy(polygon({{-22, -32}, {34, 0}, {-22, 32}}).grown(3), engine::kWhite);
}

void arrowDown(Painter& paint) {
    Painter turned = paint.at({0, 0}, 1, 180);
    turned.toy(arrowUp(), kRed);
}

void gear(Painter& paint) {
    Shape teeth = disc({0, 0}, 27);
    // A bar is 80 long and runs through the middle, so it makes two teeth: turned by 0, 45, 90 and
    // 135 degrees, four bars give eight. They reach 40 out, 13 beyond the disc.
    for (int i = 0; i < 4; ++i) teeth = teeth + roundBox({0, 0}, {17, 80}, 4).turned(45.0f * static_cast<float>(i));
    // The hole is cut last, because a bar joined after it would fill it again.
    paint.toy(teeth - disc({0, 0}, 12), hex(0xc4d0dd));
}

void letter(Painter& paint) {
    paint.toy(roundBox({0, 0}, {80, 56}, 8), hex(0xfff4de));
    paint.fill(stick({-34, -20}, {0, 8}, 5) + stick({34, -20}, {0, 8}, 5), hex(0xd98f52));
}

void people(Painter& paint) {
    paint.toy(both(disc({23, -10}, 13) + oval({23, 24}, {20, 18})), hex(0x7fb6f2));
    paint.toy(disc({0, -16}, 16), hex(0xffd9b0));
    paint.toy(oval({0, 26}, {27, 22}), kBlue);
}

void clock(Painter& paint) {
    paint.toy(disc({0, 0}, 38), kRed);
    paint.fill(disc({0, 0}, 28), engine::kWhite);
    paint.fill(stick({0, 0}, {0, -19}, 6) + stick({0, 0}, {13, 6}, 6), hex(0x4a3358));
}

void note(Painter& paint) {
    paint.toy(oval({-18, 26}, {14, 11}) + oval({22, 18}, {14, 11}) + stick({-7, 24}, {-7, -30}, 6) +
                  stick({33, 16}, {33, -38}, 6) + stick({-7, -30}, {33, -38}, 12),
              hex(0xff6fae));
}

void cloud(Painter& paint) {
    paint.toy(disc({-20, 8}, 20) + disc({4, -8}, 25) + disc({26, 10}, 18) + roundBox({2, 17}, {64, 22}, 11),
              engine::kWhite);
}

void wayOut(Painter& paint) {
    paint.toy(roundBox({-10, 0}, {50, 78}, 7), kWood);
    paint.fill(roundBox({-10, 2}, {34, 62}, 4), hex(0x3a2450));
    // Turned by 90, the arrow points right. Its tip comes to about 12 + 0.62 * 36 = 34, past the
    // door's edge at -10 + 25 = 15, so it leads out.
    paint.at({12, 2}, 0.62f, 90).toy(arrowUp(), kYellow, 4);
}

void bubble(Painter& paint) {
    paint.toy(roundBox({0, -8}, {82, 56}, 22) + polygon({{-22, 16}, {4, 16}, {-24, 40}}).grown(1), engine::kWhite);
    paint.fill(disc({-20, -8}, 6) + disc({0, -8}, 6) + disc({20, -8}, 6), hex(0x6a5f92));
}

/// Waves without an answer.
void lostSignal(Painter& paint) {
    const Shape upwards = polygon({{0, 34}, {-70, -40}, {70, -40}});
    // The rings share their middle with the lower tip of the wedge, so the cut leaves three arcs
    // that fan out from one point.
    for (const float radius : {62.0f, 40.0f, 18.0f})
        paint.toy(disc({0, 34}, radius).outline(11) & upwards, engine::kWhite);
    paint.toy(stick({-34, 36}, {36, -34}, 9), kRed);
}

void letterI(Painter& paint) {
    paint.toy(disc({0, -28}, 10) + roundBox({0, 14}, {18, 50}, 7), engine::kWhite);
}

void again(Painter& paint) {
    const Shape arc = disc({0, 2}, 28).outline(13) - polygon({{0, 2}, {60, -50}, {60, 12}});
    // The base of the arrowhead runs from 12 to 44, so its middle is at 28, the radius of the
    // ring: the head sits squarely on the end of the arc.
    paint.toy(arc + polygon({{12, 2}, {44, 2}, {30, -22}}).grown(1), kGreen);
}

void list(Painter& paint) {
    paint.toy(roundBox({0, 0}, {64, 80}, 9), hex(0xfff4de));
    paint.toy(roundBox({0, -38}, {30, 13}, 5), kWood, 2);
    for (float y : {-16.0f, 4.0f, 24.0f}) {
        paint.fill(disc({-18, y}, 5), kGreen);
        paint.fill(stick({-4, y}, {20, y}, 6), hex(0xc9a67a));
    }
}

void flag(Painter& paint) {
    paint.toy(oval({0, 34}, {38, 11}), kGreen);
    paint.toy(roundBox({-14, -2}, {7, 76}, 3), kWood, 2);
    paint.toy(polygon({{-10, -38}, {34, -24}, {-10, -6}}).grown(2), kRed);
}

// Rows are tried from the top and the first match wins, so a word that stood in two rows would
// reach only the upper one. Words match whole and letter for letter: correcting "tropy" would
// change which names find the trophy.
constexpr Symbol kSigns[] = {
    {"heart hp", redHeart},
    {"star score", goldStar},
    {"exp", experience},
    {"trophy tropy", trophy},
    {"medal rank", medal},
    {"lock", lock},
    {"check", check},
    {"close cancel x", cross},
    {"plus heal", plus},
    {"minus", minus},
    {"crown league", crown},
    {"arrow up upgrade", arrow},
    {"left", arrowLeft},
    {"right next", arrowRight},
    {"down", arrowDown},
    {"video", play},
    {"setting", gear},
    {"mail notice mailbox", letter},
    {"guild friend", people},
    {"timer turn time", clock},
    {"note sound", note},
    {"smoke cloud", cloud},
    {"exit leave", wayOut},
    {"chat", bubble},
    {"adventure episode", flag},
    {"wifi", lostSignal},
    {"info", letterI},
    {"replay retry", again},
    {"daily quest list record mission", list},
};

}  // namespace

Drawing sign(std::string_view word) {
    return find(kSigns, word);
}

}  // namespace art
