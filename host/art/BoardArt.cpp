#include "host/art/Drawings.h"
#include "host/art/Figure.h"
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

constexpr Size kUnit{140, 140}, kBoss{280, 280}, kIcon{100, 100};

void groundShadow(Painter& paint, float width) {
    paint.glow(roundBox({0, 45}, {width, 6}, 3), 6, faded(hex(0x1c1030), 0.45f));
}

// --- colour blocks: each colour has a sign of its own ---

void sign(Painter paint, const Shape& shape, Color color) {
    paint.fill(shape.moved({0, 3}), faded(ink(color), 0.4f));
    paint.fill(shape, {engine::kWhite, mix(color, engine::kWhite, 0.72f)});
}

Shape clover() {
    Shape leaves = stick({0, 0}, {7, 29}, 6) + disc({0, 0}, 9);
    for (float angle : {0.0f, 90.0f, 180.0f, 270.0f}) leaves = leaves + disc({0, -14}, 11.5f).turned(angle);
    return leaves;
}

void blockBody(Painter& paint, Color color) {
    const Shape body = roundBox({0, 0}, {92, 92}, 23);
    paint.toy(body, color, 4);
    paint.fill(body.grown(-9), {ripe(color), mix(color, ripe(color), 0.3f)});
    paint.fill(roundBox({0, -38}, {52, 5}, 2.5f) + disc({36, -34}, 3), faded(engine::kWhite, 0.8f));
}

void colourBlock(Painter& paint, const Name& name) {
    if (name.has("r")) {
        blockBody(paint, kRed);
        sign(paint.at({0, 1}, 0.72f), heart(), kRed);
    } else if (name.has("g")) {
        blockBody(paint, kGreen);
        sign(paint, clover(), kGreen);
    } else if (name.has("y")) {
        blockBody(paint, kYellow);
        sign(paint, star(5, 27, 14).grown(3).moved({0, 2}), kYellow);
    } else {
        blockBody(paint, kBlue);
        sign(paint.at({0, -2}, 0.72f), drop(), kBlue);
    }
    if (name.has("pick")) paint.fill(roundBox({0, 0}, {92, 92}, 23).outline(7), hex(0xfffbd0));
}

void rainbowBlock(Painter& paint, const Name&) {
    constexpr Color kColours[] = {kRed, hex(0xff9838), kYellow, kGreen, kBlue, kPurple};
    const Shape body = roundBox({0, 0}, {92, 92}, 23);
    paint.toy(body, engine::kWhite, 4);
    for (int i = 0; i < 6; ++i) {
        const Shape wedge = polygon({{0, 0}, {-36, -62}, {36, -62}}).turned(60.0f * static_cast<float>(i));
        paint.fill(wedge & body.grown(-6), {kColours[i], ripe(kColours[i])});
    }
    paint.glow(disc({0, 0}, 10), 24, faded(engine::kWhite, 0.8f));
    paint.fill(star(6, 26, 13).grown(2), {engine::kWhite, hex(0xffeefc)});
    paint.fill(roundBox({0, -38}, {52, 5}, 2.5f), faded(engine::kWhite, 0.8f));
}

void superBlock(Painter& paint, const Name&) {
    blockBody(paint, kPurple);
    paint.glow(disc({0, 0}, 14), 22, faded(kGold, 0.9f));
    paint.toy(bolt().grown(-7), kGold);
}

void plainBlock(Painter& paint, const Name&) {
    blockBody(paint, hex(0xb9b4c9));
    paint.fill(disc({0, 0}, 20).outline(7), faded(engine::kWhite, 0.7f));
}

/// A glass box around a block; the harder one has iron corners.
void cube(Painter& paint, const Name& name) {
    const Color color = tint(name, kBlue);
    const Shape box = roundBox({0, 0}, {98, 98}, 12);
    paint.fill(box, {faded(mix(color, engine::kWhite, 0.7f), 0.55f), faded(color, 0.35f)});
    paint.fill(polygon({{-34, 40}, {-8, 40}, {34, -40}, {8, -40}}), faded(engine::kWhite, 0.3f));
    paint.toy(box - box.grown(-8), mix(color, engine::kWhite, 0.45f), 2);
    if (name.number(0) != 1) return;
    for (float angle : {0.0f, 90.0f, 180.0f, 270.0f}) {
        Painter corner = paint.at({0, 0}, 1, angle);
        corner.toy(polygon({{-50, -50}, {-14, -50}, {-50, -14}}).grown(1), hex(0x8f9bb3), 2);
        corner.fill(disc({-39, -39}, 4), hex(0xe8eef6));
    }
}

// --- gimmicks ---

void brick(Painter& paint, const Name& name) {
    const Color color = name.has("steal") ? hex(0x9aa8bf) : hex(0xb0896a);
    paint.toy(roundBox({0, 0}, {92, 92}, 10), color, 4);
    if (name.has("steal")) {
        paint.toy(roundBox({0, 0}, {62, 62}, 8), hex(0xb8c5d8), 2);
        return paint.fill(both(disc({38, -38}, 4) + disc({38, 38}, 4)), hex(0xeef3fa));
    }
    for (float y : {-15.0f, 15.0f}) paint.fill(roundBox({0, y}, {88, 5}, 2), ink(color));
    paint.fill(roundBox({0, -30}, {5, 27}, 1) + roundBox({0, 30}, {5, 27}, 1) + both(roundBox({22, 0}, {5, 27}, 1)),
               ink(color));
}

void iceCover(Painter& paint, const Name& name) {
    const Shape box = roundBox({0, 0}, {100, 100}, 14);
    const float cover = name.number(0) == 1 ? 0.45f : 0.72f;
    paint.fill(box, {faded(hex(0xe8fbff), cover), faded(hex(0x8fd6f8), cover)});
    paint.toy(box - box.grown(-6), hex(0xd2f4ff), 1.5f);
    paint.fill(polygon({{-40, 16}, {-22, 40}, {40, -22}, {22, -42}}), faded(engine::kWhite, 0.35f));
    if (name.number(0) == 1)
        paint.fill(stick({-20, -44}, {-6, -12}, 3) + stick({-6, -12}, {-22, 6}, 3) + stick({-6, -12}, {16, 4}, 3),
                   engine::kWhite);
}

void chains(Painter& paint, const Name&) {
    for (float angle : {45.0f, -45.0f}) {
        Painter line = paint.at({0, 0}, 1, angle);
        for (int i = -2; i <= 2; ++i) {
            const Vec2 place{0, 25.0f * static_cast<float>(i)};
            line.toy(i % 2 ? roundBox(place, {7, 26}, 3) : oval(place, {10, 15}).outline(6), hex(0xa9b6c9), 2);
        }
    }
    Painter middle = paint.at({0, 2}, 0.5f);
    symbol("lock")(middle);
}

void colouredKey(Painter& paint, const Name& name) {
    groundShadow(paint, 50);
    const Color color = tint(name, kBlue);
    paint.glow(disc({0, 0}, 18), 28, faded(color, 0.6f));
    paint.at({0, 0}, 1, 40)
        .toy((disc({0, -24}, 20) - disc({0, -24}, 8)) + roundBox({0, 18}, {11, 58}, 3) +
                 roundBox({10, 38}, {18, 9}, 2) + roundBox({9, 22}, {14, 9}, 2),
             color);
}

void colouredRing(Painter& paint, const Name& name) {
    groundShadow(paint, 50);
    paint.toy(disc({0, 12}, 28).outline(11), kGold);
    paint.toy(polygon({{-15, -38}, {15, -38}, {23, -25}, {0, -4}, {-23, -25}}).grown(1), tint(name, kBlue));
}

void portal(Painter& paint, const Name& name) {
    const Color color = tint(name, kBlue);
    paint.glow(oval({0, 0}, {36, 36}), 16, faded(color, 0.8f));
    paint.toy(disc({0, 0}, 42), hex(0x6f6a86), 3);
    paint.fill(disc({0, 0}, 33), {ink(color), color});
    for (float angle : {0.0f, 120.0f, 240.0f}) {
        paint.at({0, 0}, 1, angle)
            .fill(curve({{0, -4}, {16, -28}, {28, -10}, {20, -16}}), faded(engine::kWhite, 0.75f));
    }
    paint.glow(disc({0, 0}, 5), 12, engine::kWhite);
}

void door(Painter& paint, const Name& name) {
    const Shape arch = curve({{-38, 44}, {-40, -10}, {-26, -38}, {0, -47}, {26, -38}, {40, -10}, {38, 44}, {0, 45}});
    paint.toy(arch, hex(0x9d93b4), 3);
    const Shape gate = arch.grown(-10);
    if (name.has("closed")) {
        paint.soft(gate, kWood, 2);
        paint.fill(roundBox({0, 0}, {4, 80}, 1) + both(roundBox({15, 4}, {4, 70}, 1)), faded(ink(kWood), 0.6f));
        Painter middle = paint.at({0, 6}, 0.46f);
        return symbol("lock")(middle);
    }
    paint.fill(gate, {hex(0xfffbe0), hex(0xffd25e)});
    paint.glow(roundBox({0, 10}, {12, 36}, 6), 24, engine::kWhite);
}

void speaker(Painter& paint, const Name&) {
    groundShadow(paint, 60);
    paint.toy(roundBox({0, 2}, {62, 84}, 9), hex(0x4a4263));
    paint.toy(disc({0, 18}, 22), hex(0xff8fc0), 2);
    paint.toy(disc({0, -20}, 12), hex(0xff8fc0), 2);
    paint.fill(disc({0, 18}, 8) + disc({0, -20}, 4), hex(0x4a4263));
}

void tower(Painter& paint, const Name& name) {
    groundShadow(paint, 80);
    paint.toy(polygon({{-26, -8}, {26, -8}, {36, 44}, {-36, 44}}).grown(3), hex(0x9d93b4));
    paint.fill(both(roundBox({16, 10}, {14, 7}, 2)) + roundBox({0, 24}, {16, 7}, 2), hex(0x7c7296));
    paint.toy(roundBox({0, -10}, {72, 14}, 5), hex(0xb9b0cc));
    // The bow points up to the right, which is the second of its four directions.
    if (name.has("bow")) {
        Painter aimed = paint.at({0, -24}, 0.8f, 90.0f * static_cast<float>(name.number(0, 2) - 2));
        return symbol("bow")(aimed);
    }
    Painter top = paint.at({0, -28}, 0.56f);
    if (name.has("cannon") || name.has("canon")) return symbol("cannon")(top);
    top.glow(disc({0, 0}, 24), 26, faded(hex(0x7fe3ff), 0.8f));
    top.toy(disc({0, 0}, 28), hex(0x57c8f5));
    top.fill(bolt().grown(-8), engine::kWhite);
}

void randomBox(Painter& paint, const Name& name) {
    groundShadow(paint, 80);
    if (name.has("active")) paint.glow(roundBox({0, 4}, {70, 70}, 10), 18, hex(0xfff07a));
    paint.toy(roundBox({0, 4}, {82, 80}, 14), kPurple);
    paint.fill(roundBox({0, 4}, {62, 60}, 10), {hex(0x7c48d8), hex(0x8f5ce8)});
    const Shape mark =
        ((disc({0, -10}, 15).outline(9) - roundBox({-14, 1}, {28, 20}, 0)) + roundBox({0, 10}, {9, 12}, 3)) +
        disc({0, 25}, 5.5f);
    paint.fill(mark, hex(0xfff3b0));
}

void chicken(Painter& paint, const Name& name) {
    groundShadow(paint, 60);
    if (name.number(0) == 3) return symbol("meat")(paint);
    const Color feathers = name.number(0) == 2 ? hex(0xffc9a8) : engine::kWhite;
    drawFigure(paint, {.kind = Kind::Chicken, .cloth = feathers, .item = "", .skin = feathers});
}

void figure(Painter& paint, const Look& look) {
    Painter standing = paint.at({0, -3}, 1.12f);
    drawFigure(standing, look);
}

void wolf(Painter& paint, const Name& name) {
    const Color fur = name.number(0) == 2 ? hex(0x6a5a8c) : hex(0x9aa3b5);
    figure(paint, {.kind = Kind::Wolf, .cloth = ink(fur), .item = "paw", .skin = fur});
}
void pig(Painter& paint, const Name&) {
    figure(paint, {.kind = Kind::Pig, .cloth = hex(0xff9db5), .item = "apple", .skin = hex(0xffb3c6)});
}
void golem(Painter& paint, const Name& name) {
    const Color color = name.has("gold") ? kGold : tint(name, kRed);
    figure(paint, {.kind = Kind::Golem,
                   .cloth = mix(color, hex(0x8a86a0), 0.4f),
                   .hairColor = hex(0xfff07a),
                   .item = "",
                   .skin = mix(color, hex(0xb8b2c8), 0.45f)});
}
void mummy(Painter& paint, const Name&) {
    figure(paint, {.kind = Kind::Mummy, .cloth = kGreen, .item = "pumpkin", .skin = hex(0xefe0bc)});
}
void reaper(Painter& paint, const Name&) {
    figure(paint, {.kind = Kind::Skull,
                   .cloth = hex(0x453a66),
                   .hairColor = kRed,
                   .hat = Hat::Hood,
                   .item = "skull",
                   .skin = hex(0xf6efe2)});
}
void genie(Painter& paint, const Name&) {
    figure(paint, {.kind = Kind::Spirit,
                   .cloth = kGold,
                   .hairColor = hex(0x6ad8ff),
                   .hat = Hat::Turban,
                   .item = "ring",
                   .skin = hex(0x4a9cf0)});
}

void minion(Painter& paint, const Name& name) {
    constexpr std::string_view kTools[] = {"sword", "staff", "bomb", "bow", "skull", "heal", "sword"};
    constexpr Hat kHats[] = {Hat::Helmet, Hat::Wizard, Hat::Goggles, Hat::Feather, Hat::Hood, Hat::Halo, Hat::Mask};
    const size_t kind = static_cast<size_t>(std::max(name.number(0) - 1, 0)) % std::size(kTools);
    const Color color = name.has("b") ? kBlue : name.has("r") ? kRed : kPurple;
    figure(paint, {.kind = Kind::Imp,
                   .cloth = color,
                   .hat = kHats[kind],
                   .item = kTools[kind],
                   .skin = mix(color, hex(0xd8c8f0), 0.5f)});
}

void hero(Painter& paint, const Name& name) {
    figure(paint, heroLook(name.number(0)));
}

void smallHero(Painter& paint, const Name& name) {
    Painter small = paint.at({0, 18}, 0.62f);
    hero(small, name);
}

void boss(Painter& paint, const Name& name) {
    constexpr int kHeroes[] = {20, 17, 13, 9};
    constexpr Hat kCrowns[] = {Hat::None, Hat::Crown, Hat::Crown, Hat::Horns};
    const size_t which = static_cast<size_t>(std::max(name.number(0) - 1, 0)) % std::size(kHeroes);
    Look look = heroLook(kHeroes[which]);
    look.hat = kCrowns[which];
    look.cloth = mix(look.cloth, hex(0x7a1f4a), 0.45f);
    paint.glow(oval({0, 0}, {70, 80}), 48, faded(hex(0xff4a5a), 0.35f));
    Painter large = paint.at({0, -8}, 2.3f);
    drawFigure(large, look);
}

void thing(Painter& paint, const Name& name) {
    groundShadow(paint, 60);
    drawSymbol(paint, name, 92);
}

void potion(Painter& paint, const Name&) {
    groundShadow(paint, 50);
    symbol("potion")(paint);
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

void grail(Painter& paint, const Name&) {
    groundShadow(paint, 60);
    paint.glow(disc({0, -10}, 20), 30, faded(hex(0xfff6b0), 0.9f));
    symbol("trophy")(paint);
}

void litBomb(Painter& paint, const Name& name) {
    paint.glow(disc({-2, 6}, 30), 18, hex(0xff5a3a));
    thing(paint, name);
}

/// What missions count: a kind of unit and its id.
void missionIcon(Painter& paint, const Name& name) {
    constexpr std::string_view kColours[] = {"block/b_r", "block/b_b", "block/b_g", "block/b_y", "block/rainbow"};
    constexpr std::string_view kGimmicks[] = {"gimmick_heal/heal",
                                              "gimmick_shield/shield",
                                              "gimmick_apple/apple",
                                              "gimmick_chicken/chicken_01",
                                              "gimmick_chicken/chicken_02",
                                              "gimmick_chicken/chicken_03",
                                              "gimmick_pig/pig",
                                              "gimmick_wolf/wolf",
                                              "minion/minion_001",
                                              "minion/minion_002",
                                              "minion/minion_003",
                                              "minion/minion_004",
                                              "minion/minion_005",
                                              "gimmick_brick_stone/brick",
                                              "gimmick_holy/holy",
                                              "trans_block/trans",
                                              "steal/steal",
                                              "",
                                              "brick_ice/ice_1",
                                              "gimmick_chain/chain_01",
                                              "gimmick_bomb/bomb",
                                              "gimmick_poison/poison",
                                              "gimmick_key/key_r",
                                              "gimmick_key/key_b",
                                              "gimmick_key/key_g",
                                              "gimmick_portal/portal_r",
                                              "gimmick_portal/portal_b",
                                              "gimmick_door/door",
                                              "gimmick_door/door_closed",
                                              "gimmick_random_box/random_box",
                                              "gimmick_ring/ring_r",
                                              "gimmick_ring/ring_b",
                                              "gimmick_ring/ring_g",
                                              "",
                                              "",
                                              "gimmick_fire/fire",
                                              "dead_god/death",
                                              "tower/tower_electric",
                                              "tower/tower_cannon",
                                              "tower/tower_bow",
                                              "golem_red/golem",
                                              "golem_blue/golem",
                                              "golem_gold/golem",
                                              "minion/minion_006",
                                              "minion/minion_007",
                                              "minion/minion_b_001",
                                              "minion/minion_b_002",
                                              "minion/minion_b_003",
                                              "minion/minion_b_004",
                                              "minion/minion_b_005",
                                              "minion/minion_b_006",
                                              "minion/minion_b_007",
                                              "minion/minion_r_001",
                                              "minion/minion_r_002",
                                              "minion/minion_r_003",
                                              "minion/minion_r_004",
                                              "minion/minion_r_005",
                                              "minion/minion_r_006",
                                              "minion/minion_r_007"};
    const size_t id = static_cast<size_t>(std::max(name.number(1) - 1, 0));
    std::string look = "minion/minion_001";
    if (name.number(0) == 1) look = kColours[id % std::size(kColours)];
    if (name.number(0) == 2) look = "cha/cha_" + std::to_string(id + 1);
    if (name.number(0) == 3 && id < std::size(kGimmicks)) look = kGimmicks[id];
    if (name.number(0) == 4) look = "boss/boss_" + std::to_string(id + 1);
    const Name unit(look);
    if (const Family* family = boardFamily(unit)) {
        Painter fitted = paint.at({0, 0}, kIcon.height / (family->size.height * 0.84f));
        family->draw(fitted, unit);
    }
}

constexpr Family kFamilies[] = {
    {"object", kIcon, missionIcon},
    {"cube", kUnit, cube},
    {"rainbow", kUnit, rainbowBlock},
    {"block super", kUnit, superBlock},
    {"trans block", kUnit, plainBlock},
    {"block", kUnit, colourBlock},
    {"brick ice", kUnit, iceCover},
    {"brick", kUnit, brick},
    {"steal", kUnit, brick},
    {"gimmick chain", kUnit, chains},
    {"gimmick key", kUnit, colouredKey},
    {"gimmick ring", kUnit, colouredRing},
    {"gimmick portal", kUnit, portal},
    {"gimmick door", kUnit, door},
    {"tower", kUnit, tower},
    {"random box", kUnit, randomBox},
    {"chicken", kUnit, chicken},
    {"pig", kUnit, pig},
    {"wolf", kUnit, wolf},
    {"golem", kUnit, golem},
    {"dead god", kUnit, reaper},
    {"gimmick holy", kUnit, grail},
    {"gimmick heal", kUnit, potion},
    {"bomb damaged", kUnit, litBomb},
    {"gimmick", kUnit, thing},
    {"minion", kUnit, minion},
    {"boss", kBoss, boss},
    {"boos", kBoss, boss},
    // what heroes put on the board
    {"cha item", kUnit, partyDrink},
    {"cha nicole", kUnit, speaker},
    {"cha anubis", kUnit, genie},
    {"cha green idle", kUnit, mummy},
    {"cha puple idle", kUnit, mummy},
    {"cha bomb", kUnit, thing},
    {"cha card", kUnit, thing},
    {"cha canon", kUnit, tower},
    {"cha lamp", kUnit, thing},
    {"cha mush", kUnit, thing},
    {"cha box", kUnit, thing},
    {"cha totem", kUnit, thing},
    {"cha sword", kUnit, thing},
    {"cha small", kUnit, smallHero},
    {"cha", kUnit, hero},
};

}  // namespace

const Family* boardFamily(const Name& name) {
    return find(kFamilies, name);
}

}  // namespace art
