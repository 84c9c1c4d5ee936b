/*
 * Draws a character out of a Look, layer upon layer, in a space 100 high with the origin at its
 * middle and y growing downwards. drawFigure() paints a shadow, the body, the head and then the
 * thing in its hand, while drawHead() paints the head alone and larger. Both go through head(),
 * which works around the head's own middle, so place and scale lie with the caller. No state is
 * kept between calls: whatever is painted later covers what came before, and that order is what
 * makes ears, hair and hats fit together.
 */
#include "host/art/Figure.h"

#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

constexpr Color kEye = hex(0x3a2450), kBlush = hex(0xff8f8f);

// The head is an oval 30 x 27 around the origin.
Shape skull() {
    // Masks and a mummy's bandages are cut to this oval as well, so they change with it.
    return oval({0, 0}, {30, 27});
}

// Goes under the head, which hides the middle of these shapes and leaves what sticks out at the
// sides: long hair is drawn out to x 36 where the skull ends at 30. Styles that aren't named here
// have nothing behind the head.
void hairBehind(Painter& paint, const Look& look) {
    if (look.hair == Hair::Long) {
        paint.soft(curve({{0, -32}, {30, -20}, {36, 14}, {30, 40}, {0, 34}, {-30, 40}, {-36, 14}, {-30, -20}}),
                   look.hairColor);
    } else if (look.hair == Hair::Tails) {
        paint.soft(both(curve({{24, -18}, {46, -22}, {52, 4}, {42, 28}, {34, 10}})), look.hairColor);
    } else if (look.hair == Hair::Curly) {
        paint.soft(both(disc({16, -20}, 18) + disc({30, -2}, 14)) + disc({0, -26}, 16), look.hairColor);
    }
}

// Goes over the face, so a fringe has to end above the eyes. A human's reach up to y -4, from a
// centre at 3 with a half height of 7, and the inner corners of these outlines stay at -6 or
// higher.
void hairInFront(Painter& paint, const Look& look) {
    const Color color = look.hairColor;
    switch (look.hair) {
        case Hair::None:
            return;
        case Hair::Short:
        case Hair::Tails:
            return paint.soft(
                curve(
                    {{-31, 2}, {-32, -18}, {-14, -33}, {12, -33}, {32, -18}, {31, 2}, {22, -8}, {6, -15}, {-12, -10}}),
                color);
        case Hair::Long:
            return paint.soft(
                curve(
                    {{-32, 10}, {-33, -16}, {-14, -33}, {14, -33}, {33, -16}, {32, 10}, {24, -6}, {2, -20}, {-24, -6}}),
                color);
        case Hair::Spiky:
            return paint.soft(polygon({{-30, 2},
                                       {-40, -14},
                                       {-29, -17},
                                       {-30, -36},
                                       {-14, -29},
                                       {-2, -46},
                                       {10, -30},
                                       {28, -38},
                                       {28, -18},
                                       {40, -12},
                                       {30, 2},
                                       {20, -11},
                                       {10, -6},
                                       {0, -14},
                                       {-10, -6},
                                       {-20, -12}})
                                  .grown(1.5f),
                              color);
        case Hair::Mohawk:
            return paint.soft(curve({{-9, -16}, {-14, -38}, {-4, -50}, {10, -48}, {14, -34}, {8, -16}}), color);
        case Hair::Curly:
            return paint.soft(disc({-14, -20}, 9) + disc({0, -23}, 10) + disc({14, -20}, 9), color);
        case Hair::Slick:
            return paint.soft(
                polygon(
                    {{-31, 2}, {-30, -18}, {-12, -31}, {12, -31}, {30, -18}, {31, 2}, {23, -12}, {0, -10}, {-23, -12}})
                    .grown(1.5f),
                color);
    }
}

// Comes last and covers hair and ears without removing them. Many hats take the colour of the
// clothes, and their places are the same for whatever kind of head is below.
void hat(Painter& paint, const Look& look) {
    const Color color = look.cloth;
    switch (look.hat) {
        case Hat::None:
            return;
        case Hat::Helmet:
            paint.toy(curve({{-33, -4}, {-31, -24}, {0, -38}, {31, -24}, {33, -4}, {0, -12}}), hex(0xc3d0de));
            paint.toy(roundBox({0, -22}, {9, 26}, 4), color, 2);
            return;
        case Hat::Wizard:
            paint.toy(curve({{-22, -14}, {-12, -36}, {12, -56}, {8, -38}, {22, -14}}), color);
            paint.toy(oval({0, -14}, {40, 8}), color);
            return paint.fill(star(5, 6, 3).moved({0, -26}), kGold);
        case Hat::Hood:
            return paint.toy(curve({{-35, 14},
                                    {-36, -14},
                                    {-14, -38},
                                    {4, -44},
                                    {20, -36},
                                    {36, -14},
                                    {35, 14},
                                    {26, 8},
                                    {20, -12},
                                    {0, -19},
                                    {-20, -12},
                                    {-26, 8}}),
                             color);
        case Hat::Crown:
            return paint.at({0, -32}, 0.5f)
                .toy(polygon({{-36, 20}, {-40, -22}, {-18, -4}, {0, -32}, {18, -4}, {40, -22}, {36, 20}}).grown(2),
                     kGold, 5);
        case Hat::Cap:
            paint.toy(curve({{-31, -8}, {-26, -28}, {0, -36}, {26, -28}, {31, -8}, {0, -13}}), color);
            return paint.toy(oval({12, -10}, {30, 6}), color);
        case Hat::Band:
            paint.toy(polygon({{28, -14}, {46, -22}, {42, -8}, {48, 2}, {28, -8}}).grown(1), color, 2);
            return paint.toy(roundBox({0, -14}, {62, 8}, 3), color, 2);
        case Hat::Horns:
            return paint.toy(both(curve({{14, -24}, {24, -34}, {26, -50}, {38, -34}, {28, -18}})), hex(0xfff0d6));
        case Hat::TopHat:
            paint.toy(roundBox({0, -34}, {38, 30}, 4), hex(0x45405e));
            paint.fill(roundBox({0, -25}, {38, 7}, 0), color);
            return paint.toy(oval({0, -20}, {32, 5}), hex(0x45405e));
        case Hat::Halo:
            return paint.toy(oval({0, -42}, {22, 7}).outline(5), hex(0xfff07a), 2);
        case Hat::Goggles:
            paint.fill(roundBox({0, -17}, {60, 6}, 2), ink(kWood));
            return paint.toy(both(disc({11, -18}, 10)), hex(0x7fe3ff));
        case Hat::Feather:
            paint.toy(curve({{18, -24}, {30, -48}, {46, -52}, {40, -32}, {26, -18}}), kRed, 2);
            return paint.toy(curve({{-38, -10}, {-22, -32}, {10, -36}, {30, -20}, {36, -10}, {0, -15}}), color);
        case Hat::Turban:
            paint.toy(oval({0, -22}, {32, 17}), color);
            return paint.toy(disc({0, -18}, 6), kGold, 2);
        case Hat::Bow:
            paint.toy(both(curve({{2, -30}, {20, -42}, {24, -28}, {20, -18}})), color);
            return paint.toy(disc({0, -30}, 5), color, 2);
        case Hat::Mask:
            // The box has its lower corners near {25, 26}, where the skull is only about 8 wide to
            // each side; the cut keeps them from standing out beyond the chin.
            paint.toy(roundBox({0, 16}, {50, 20}, 8) & skull(), color, 0);
            return paint.toy(roundBox({0, -16}, {60, 12}, 4), color, 2);
        case Hat::Leaf:
            for (float angle : {-40.0f, 40.0f, 0.0f})
                paint.at({0, -26}, 0.5f, angle).toy(leaf().moved({0, -20}), kGreen, 4);
            return;
    }
}

// Painted before the head, which covers their inner parts, so these shapes may reach well under
// it. Human, Skull, Mummy, Golem and Tree end in the default and get nothing.
void ears(Painter& paint, const Look& look) {
    switch (look.kind) {
        case Kind::Panda:
            return paint.soft(both(disc({23, -22}, 11)), hex(0x453a52));
        case Kind::Wolf:
            return paint.soft(both(polygon({{8, -20}, {26, -46}, {32, -10}}).grown(2)), look.skin);
        case Kind::Monkey:
            return paint.soft(both(disc({30, 0}, 11)), hex(0xf3c79a));
        case Kind::Ogre:
        case Kind::Imp:
            return paint.soft(both(polygon({{24, -8}, {50, -16}, {30, 12}}).grown(2)), look.skin);
        case Kind::Dragon:
            paint.soft(both(polygon({{28, -8}, {48, -18}, {44, 0}, {48, 12}, {28, 10}}).grown(1)), kGold);
            return paint.toy(both(curve({{12, -22}, {18, -36}, {30, -48}, {30, -32}, {24, -16}})), hex(0xfff0d6));
        case Kind::Lion: {
            Shape mane = disc({0, 0}, 34);
            // Twelve tufts in steps of 0.524, a twelfth of a full turn in radians, close the
            // circle. Neighbours lie about 17 apart on a radius of 33 and are 18 wide, so they
            // touch; their tips reach 42, well beyond the skull.
            for (int i = 0; i < 12; ++i) mane = mane + disc(Vec2{std::sin(0.524f * i), std::cos(0.524f * i)} * 33, 9);
            return paint.soft(mane, look.hairColor);
        }
        case Kind::Pig:
            return paint.soft(both(polygon({{10, -22}, {28, -38}, {30, -14}}).grown(2)), look.skin);
        case Kind::Chicken:
            return paint.toy(disc({-8, -28}, 8) + disc({2, -33}, 9) + disc({11, -27}, 7), kRed);
        case Kind::Spirit:
            // The flame takes the hair's colour, as do the lion's mane and the eyes of Skull and
            // Golem, so hairColor matters for these even with Hair::None.
            return paint.soft(flame().moved({0, -22}), look.hairColor);
        case Kind::Robot:
            paint.fill(stick({0, -26}, {0, -40}, 4), ink(look.skin));
            return paint.toy(disc({0, -42}, 6) + both(roundBox({31, 0}, {10, 18}, 4)), kRed, 2);
        default:
            return;
    }
}

void plainEyes(Painter& paint, float apart = 12, float y = 3) {
    paint.fill(both(oval({apart, y}, {5.2f, 7})), kEye);
    // The glints sit up and to the right in both eyes, as from a single light, which is why they
    // are written out instead of mirrored with both().
    paint.fill(disc({-apart + 1.8f, y - 2.5f}, 2.1f) + disc({apart + 1.8f, y - 2.5f}, 2.1f), engine::kWhite);
}

void grin(Painter& paint, float y, float width) {
    // The box begins at y and keeps the lower half of the oval. With y 14 and width 4.5 the oval
    // spans 10.4 to 17.6, and the mouth 14 to 17.6.
    const Shape smile = oval({0, y}, {width, width * 0.8f}) & roundBox({0, y + 10}, {60, 20}, 0);
    paint.fill(smile, hex(0x8c2f4a));
}

void muzzle(Painter& paint, Color fur, Color nose) {
    paint.fill(oval({0, 14}, {14, 10}), fur);
    paint.fill(oval({0, 9}, {5, 3.6f}), nose);
    paint.fill(both(stick({0, 15}, {5, 18}, 2)), nose);
}

// There is no default, so a new Kind needs a case of its own here or its head stays blank, whereas
// ears() and headShape() fall back by themselves. Within a case, features are painted from the
// back to the front.
void face(Painter& paint, const Look& look) {
    const Color dark = ink(look.skin);
    switch (look.kind) {
        case Kind::Human:
            plainEyes(paint);
            paint.fill(both(oval({20, 13}, {5, 3})), faded(kBlush, 0.6f));
            return grin(paint, 14, 4.5f);
        case Kind::Skull:
            paint.fill(both(oval({12, 2}, {9, 10})) + polygon({{0, 10}, {4, 17}, {-4, 17}}), hex(0x3a2450));
            paint.fill(both(disc({12, 3}, 3.5f)), look.hairColor);
            return paint.fill(both(stick({4, 21}, {4, 26}, 2)), hex(0x8a7a90));
        case Kind::Robot:
            paint.fill(roundBox({0, 2}, {46, 20}, 9), hex(0x27304c));
            paint.fill(both(roundBox({10, 2}, {9, 9}, 4)), hex(0x62f0ff));
            return paint.fill(roundBox({0, 18}, {16, 4}, 2), dark);
        case Kind::Panda:
            // Dark patch, then white, then pupil: another order would hide the smaller ovals under
            // the larger.
            paint.fill(both(oval({12, 3}, {10, 11}).turned(0)), hex(0x453a52));
            paint.fill(both(oval({11, 3}, {4.5f, 6})), engine::kWhite);
            paint.fill(both(oval({11, 4}, {3, 4})), kEye);
            return muzzle(paint, engine::kWhite, hex(0x453a52));
        case Kind::Wolf:
            plainEyes(paint, 13, 0);
            return muzzle(paint, mix(look.skin, engine::kWhite, 0.6f), kEye);
        case Kind::Lion:
            plainEyes(paint, 12, 0);
            return muzzle(paint, mix(look.skin, engine::kWhite, 0.6f), hex(0x8a4a2a));
        case Kind::Monkey:
            paint.fill(both(disc({10, 0}, 13)) + oval({0, 14}, {20, 11}), hex(0xf3c79a));
            plainEyes(paint, 10, 0);
            return grin(paint, 14, 6);
        case Kind::Ogre:
        case Kind::Imp:
            plainEyes(paint, 12, 2);
            paint.fill(both(stick({6, -8}, {19, -13}, 4)), dark);
            paint.fill(stick({-9, 16}, {9, 16}, 3.5f), dark);
            return paint.fill(both(polygon({{5, 16}, {11, 16}, {8, 8}})), engine::kWhite);
        case Kind::Spirit:
            paint.fill(both(oval({12, 3}, {6, 7})), hex(0xfffbd0));
            paint.fill(both(oval({12, 4}, {3, 4.5f})), dark);
            return grin(paint, 14, 7);
        case Kind::Mummy:
            // Each bandage rises by 4 from left to right. The cut is needed low on the face: at
            // the left end of the last one, y 20, the skull is about 20 wide to a side, but the
            // strip goes out to 24.
            for (float y : {-14.0f, 10.0f, 18.0f})
                paint.fill(stick({-24, y + 2}, {24, y - 2}, 2.5f) & skull(), hex(0xc9b48e));
            paint.fill(roundBox({0, 0}, {50, 13}, 6), hex(0x3a2450));
            return paint.fill(both(disc({11, 0}, 4)), hex(0xc6ff5a));
        case Kind::Dragon:
            plainEyes(paint, 14, -2);
            paint.fill(oval({0, 14}, {19, 10}), mix(look.skin, engine::kWhite, 0.35f));
            paint.fill(both(oval({6, 9}, {2.4f, 1.8f})), dark);
            return paint.fill(stick({-11, 17}, {11, 17}, 2.5f) + both(polygon({{6, 17}, {11, 17}, {8, 23}})),
                              engine::kWhite);
        case Kind::Pig:
            plainEyes(paint, 15, -2);
            paint.soft(oval({0, 10}, {12, 9}), ripe(look.skin), 1.5f);
            return paint.fill(both(oval({4, 10}, {2, 3.5f})), dark);
        case Kind::Chicken:
            plainEyes(paint, 13, 0);
            paint.toy(polygon({{-8, 7}, {8, 7}, {0, 18}}).grown(1), hex(0xffa32e), 2);
            return paint.fill(disc({0, 22}, 4), kRed);
        case Kind::Golem:
            paint.fill(both(roundBox({12, 0}, {13, 10}, 3)), hex(0x2c2440));
            paint.fill(both(disc({12, 0}, 3.5f)), look.hairColor);
            paint.fill(stick({-24, -18}, {-12, -10}, 2.5f) + stick({-12, -10}, {-14, -4}, 2.5f), dark);
            return paint.fill(roundBox({0, 16}, {24, 5}, 2), dark);
        case Kind::Tree:
            plainEyes(paint, 11, 2);
            paint.fill(stick({-20, -16}, {-16, -6}, 2.5f) + stick({20, 12}, {18, 20}, 2.5f), dark);
            return grin(paint, 13, 5);
    }
}

// Hair and hats are laid out for the skull's oval of 30 x 27 and don't learn which shape was used,
// so a new shape has to keep close to those measures.
Shape headShape(Kind kind) {
    switch (kind) {
        case Kind::Robot:
            return roundBox({0, 0}, {58, 50}, 15);
        case Kind::Golem:
            return polygon({{-24, -25}, {20, -27}, {30, -8}, {27, 20}, {8, 27}, {-24, 24}, {-31, 0}}).grown(2);
        case Kind::Skull:
            return oval({0, -3}, {30, 25}) + roundBox({0, 19}, {34, 18}, 6);
        case Kind::Tree:
            return roundBox({0, 0}, {52, 54}, 14);
        default:
            return skull();
    }
}

void head(Painter& paint, const Look& look) {
    hairBehind(paint, look);
    ears(paint, look);
    // Comes after the back hair and the ears, so that it hides their roots, and before the face,
    // which it would otherwise cover.
    paint.soft(headShape(look.kind), look.skin);
    face(paint, look);
    hairInFront(paint, look);
    hat(paint, look);
}

void body(Painter& paint, const Look& look) {
    // Boots and belt share a colour mixed from that of the clothes, so a Look needn't name one.
    const Color boots = mix(ink(look.cloth), kWood, 0.4f);
    paint.soft(both(roundBox({8, 44}, {13, 10}, 5)), boots);
    paint.soft(curve({{-13, 14}, {0, 11}, {13, 14}, {19, 38}, {0, 42}, {-19, 38}}), look.cloth);
    paint.fill(roundBox({0, 31}, {31, 5}, 2), boots);
    paint.fill(roundBox({0, 31}, {7, 7}, 2), kGold);
    paint.soft(both(disc({20, 28}, 6.5f)), look.skin);
}

}  // namespace

void drawFigure(Painter& paint, const Look& look) {
    paint.glow(roundBox({0, 46}, {48, 6}, 3), 5, faded(hex(0x1c1030), 0.5f));
    body(paint, look);
    // At this scale the chin comes to 27 * 0.84 - 9, about y 14, and overlaps the clothes that
    // begin at 11, so the body has to be painted first.
    Painter upper = paint.at({0, -9}, 0.84f);
    head(upper, look);
    // An empty Drawing leaves the hand bare. Otherwise the thing is painted over the right hand,
    // whose middle is at {20, 28}.
    if (Drawing item = symbol(look.item)) {
        Painter hand = paint.at({27, 24}, 0.4f);
        item(hand);
    }
}

void drawHead(Painter& paint, const Look& look) {
    // Moving the head down by 10 makes room for what is worn on it: a helmet's top at -38 lands at
    // -37.5, while the chin at 27 lands at about 44.
    Painter close = paint.at({0, 10}, 1.25f);
    head(close, look);
}

}  // namespace art
