#include "host/art/Figure.h"
#include "host/art/Figures.h"
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

void hero(Painter& paint, const Name& name) {
    stand(paint, heroLook(name.number(0)));
}

// --- what heroes turn into ---

/// Skullking takes the colour of his last victim's power.
void goldKing(Painter& paint, const Name&) {
    Look look = heroLook(17);
    look.cloth = look.hairColor = kGold;
    stand(paint, look);
}

void greenKing(Painter& paint, const Name&) {
    Look look = heroLook(17);
    look.cloth = kGreen;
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

void werewolf(Painter& paint, const Name&) {
    stand(paint, {.kind = Kind::Wolf, .cloth = kWood, .item = "paw", .skin = hex(0x7a6a8c)});
}

void orangeAgent(Painter& paint, const Name&) {
    Look look = heroLook(43);
    look.cloth = hex(0xff8a1e);
    look.hat = Hat::Helmet;
    look.item = "shield";
    stand(paint, look);
}

void lamp(Painter& paint, const Name& name) {
    if (name.has("super")) paint.glow(disc({0, 8}, 24), 22, faded(kRed, 0.7f));
    stand(paint, "lamp");
}

void genie(Painter& paint, const Name& name) {
    const Color skin = name.has("super") ? hex(0xf0604a) : hex(0x4a9cf0);
    stand(paint, {.kind = Kind::Spirit,
                  .cloth = kGold,
                  .hairColor = mix(skin, engine::kWhite, 0.4f),
                  .hat = Hat::Turban,
                  .item = "ring",
                  .skin = skin});
}

// --- who helps them ---

void dog(Painter& paint, const Name& name) {
    const Color fur = name.number(1) == 2 ? hex(0x5a4a78) : hex(0xc99a6a);
    stand(paint, {.kind = Kind::Wolf, .cloth = kBlue, .item = "", .skin = fur});
}

void lionsWolf(Painter& paint, const Name&) {
    stand(paint, {.kind = Kind::Wolf, .cloth = kGold, .item = "meat", .skin = hex(0xe8e2f0)});
}

void smallHero(Painter& paint, const Name& name) {
    Painter small = paint.at({0, 18}, 0.62f);
    hero(small, Name(name.folder));
}

void smallMummy(Painter& paint, const Name&) {
    Painter small = paint.at({0, 12}, 0.74f);
    stand(small, {.kind = Kind::Mummy, .cloth = kGreen, .item = "pumpkin", .skin = hex(0xefe0bc)});
}

void bigMummy(Painter& paint, const Name&) {
    stand(paint, {.kind = Kind::Mummy, .cloth = kPurple, .hat = Hat::Horns, .item = "", .skin = hex(0xb9d8a0)});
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

void soldier(Painter& paint, Color color, std::string_view weapon) {
    groundShadow(paint, 50);
    paint.toy(roundBox({0, 0}, {62, 86}, 8), hex(0xfffaf0));
    paint.at({0, -8}, 0.5f).fill(heart(), color);
    paint.at({26, 12}, 0.6f).toy(disc({0, 0}, 10), color, 4);
    Painter hand = paint.at({28, 4}, 0.62f);
    prop(weapon)(hand);
}
void lancer(Painter& paint, const Name&) {
    soldier(paint, kRed, "spear");
}
void archer(Painter& paint, const Name&) {
    soldier(paint, kBlue, "bow");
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

void cannon(Painter& paint, const Name&) {
    stand(paint, "cannon");
}

void mine(Painter& paint, const Name&) {
    groundShadow(paint, 70);
    paint.toy(oval({0, 24}, {40, 17}), hex(0x5d647f));
    paint.toy(oval({0, 14}, {18, 8}), kRed);
}

void totem(Painter& paint, const Name& name) {
    Painter sized = name.has("small") ? paint.at({0, 16}, 0.66f) : paint;
    groundShadow(sized, 60);
    sized.toy(roundBox({0, 22}, {50, 46}, 8), kWood);
    sized.toy(roundBox({0, -20}, {58, 46}, 8), hex(0xc9854a));
    sized.toy(both(polygon({{26, -32}, {48, -46}, {44, -14}, {28, -10}}).grown(1)), kGreen, 2);
    sized.fill(both(disc({12, -24}, 7) + disc({11, 16}, 5)), hex(0xfff4de));
    sized.fill(roundBox({0, -6}, {30, 6}, 2) + roundBox({0, 34}, {26, 5}, 2), hex(0x5a2a1a));
}

constexpr Figure kFigures[] = {
    {"cha_005_fx_01/cha_005_sk#_wolf_", dog, "", true},
    {"cha_012/passive_canon_", cannon},
    {"cha_017/gd_", goldKing, "", true},
    {"cha_017/g_", greenKing, "", true},
    {"cha_018/passive_", nullptr, "fire"},
    {"cha_019/sk_idle", nullptr, "bomb"},
    {"cha_019/sk_bomb_", nullptr, "bomb"},
    {"cha_020/y_dragon_", dragon, "", true, kBoss},
    {"cha_023_fx_01/hector_bomb_", nullptr, "rose"},
    {"cha_025/ball", nullptr, "ball"},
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
    {"cha_039_fx_01/cha_039_passive_idle_", nullptr, "card"},
    {"cha_042/y_wolf_", werewolf, "", true},
    {"cha_043/sk_o_", orangeAgent, "", true},
    {"cha_045/sk_mini_", smallHero, "", true},
    {"cha_046/y_#####_lamp_", lamp},
    {"cha_046/y_#####_anubis_", genie, "", true},
    {"cha_046/y_#####_", genie, "", true},
    {"cha_047/wolf_", lionsWolf, "", true},
    {"cha_048/sk_totem_#####_", totem},
    {"cha_048/sk_totem_big_", totem},
    {"cha_053/x_bomb", mine},
    {"cha_###/", hero, "", true},
};

}  // namespace

std::span<const Figure> heroFigures() {
    return kFigures;
}

}  // namespace art
