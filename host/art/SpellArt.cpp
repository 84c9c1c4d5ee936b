/*
 * Draws the weapons that spells bring: a crossbow, a cannon and a hammer. kFamilies ties words and
 * the size of a picture to each drawing, and spellFamily() finds the row for a name. The drawings
 * build up from back to front around the origin, so parts that should lie on top are painted last.
 * They leave the name unused and take it only to fit the table.
 */
#include "host/art/Drawings.h"
#include "host/art/Palette.h"

namespace art {

namespace {

constexpr Color kIron = hex(0x5d647f), kSteel = hex(0x9fb2c6);

// The machines are seen from behind, and aim upwards.

void crossbow(Painter& paint, const Name&) {
    // The outline runs round from the upper middle, right half first, and the left half repeats
    // the same points with x negated. A point moved on one side has to move on the other too.
    const Shape limbs = curve({{0, -74},
                               {52, -66},
                               {98, -26},
                               {112, 14},
                               {98, 8},
                               {74, -20},
                               {44, -44},
                               {0, -50},
                               {-44, -44},
                               {-74, -20},
                               {-98, 8},
                               {-112, 14},
                               {-98, -26},
                               {-52, -66}});
    paint.fill(both(stick({106, 8}, {0, 44}, 4)), hex(0xfff4de));
    paint.toy(limbs, kSteel, 4);
    paint.toy(roundBox({0, 20}, {38, 190}, 13), kWood, 4);
    paint.fill(roundBox({0, 8}, {10, 150}, 5), ink(kWood));
    paint.toy(roundBox({0, -54}, {56, 22}, 8), kGold, 4);
    paint.toy(roundBox({0, 48}, {48, 16}, 7), kGold, 4);
    paint.toy(stick({0, 40}, {0, -80}, 6), hex(0xe0b070), 3);
    paint.toy(polygon({{0, -118}, {15, -84}, {-15, -84}}).grown(2), hex(0xe8eef4), 3);
}

void cannon(Painter& paint, const Name&) {
    paint.toy(both(roundBox({74, 52}, {34, 118}, 15)), kWood, 4);
    paint.fill(both(roundBox({74, 52}, {34, 10}, 3)), ink(kWood));
    paint.toy(roundBox({0, 66}, {124, 30}, 9), hex(0x8a5530), 4);
    paint.toy(curve({{-34, -98}, {34, -98}, {42, 0}, {56, 70}, {40, 108}, {0, 118}, {-40, 108}, {-56, 70}, {-42, 0}}),
              kIron, 4);
    paint.toy(roundBox({0, 18}, {96, 18}, 8), kGold, 3);
    paint.toy(roundBox({0, -94}, {92, 32}, 14), mix(kIron, engine::kWhite, 0.2f), 4);
    paint.fill(oval({0, -100}, {30, 9}), hex(0x221a38));
}

/// Its head is in the middle, so that it falls where it is put.
void warHammer(Painter& paint, const Name&) {
    paint.toy(roundBox({0, 62}, {20, 128}, 9), kWood, 4);
    paint.fill(roundBox({0, 104}, {20, 26}, 5), ink(kWood));
    // With the head around the origin, the handle reaches down to 62 + 64 = 126. That is why the
    // picture is 260 high, 130 to each side, though little lies above the head.
    paint.toy(roundBox({0, 0}, {126, 66}, 14), kSteel, 5);
    paint.toy(both(roundBox({52, 0}, {24, 78}, 10)), kGold, 4);
    paint.toy(roundBox({0, 0}, {30, 66}, 4), mix(kSteel, engine::kWhite, 0.35f), 2);
}

constexpr Family kFamilies[] = {
    {"spell crossbow", {240, 250}, crossbow},
    {"spell cannon barrel", {200, 250}, cannon},
    {"spell hammer head", {260, 260}, warHammer},
};

}  // namespace

const Family* spellFamily(const Name& name) {
    return find(kFamilies, name);
}

}  // namespace art
