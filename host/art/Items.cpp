/*
 * Draws small pictures of things, such as weapons, potions and food, around the origin, with y
 * growing downwards. Parts go on from back to front, so a later call covers an earlier one. kItems
 * ties the drawings to words, and item looks a word up there. Helpers such as key and flask take a
 * colour, so thin wrappers give them the plain form the table needs; drawChest is open to other
 * units as well.
 */
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

void drawChest(Painter& paint, Color color) {
    paint.toy(roundBox({0, 16}, {80, 42}, 7), color);
    // The lid reaches down to about y = -3 and the box up to -5, so no gap shows. Bands and lock
    // come after both and cross the seam.
    paint.toy(curve({{-40, -4}, {-36, -26}, {0, -34}, {36, -26}, {40, -4}, {0, -3}}), mix(color, engine::kWhite, 0.2f));
    paint.toy(both(roundBox({26, 2}, {9, 66}, 2)), kGold, 2);
    paint.toy(roundBox({0, 2}, {20, 22}, 5), kGold);
    paint.fill(disc({0, 0}, 4) + roundBox({0, 5}, {4, 9}, 1), ink(kGold));
}

namespace {

void coin(Painter& paint) {
    paint.toy(disc({0, 0}, 40), kGold);
    paint.fill(disc({0, 0}, 28), {hex(0xe39a16), hex(0xffc83a)});
    paint.fill(star(5, 21, 10).grown(2), {hex(0xfff3b0), hex(0xffd95c)});
}

void gem(Painter& paint) {
    const Shape stone = polygon({{-24, -32}, {24, -32}, {42, -6}, {0, 40}, {-42, -6}}).grown(2);
    paint.toy(stone, hex(0xc05cff));
    // The facets share corners, such as {-14, -8}; move a corner in each of them, or the stone
    // behind shows through. The left one is whiter, 0.45 against 0.22, as if lit from there.
    paint.fill(polygon({{-14, -8}, {14, -8}, {0, 34}}), {hex(0xe9b8ff), hex(0xb14cf4)});
    paint.fill(polygon({{-22, -30}, {0, -30}, {-14, -8}, {-38, -8}}), faded(engine::kWhite, 0.45f));
    paint.fill(polygon({{0, -30}, {22, -30}, {14, -8}, {-14, -8}}), faded(engine::kWhite, 0.22f));
}

void key(Painter& paint, Color metal) {
    Painter tilted = paint.at({0, 0}, 1, 40);
    // The hole is cut out of the disc before the shaft is added. The shaft begins at y = -11,
    // below the hole, which ends at -17.
    tilted.toy((disc({0, -24}, 18) - disc({0, -24}, 7)) + roundBox({0, 16}, {9, 54}, 3) +
                   roundBox({9, 34}, {16, 8}, 2) + roundBox({8, 20}, {12, 8}, 2),
               metal);
}

void goldKey(Painter& paint) {
    key(paint, kGold);
}

void sword(Painter& paint) {
    Painter tilted = paint.at({0, 0}, 1, 40);
    tilted.toy(polygon({{-8, 14}, {-8, -34}, {0, -46}, {8, -34}, {8, 14}}), hex(0xcfe0ee));
    tilted.toy(roundBox({0, 18}, {36, 9}, 4), kGold);
    tilted.toy(roundBox({0, 33}, {9, 22}, 4), kWood);
}

void bow(Painter& paint) {
    Painter tilted = paint.at({-4, 4}, 1, -45);
    tilted.fill(stick({-6, -38}, {-6, 38}, 2), hex(0xf4ead8));
    // Two shifted discs leave a crescent 10 thick at the middle, from x = 10 to 20. The box cuts
    // it off at x = -6, where the string stands; the outer disc reaches about 38.8 up and down
    // there, which is why the string ends at 38.
    tilted.toy((disc({-22, 0}, 42) - disc({-28, 0}, 38)) & roundBox({12, 0}, {36, 90}, 0), kWood);
    tilted.toy(stick({-20, 0}, {34, 0}, 4) + polygon({{46, 0}, {32, -9}, {32, 9}}), hex(0xe8eef4), 2);
}

void staff(Painter& paint) {
    Painter tilted = paint.at({0, 0}, 1, 30);
    tilted.toy(roundBox({0, 12}, {8, 62}, 4), kWood);
    tilted.toy(disc({0, -28}, 15), hex(0x57d0ff));
}

void hammer(Painter& paint) {
    Painter tilted = paint.at({0, 0}, 1, 35);
    tilted.toy(roundBox({0, 12}, {10, 64}, 4), kWood);
    tilted.toy(roundBox({0, -22}, {62, 30}, 7), hex(0x9fb2c6));
}

void mushroom(Painter& paint) {
    paint.toy(roundBox({0, 20}, {30, 38}, 12), hex(0xfff0d6));
    // The cap comes after the stem and hides its top.
    paint.toy(curve({{0, -38}, {32, -22}, {40, 4}, {0, 8}, {-40, 4}, {-32, -22}}), kRed);
    paint.fill(disc({-16, -12}, 7) + disc({10, -22}, 6) + disc({20, -6}, 5), engine::kWhite);
}

void skull(Painter& paint) {
    paint.toy(oval({0, -8}, {36, 32}) + roundBox({0, 24}, {38, 28}, 8), hex(0xf6efe2));
    paint.fill(both(oval({14, -4}, {10, 11})) + polygon({{0, 8}, {6, 18}, {-6, 18}}).grown(1), hex(0x4a3358));
    paint.fill(both(stick({6, 28}, {6, 37}, 3)), hex(0xa695a0));
}

void bomb(Painter& paint) {
    // Fuse, neck and body go on in this order, so each hides the foot of the one before. The spark
    // sits at the fuse's upper end and has to move with it.
    paint.fill(stick({18, -26}, {30, -38}, 6), kWood);
    paint.toy(roundBox({15, -23}, {20, 14}, 3).turned(0), hex(0x6a6f86));
    paint.toy(disc({-4, 8}, 33), hex(0x4b4f6b));
    paint.fill(oval({-16, -6}, {9, 6}).turned(0), faded(engine::kWhite, 0.75f));
    paint.glow(disc({31, -39}, 3), 12, hex(0xffb52e));
    paint.fill(star(6, 11, 5).moved({31, -39}), {hex(0xfff6c0), hex(0xffa32e)});
}

void flask(Painter& paint, Color liquid) {
    const Shape glass = disc({0, 14}, 28) + roundBox({0, -20}, {20, 34}, 4);
    paint.toy(glass, hex(0xdff3ff));
    // The box starts at y = 6 and so sets the level of the liquid. The disc of 23 inside the glass
    // of 28 leaves a wall of 5.
    paint.fill(disc({0, 14}, 23) & roundBox({0, 26}, {60, 40}, 0), {liquid, mix(liquid, ink(liquid), 0.3f)});
    paint.fill(disc({-7, 20}, 4) + disc({8, 14}, 3), faded(engine::kWhite, 0.6f));
    paint.toy(roundBox({0, -37}, {22, 12}, 4), kWood);
}

void potion(Painter& paint) {
    flask(paint, hex(0xff5a7d));
}

void poison(Painter& paint) {
    flask(paint, hex(0x8bdc3c));
}

void shield(Painter& paint) {
    const Shape form = curve({{0, -42}, {30, -34}, {34, -4}, {20, 26}, {0, 42}, {-20, 26}, {-34, -4}, {-30, -34}});
    paint.toy(form, hex(0xdfe7f0));
    // Shrinking the same form by 8 leaves a rim that follows the outline, even when its points are
    // changed.
    paint.fill(form.grown(-8), {hex(0x5ab4ff), hex(0x2c74d8)});
    paint.fill(star(5, 17, 8).moved({0, -2}).grown(1), hex(0xffe27a));
}

void chest(Painter& paint) {
    drawChest(paint, hex(0xb86b35));
}

void gift(Painter& paint) {
    paint.toy(roundBox({0, 14}, {68, 50}, 6), hex(0x8a63f2));
    paint.toy(roundBox({0, -14}, {78, 18}, 5), hex(0xa582ff));
    paint.toy(roundBox({0, 6}, {14, 62}, 2), kGold, 2);
    paint.toy(both(oval({13, -32}, {14, 9}).turned(0)), kGold, 2);
    paint.fill(star(4, 8, 4).moved({-22, 16}) + star(4, 8, 4).moved({22, 16}), hex(0xe0d2ff));
}

void apple(Painter& paint) {
    paint.fill(stick({2, -22}, {6, -40}, 5), kWood);
    paint.toy(curve({{8, -34}, {26, -42}, {32, -30}, {16, -26}}), kGreen, 2);
    // The half reaches past the middle to x = -10, so it overlaps its mirror image and leaves no
    // seam.
    paint.toy(both(curve({{0, -20}, {20, -26}, {36, -8}, {32, 18}, {16, 36}, {0, 32}, {-10, 10}})), kRed);
    paint.fill(oval({-18, -6}, {6, 9}), faded(engine::kWhite, 0.6f));
}

void water(Painter& paint) {
    paint.toy(drop(), kBlue);
}

void fire(Painter& paint) {
    paint.toy(flame(), hex(0xff7a2e));
    // The same flame, shrunk by 10 and moved down by 8, so that the bright core sits near the
    // foot.
    paint.fill(flame().turned(6).grown(-10).moved({1, 8}), {hex(0xffe98a), hex(0xffc23a)});
}

void lightning(Painter& paint) {
    paint.toy(bolt(), hex(0xffe14d));
}

void greenLeaf(Painter& paint) {
    paint.toy(leaf(), kGreen);
    paint.fill(stick({8, -22}, {-4, 26}, 3), ink(kGreen));
}

void ice(Painter& paint) {
    // Each arm runs through the centre, so three of them, at 0, 60 and 120 degrees, make six
    // points.
    for (int i = 0; i < 3; ++i) {
        Painter arm = paint.at({0, 0}, 1, 60.0f * static_cast<float>(i));
        arm.toy(stick({0, -38}, {0, 38}, 7) + both(stick({0, -24}, {10, -34}, 6) + stick({0, 24}, {10, 34}, 6)),
                hex(0xa8e6ff), 2);
    }
}

void ring(Painter& paint) {
    paint.toy(disc({0, 10}, 26).outline(10), kGold);
    // The stone reaches down to y = -8 and the band up to about -16, so the stone, drawn later,
    // sits on it.
    paint.toy(polygon({{-12, -34}, {12, -34}, {18, -24}, {0, -8}, {-18, -24}}).grown(1), hex(0x59d8ff));
}

void lamp(Painter& paint) {
    paint.toy(disc({-32, 4}, 13).outline(6), kGold);
    // The spout's tip is at {44, -20}; the smoke in HeroForms.cpp starts close to it, at {40,
    // -27}.
    paint.toy(curve({{-30, 2}, {0, -10}, {24, 0}, {44, -20}, {36, 8}, {14, 26}, {-16, 26}}), kGold);
    paint.toy(roundBox({0, 32}, {40, 9}, 4), kGold);
    paint.toy(oval({0, -12}, {16, 9}) + disc({0, -24}, 5), hex(0x4a9cf0));
}

void meat(Painter& paint) {
    paint.toy(stick({8, 10}, {30, 32}, 11) + disc({34, 28}, 8) + disc({27, 36}, 8), hex(0xfff4de));
    paint.toy(oval({-8, -8}, {34, 25}).turned(45), hex(0xc7703a));
    paint.fill(oval({-18, -20}, {9, 5}).turned(-12), faded(engine::kWhite, 0.5f));
}

void pumpkin(Painter& paint) {
    paint.toy(roundBox({0, -32}, {10, 18}, 4), kGreen);
    paint.toy(both(oval({18, 4}, {24, 30})) + oval({0, 4}, {18, 32}), hex(0xff8f2b));
    paint.fill(both(polygon({{8, 0}, {24, 0}, {16, -14}})) + polygon({{-22, 12}, {22, 12}, {0, 26}}), hex(0x5a2a1a));
}

void card(Painter& paint) {
    Painter tilted = paint.at({0, 0}, 1, 8);
    tilted.toy(roundBox({0, 0}, {56, 80}, 8), hex(0xfffaf0));
    tilted.at({0, 2}, 0.5f).fill(heart(), kRed);
}

void cannon(Painter& paint) {
    paint.at({2, -6}, 1, -18).toy(roundBox({0, 0}, {74, 34}, 12) + roundBox({36, 0}, {12, 42}, 4), hex(0x5d647f));
    paint.toy(disc({-14, 20}, 19), kWood);
    paint.fill(disc({-14, 20}, 8), hex(0xffd08a));
}

void rocket(Painter& paint) {
    // The launch pad in HeroForms.cpp turns this tilt back with -35, so both must change together.
    Painter tilted = paint.at({0, 0}, 1, 35);
    tilted.toy(flame().turned(180).grown(-12).moved({0, 38}), hex(0xffa32e), 2);
    // Flame and fins go on before the body, which covers where they begin: the fins start at x =
    // 8, while the body reaches to about 15 on either side.
    tilted.toy(both(polygon({{8, 8}, {26, 30}, {8, 28}}).grown(2)), kRed);
    tilted.toy(curve({{0, -44}, {16, -22}, {15, 24}, {0, 28}, {-15, 24}, {-16, -22}}), hex(0xf2f5fa));
    tilted.toy(disc({0, -10}, 7), kBlue, 2);
}

void paw(Painter& paint) {
    paint.toy(oval({0, 16}, {22, 18}), kWood);
    paint.toy(both(disc({12, -16}, 10) + disc({29, 0}, 9)), kWood);
}

void tome(Painter& paint) {
    paint.toy(roundBox({0, 0}, {66, 78}, 8), hex(0x7a4fd0));
    paint.fill(roundBox({29, 0}, {6, 66}, 2), hex(0xfff4de));
    paint.fill(star(4, 22, 8).moved({-3, 0}), kGold);
}

void bag(Painter& paint) {
    // The handle is a full ring whose lower part the bag hides.
    paint.toy(disc({0, -18}, 18).outline(7), kWood);
    paint.toy(curve({{-28, -14}, {0, -17}, {28, -14}, {38, 34}, {0, 40}, {-38, 34}}), hex(0xffa63a));
    paint.at({0, 13}, 0.4f).toy(star(5, 40, 20).grown(4), kYellow, 5);
}

void helmet(Painter& paint) {
    paint.toy(curve({{-4, -28}, {8, -44}, {30, -40}, {24, -22}, {6, -22}}), kRed);
    paint.toy(curve({{-34, 30}, {-36, -10}, {0, -34}, {36, -10}, {34, 30}, {0, 36}}), hex(0xc3d0de));
    paint.fill(roundBox({0, 4}, {50, 11}, 5) + roundBox({0, 18}, {10, 34}, 4), hex(0x3a2f5f));
}

// One entry lists several words, parted by spaces, for the same drawing. Odd spellings such as
// lighting, portion and inventroy are there to be matched as well: HeroLooks.cpp gives some heroes
// the item "lighting", so tidying that word away would cost them their entry here.
constexpr Symbol kItems[] = {
    {"gold coin", coin},
    {"gem", gem},
    {"key", goldKey},
    {"sword atk attack combo", sword},
    {"bow archer", bow},
    {"staff magic", staff},
    {"hammer", hammer},
    {"mushroom mush", mushroom},
    {"skull curse die dead", skull},
    {"bomb meteo", bomb},
    {"potion portion", potion},
    {"poison", poison},
    {"shield guard", shield},
    {"chest killchest inventory inventroy", chest},
    {"box pack item gift", gift},
    {"apple", apple},
    {"water", water},
    {"fire rage burn", fire},
    {"sk skill lighting lightning electric", lightning},
    {"leaf", greenLeaf},
    {"ice", ice},
    {"ring", ring},
    {"lamp", lamp},
    {"meat food", meat},
    {"pumpkin", pumpkin},
    {"card", card},
    {"cannon", cannon},
    {"rocket", rocket},
    {"paw", paw},
    {"spell story", tome},
    {"shop", bag},
    {"helmet hero", helmet},
};

}  // namespace

Drawing item(std::string_view word) {
    return find(kItems, word);
}

}  // namespace art
