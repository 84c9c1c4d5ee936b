/*
 * Draws heroes, the forms they turn into, their helpers and the things they put on the board.
 * kFigures ties name patterns to functions that take a Painter and a Name, or to a symbol's word
 * where the function is nullptr. Some functions change a copy of a hero's Look and hand it to
 * stand; others lay shapes from back to front, so the order of calls decides what covers what.
 * heroFigures gives the table to the rest of the program.
 */
#include "host/art/Figure.h"
#include "host/art/Figures.h"
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

void hero(Painter& paint, const Name& name) {
    stand(paint, heroLook(name.number(0)));
}

// Makes a Name of the folder alone, so the hero's number can't come from digits in the file's
// part: cha_027/passive_03 gives hero 27, whatever follows the slash.
void heroOfFolder(Painter& paint, const Name& name) {
    hero(paint, Name(name.folder));
}

// --- what heroes turn into ---

/// What Skullking is after his skill.
void goldKing(Painter& paint, const Name&) {
    // heroLook returns by value, so these changes leave the table of heroes as it is. Number 17 is
    // the skull with crown and staff, which he keeps.
    Look look = heroLook(17);
    look.cloth = look.hairColor = kGold;
    look.skin = hex(0xffe28a);
    // The glow comes before stand, or it would lie over the figure.
    paint.glow(oval({0, 0}, {28, 36}), 18, faded(kGold, 0.6f));
    stand(paint, look);
}

void dragon(Painter& paint, const Name&) {
    Painter large = paint.at({0, -8}, 2.3f);
    drawFigure(large, heroLook(20));
}

void ragingYuki(Painter& paint, const Name&) {
    Look look = heroLook(33);
    look.cloth = look.hairColor = kRed;
    paint.glow(oval({0, 0}, {28, 36}), 20, faded(kRed, 0.6f));
    stand(paint, look);
}

/// He keeps his hat and his coat.
void werewolf(Painter& paint, const Name&) {
    // Hero 42 is a human with short silver hair, a top hat and a bow. What isn't set here, such as
    // hat and cloth, comes through from that entry.
    Look look = heroLook(42);
    look.kind = Kind::Wolf;
    look.hair = Hair::None;
    look.item = "paw";
    look.skin = hex(0x7a6a8c);
    stand(paint, look);
}

/// In the shell of an orange, with spikes for whoever touches it.
void orangeAgent(Painter& paint, const Name&) {
    groundShadow(paint, 60);
    // The disc of radius 38 covers the star's inner radius of 36, so only the tips of its eleven
    // spikes, out to 52, stay in sight.
    paint.toy(star(11, 52, 36), hex(0xd8431e));
    paint.toy(disc({0, 0}, 38), hex(0xff9a2e));
    paint.fill(disc({-20, 20}, 3) + disc({18, 24}, 3) + disc({0, 29}, 2.5f), hex(0xe0701a));
    paint.at({8, -40}, 0.36f, 60).toy(leaf(), kGreen, 5);
    paint.toy(both(roundBox({14, -4}, {23, 16}, 6)) + roundBox({0, -7}, {12, 5}, 1), hex(0x3a3550), 2);
    paint.fill(both(stick({8, -8}, {13, -2}, 3)), faded(engine::kWhite, 0.7f));
    paint.fill(both(stick({5, -19}, {23, -25}, 5)), hex(0x6a2a10));
    paint.fill(stick({-10, 15}, {10, 15}, 4), hex(0x6a2a10));
}

// Both lamp and genie ask here, so the smoke and the spirit of one variant can't differ in colour.
Color genieSkin(const Name& name) {
    return name.has("super") ? hex(0xf0604a) : hex(0x4a9cf0);
}

/// Smoke in the colour of who is inside comes out of it.
void lamp(Painter& paint, const Name& name) {
    stand(paint, "lamp");
    paint.soft(disc({40, -27}, 8) + disc({33, -38}, 6) + disc({39, -46}, 4), genieSkin(name), 2);
}

// Goes from the lamp upwards: the body's narrow end is drawn over the lamp, the hands over the
// cuffs, and the head last, over the shoulders.
void genie(Painter& paint, const Name& name) {
    const Color skin = genieSkin(name);
    groundShadow(paint, 50);
    Painter below = paint.at({0, 34}, 0.4f);
    symbol("lamp")(below);
    paint.soft(curve({{12, 31}, {4, 22}, {24, 10}, {27, -8}, {0, -14}, {-27, -8}, {-24, 10}, {-8, 22}, {2, 32}}), skin);
    paint.toy(both(roundBox({27, 4}, {14, 8}, 3)), kGold, 2);
    paint.soft(both(disc({27, 13}, 8)), skin, 2);
    Painter above = paint.at({0, -25}, 0.62f);
    drawHead(above, {.kind = Kind::Spirit,
                     .cloth = kGold,
                     .hairColor = mix(skin, engine::kWhite, 0.4f),
                     .hat = Hat::Turban,
                     .skin = skin});
}

/// Rolled up.
void dogBall(Painter& paint, const Name&) {
    const Look look = heroLook(25);
    paint.soft(disc({0, 0}, 44), look.skin);
    paint.fill((disc({0, 0}, 37).outline(5) & roundBox({0, 26}, {90, 34}, 0)), ripe(look.skin));
    Painter face = paint.at({0, -6}, 0.66f);
    drawHead(face, look);
    paint.soft(both(oval({13, 33}, {11, 8})), mix(look.skin, engine::kWhite, 0.6f), 2);
}

// --- who helps them ---

/// Helmets like their master's; those of his super skill are red.
void tankersDog(Painter& paint, const Name& name) {
    // Numbers count from 0: in cha_005_sk2_wolf_ the first is 5 and the second 2, which marks the
    // super skill.
    const bool isSuper = name.number(1) == 2;
    stand(paint, {.kind = Kind::Wolf,
                  .cloth = isSuper ? kRed : kBlue,
                  .hat = Hat::Helmet,
                  .item = "",
                  .skin = isSuper ? hex(0x8a5a4a) : hex(0xc99a6a)});
}

void lionsWolf(Painter& paint, const Name&) {
    stand(paint, {.kind = Kind::Wolf, .cloth = kBlue, .hat = Hat::Band, .item = "meat", .skin = hex(0xf4f0fa)});
}

void smallHero(Painter& paint, const Name& name) {
    Painter small = paint.at({0, 18}, 0.62f);
    heroOfFolder(small, name);
}

void smallMummy(Painter& paint, const Name&) {
    Painter small = paint.at({0, 12}, 0.74f);
    stand(small, {.kind = Kind::Mummy, .cloth = kGreen, .item = "pumpkin", .skin = hex(0xefe0bc)});
}

void bigMummy(Painter& paint, const Name&) {
    Painter big = paint.at({0, -4}, 1.12f);
    stand(big, {.kind = Kind::Mummy, .cloth = kPurple, .hat = Hat::Horns, .item = "", .skin = hex(0xb9d8a0)});
}

/// The friends whom Namu calls fight like the first heroes.
void jake(Painter& paint, const Name&) {
    stand(paint, heroLook(1));
}
void margie(Painter& paint, const Name&) {
    stand(paint, heroLook(2));
}
void ravie(Painter& paint, const Name&) {
    stand(paint, heroLook(3));
}

/// A playing card on legs.
void soldier(Painter& paint, Color color, Hat hat) {
    groundShadow(paint, 50);
    // The legs reach from y = 38 to 48 and the card ends at 41, so the card, drawn later, hides
    // their tops.
    paint.soft(both(roundBox({11, 43}, {14, 10}, 5)), hex(0x4a4263), 2);
    paint.toy(roundBox({0, 16}, {52, 50}, 7), hex(0xfffaf0));
    paint.at({0, 20}, 0.38f).fill(heart(), color);
    Painter above = paint.at({0, -21}, 0.56f);
    drawHead(above, {.cloth = color, .hat = hat});
}
void lancer(Painter& paint, const Name&) {
    soldier(paint, kRed, Hat::Helmet);
    paint.toy(stick({34, 44}, {34, -24}, 6), kWood, 2);
    paint.toy(polygon({{34, -50}, {25, -22}, {43, -22}}).grown(1), hex(0xdfe8f2), 2);
    paint.soft(disc({33, 16}, 7), hex(0xffd9b4), 2);
}
void archer(Painter& paint, const Name&) {
    soldier(paint, kBlue, Hat::Feather);
    Painter hand = paint.at({30, 16}, 0.56f);
    symbol("bow")(hand);
}

// --- what they put on the board ---

void speaker(Painter& paint, const Name&) {
    groundShadow(paint, 60);
    paint.toy(roundBox({0, 2}, {62, 84}, 9), hex(0x4a4263));
    paint.toy(disc({0, 18}, 22), hex(0xff8fc0), 2);
    paint.toy(disc({0, -20}, 12), hex(0xff8fc0), 2);
    paint.fill(disc({0, 18}, 8) + disc({0, -20}, 4), hex(0x4a4263));
}

/// Of hit points, of skill points, or a shield: what it gives stands on it.
void partyDrink(Painter& paint, const Name& name) {
    groundShadow(paint, 50);
    // This test comes first because a shield needs no bottle. Without it the name would fall
    // through to the blue drink, since anything but green is blue.
    if (name.has("shield")) return symbol("shield")(paint);
    const bool heals = name.has("green");
    const Color liquid = heals ? kGreen : kBlue;
    paint.toy(roundBox({0, -32}, {22, 26}, 4), hex(0xdff3ff));
    paint.toy(roundBox({0, -44}, {28, 12}, 4), kWood);
    paint.toy(roundBox({0, 12}, {64, 66}, 16), liquid);
    paint.fill(disc({0, 12}, 25), engine::kWhite);
    Painter label = paint.at({0, 13}, 0.42f);
    symbol(heals ? "heart" : "lightning")(label);
}

/// The Queen's trap: it will strike along its row and its column.
void armedCard(Painter& paint, const Name&) {
    groundShadow(paint, 50);
    paint.glow(roundBox({0, 0}, {44, 58}, 6), 16, faded(kRed, 0.7f));
    // The same arrow is turned in quarter steps. Its base at 37 clears the card, whose edge lies
    // at 32 above and below and at 24 on the sides.
    for (const float way : {0.0f, 90.0f, 180.0f, 270.0f})
        paint.at({0, 0}, 1, way).toy(polygon({{-11, -37}, {11, -37}, {0, -49}}).grown(1), kRed, 2);
    paint.toy(roundBox({0, 0}, {48, 64}, 7), hex(0xfffaf0));
    paint.at({0, 1}, 0.46f).fill(heart(), kRed);
}

void cannon(Painter& paint, const Name&) {
    stand(paint, "cannon");
}

void mine(Painter& paint, const Name&) {
    groundShadow(paint, 70);
    paint.toy(oval({0, 24}, {40, 17}), hex(0x5d647f));
    paint.toy(oval({0, 14}, {18, 8}), kRed);
}

/// A rocket on its pad, ready to start.
void launchPad(Painter& paint, const Name& name) {
    const bool isLarge = name.has("large");
    groundShadow(paint, 80);
    paint.toy(polygon({{-30, 28}, {30, 28}, {42, 44}, {-42, 44}}).grown(2), isLarge ? kRed : hex(0x5d647f));
    for (const float x : {-24.0f, 0.0f, 24.0f}) paint.fill(stick({x - 3, 42}, {x + 5, 31}, 6), kYellow);
    // The rocket symbol tilts itself by 35 degrees, so -35 here sets it upright. Changing the one
    // angle means changing the other.
    Painter rocket = paint.at({0, isLarge ? -10.0f : 0.0f}, isLarge ? 0.9f : 0.66f, -35);
    symbol("rocket")(rocket);
}

void totem(Painter& paint, const Name& name) {
    // Only small ones shrink, so big totems and the others share one size. The shift of 16 keeps
    // the base, at y = 45, near the ground: 16 + 0.66 * 45 is 45.7.
    Painter sized = name.has("small") ? paint.at({0, 16}, 0.66f) : paint;
    groundShadow(sized, 60);
    sized.toy(roundBox({0, 22}, {50, 46}, 8), kWood);
    sized.toy(roundBox({0, -20}, {58, 46}, 8), hex(0xc9854a));
    sized.toy(both(polygon({{26, -32}, {48, -46}, {44, -14}, {28, -10}}).grown(1)), kGreen, 2);
    sized.fill(both(disc({12, -24}, 7) + disc({11, 16}, 5)), hex(0xfff4de));
    sized.fill(roundBox({0, -6}, {30, 6}, 2) + roundBox({0, 34}, {26, 5}, 2), hex(0x5a2a1a));
}

// Narrow patterns stand above the wider ones that also cover them: the lamp and anubis rows before
// plain cha_046/y_#####_, and the general cha_###/ at the very end. Keep new rows above that one.
// smallHero can serve several folders since it takes the hero's number from the folder.
constexpr Figure kFigures[] = {
    {"cha_005_fx_01/cha_005_sk#_wolf_", tankersDog, "", true},
    {"cha_012/passive_canon_", cannon},
    {"cha_017/gd_", goldKing, "", true},
    {"cha_017/g_", heroOfFolder, "", true},
    {"cha_018/passive_", nullptr, "fire"},
    {"cha_019/sk_idle", nullptr, "bomb"},
    {"cha_019/sk_bomb_", nullptr, "bomb"},
    {"cha_020/y_dragon_", dragon, "", true, kBoss},
    {"cha_023_fx_01/hector_bomb_", nullptr, "rose"},
    {"cha_025/ball", dogBall},
    {"cha_027/passive_idle", smallHero, "", true},
    {"cha_027/passive_03", smallHero, "", true},
    {"cha_027/passive_04", smallHero, "", true},
    {"cha_027/sk_ready_02", smallHero, "", true},
    {"cha_027/sk_ready_03", smallHero, "", true},
    {"cha_027/sk_ready_04", smallHero, "", true},
    {"cha_027/sk_ready_open_02", smallHero, "", true},
    {"cha_027/sk_ready_open_03", smallHero, "", true},
    {"cha_027/sk_ready_open_04", smallHero, "", true},
    {"cha_027/small", smallHero, "", true},
    {"cha_029/sk_root", nullptr, "roots"},
    {"cha_030_fx_01/Nicole_passive_", speaker},
    {"cha_032/item_blue_", partyDrink},
    {"cha_032/item_green_", partyDrink},
    {"cha_032/item_shield_", partyDrink},
    {"cha_033/y_", ragingYuki, "", true},
    {"cha_033/yuki_sword_", nullptr, "sword"},
    {"cha_034/sk_green_", smallMummy, "", true},
    {"cha_034/sk_puple_", bigMummy, "", true},
    {"cha_035/mush_", nullptr, "mushroom"},
    {"cha_035/sk_jake_", jake, "", true},
    {"cha_035/sk_margie_", margie, "", true},
    {"cha_035/sk_ravie_", ravie, "", true},
    {"cha_039/y_card_", lancer, "", true},
    {"cha_039/z_card_", archer, "", true},
    {"cha_039_fx_01/cha_039_passive_idle_", armedCard},
    {"cha_042/y_wolf_", werewolf, "", true},
    {"cha_043/sk_o_", orangeAgent, "", true},
    {"cha_045/sk_mini_", smallHero, "", true},
    {"cha_046/y_#####_lamp_", lamp},
    {"cha_046/y_#####_anubis_", genie, "", true},
    {"cha_046/y_#####_", genie, "", true},
    {"cha_047/wolf_", lionsWolf, "", true},
    {"cha_048/sk_totem_#####_", totem},
    {"cha_048/sk_totem_big_", totem},
    {"cha_053/bomb_#####_", launchPad},
    {"cha_053/x_bomb", mine},
    {"cha_###/", hero, "", true},
};

}  // namespace

// The span points into a constant with static storage, so it stays valid for the whole run and
// owns nothing.
std::span<const Figure> heroFigures() {
    return kFigures;
}

}  // namespace art
