/*
 * Draws the pieces of the board from shapes: blocks, obstacles, things to take, creatures and
 * bosses, and also the icons for missions. `kFigures` ties patterns of picture names to painting
 * functions or symbols. A function can read colour, number or state from the name, so that one
 * function serves several pictures. Painting goes from back to front, and later fills cover
 * earlier ones. The origin lies in the middle of a picture, and y grows downwards. `missionIcon`
 * looks up one of these figures again and scales it to the icon.
 */
#include "Classes/InGame/Block/BlockGimic.h"
#include "host/art/Figure.h"
#include "host/art/Figures.h"
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

constexpr Size kIcon{100, 100};

// --- colour blocks: each colour has a sign of its own ---

void sign(Painter paint, const Shape& shape, Color color) {
    paint.fill(shape.moved({0, 3}), faded(ink(color), 0.4f));
    paint.fill(shape, {engine::kWhite, mix(color, engine::kWhite, 0.72f)});
}

Shape clover() {
    Shape leaves = stick({0, 0}, {7, 29}, 6) + disc({0, 0}, 9);
    // One leaf above the middle, repeated in quarter turns. The centres of neighbours are about 20
    // apart, less than two radii of 11.5, so the leaves grow together.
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
    // Painted last, or the block would cover it. The box has to match the one in `blockBody`.
    if (name.has("pick")) paint.fill(roundBox({0, 0}, {92, 92}, 23).outline(7), hex(0xfffbd0));
}

void rainbowBlock(Painter& paint, const Name&) {
    constexpr Color kColours[] = {kRed, hex(0xff9838), kYellow, kGreen, kBlue, kPurple};
    const Shape body = roundBox({0, 0}, {92, 92}, 23);
    paint.toy(body, engine::kWhite, 4);
    for (int i = 0; i < 6; ++i) {
        // Half a wedge spans atan(36 / 62), about 30.1 degrees, so the six overlap slightly and
        // leave no gaps. They reach at least 62 from the middle, past the corners of the shrunken
        // body, and `&` cuts off what sticks out.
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
    // Only the top left corner is described; the turned painter repeats it in the others.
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
    // Upright joints are staggered: in the centre for the upper and lower rows, off to the sides
    // for the middle one. At y -30 a height of 27 runs from -43.5 to -16.5 and so meets the cross
    // joint, which begins at -17.5.
    paint.fill(roundBox({0, -30}, {5, 27}, 1) + roundBox({0, 30}, {5, 27}, 1) + both(roundBox({22, 0}, {5, 27}, 1)),
               ink(color));
}

void iceCover(Painter& paint, const Name& name) {
    const Shape box = roundBox({0, 0}, {100, 100}, 14);
    // Number 1 lets more of what lies beneath show through and gets cracks at the end; other
    // numbers are thicker and whole.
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
            // Odd links are seen from the side, even ones from the front. -1 % 2 is -1, which
            // counts as true like 1 does, so the chain looks alike on both sides of the lock.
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
    // Shadow and glow stay level; the key is described upright and tilted by 40 degrees. Its shaft
    // begins at y -11, below the hole that ends at -16, and so doesn't fill it again.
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

void tower(Painter& paint, const Name& name) {
    groundShadow(paint, 80);
    paint.toy(polygon({{-26, -8}, {26, -8}, {36, 44}, {-36, 44}}).grown(3), hex(0x9d93b4));
    paint.fill(both(roundBox({16, 10}, {14, 7}, 2)) + roundBox({0, 24}, {16, 7}, 2), hex(0x7c7296));
    paint.toy(roundBox({0, -10}, {72, 14}, 5), hex(0xb9b0cc));
    // The bow points up to the right, which is the second of its four directions.
    if (name.has("bow")) {
        // 02 gives no turn, 01 gives -90 degrees, 03 gives 90 and 04 gives 180.
        Painter aimed = paint.at({0, -24}, 0.8f, 90.0f * static_cast<float>(name.number(0, 2) - 2));
        return symbol("bow")(aimed);
    }
    Painter top = paint.at({0, -28}, 0.56f);
    // Both spellings are accepted. What is neither bow nor cannon gets the electric top below.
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
    // A question mark: a ring without its lower left quarter, then a stem and a dot. The cut has
    // to come before the stem is added, because it covers x -28 to 0 and y -9 to 11 and would take
    // away part of the stem.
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

/// A wild one shows its teeth.
void wolf(Painter& paint, const Name&) {
    const Color fur = hex(0x8f99ad);
    stand(paint, {.kind = Kind::Wolf, .cloth = hex(0x5f6880), .item = "", .skin = fur});
    // The face is painted over the finished figure, so these places depend on where `stand` puts
    // the head and have to move along with it.
    paint.fill(both(oval({12, -13}, {6, 7})), kYellow);
    paint.fill(both(oval({11, -12}, {2, 5}) + stick({4, -20}, {20, -26}, 5)), hex(0x2c2440));
    paint.fill(both(polygon({{3, 5}, {9, 4}, {6, 13}})), engine::kWhite);
}
void pig(Painter& paint, const Name&) {
    stand(paint, {.kind = Kind::Pig, .cloth = hex(0xff9db5), .item = "apple", .skin = hex(0xffb3c6)});
}
void golem(Painter& paint, const Name& name) {
    const Color color = name.has("g") ? kGold : tint(name, kRed);
    stand(paint, {.kind = Kind::Golem,
                  .cloth = mix(color, hex(0x8a86a0), 0.4f),
                  .hairColor = hex(0xfff07a),
                  .item = "",
                  .skin = mix(color, hex(0xb8b2c8), 0.45f)});
}
void reaper(Painter& paint, const Name&) {
    stand(paint, {.kind = Kind::Skull,
                  .cloth = hex(0x453a66),
                  .hairColor = kRed,
                  .hat = Hat::Hood,
                  .item = "skull",
                  .skin = hex(0xf6efe2)});
}

void minion(Painter& paint, const Name& name) {
    constexpr std::string_view kTools[] = {"sword", "staff", "bomb", "bow", "skull", "heal", "sword"};
    constexpr Hat kHats[] = {Hat::Helmet, Hat::Wizard, Hat::Goggles, Hat::Feather, Hat::Hood, Hat::Halo, Hat::Mask};
    // Numbers count from 1: 3 gives index 2, a bomb with goggles, and 8 starts again at the first
    // sword. The clamp keeps 0 from turning into a huge unsigned index. Both lists need the same
    // length, since only that of the tools is checked.
    const size_t kind = static_cast<size_t>(std::max(name.number(0) - 1, 0)) % std::size(kTools);
    const Color color = name.has("b") ? kBlue : name.has("r") ? kRed : kPurple;
    stand(paint, {.kind = Kind::Imp,
                  .cloth = color,
                  .hat = kHats[kind],
                  .item = kTools[kind],
                  .skin = mix(color, hex(0xd8c8f0), 0.5f)});
}

void boss(Painter& paint, const Name& name) {
    constexpr int kHeroes[] = {20, 17, 13, 9};
    constexpr Hat kCrowns[] = {Hat::None, Hat::Crown, Hat::Crown, Hat::Horns};
    // Number 2 takes the look of hero 17 with a crown, and 5 is back at the first. The hat from
    // the list replaces the hero's own, even where it is none.
    const size_t which = static_cast<size_t>(std::max(name.number(0) - 1, 0)) % std::size(kHeroes);
    Look look = heroLook(kHeroes[which]);
    look.hat = kCrowns[which];
    look.cloth = mix(look.cloth, hex(0x7a1f4a), 0.45f);
    paint.glow(oval({0, 0}, {70, 80}), 48, faded(hex(0xff4a5a), 0.35f));
    Painter large = paint.at({0, -8}, 2.3f);
    drawFigure(large, look);
}

void smallBoss(Painter& paint, const Name& name) {
    // Together with the 2.3 in `boss` this comes to about 0.97, close to the size of an ordinary
    // figure.
    Painter small = paint.at({0, 12}, 0.42f);
    boss(small, name);
}

void grail(Painter& paint, const Name&) {
    groundShadow(paint, 60);
    paint.glow(disc({0, -10}, 20), 30, faded(hex(0xfff6b0), 0.9f));
    symbol("trophy")(paint);
}

void litBomb(Painter& paint, const Name&) {
    paint.glow(disc({-2, 6}, 30), 18, hex(0xff5a3a));
    stand(paint, "bomb");
}

std::string lookOfGimmick(int id) {
    // These two look different in each of their states.
    constexpr int kCrossbow = 40;
    if (id == RV::kIce) return "gimmick_brick_ice/ice_1";
    if (id == kCrossbow) return "gimmick_tower_bow/tower_bow_idle_02";
    const RV::GimicKind* kind = RV::GimicKind::find(id);
    // An unknown kind, or one without an idle motion, gives an empty look.
    return kind && kind->motions.contains("idle") ? kind->folder + "/" + kind->motions.at("idle") : "";
}

/// What missions count: a kind of unit and its id.
void missionIcon(Painter& paint, const Name& name) {
    constexpr std::string_view kColours[] = {"block/b_r", "block/b_b", "block/b_g", "block/b_y", "block/rainbow"};
    const int id = std::max(name.number(1), 1);
    // Pads to three digits, as in the names of the figures: 7 becomes 007 and 12 becomes 012. This
    // holds for ids up to 99.
    const std::string number = (id < 10 ? "00" : "0") + std::to_string(id);
    std::string look;
    // Ids count from 1 and wrap after the last colour, so 5 is the rainbow and 6 is red again.
    if (name.number(0) == 1) look = kColours[static_cast<size_t>(id - 1) % std::size(kColours)];
    if (name.number(0) == 2) look = "cha_" + number + "/cha_" + number;
    if (name.number(0) == 3) look = lookOfGimmick(id);
    if (name.number(0) == 4) look = "boss_" + number + "/boss_" + number;
    if (const Figure* figure = findFigure(look)) {
        // Fits by height: a figure 200 high is scaled by 100 / 168, about 0.6. The 0.84 makes it
        // somewhat larger than an exact fit, which would be 0.5.
        Painter fitted = paint.at({0, 0}, kIcon.height / (figure->size.height * 0.84f));
        figure->paint(fitted, Name(look));
    }
}

// Special patterns stand before general ones that could match the same names, such as
// `door_closed_` before `door_` and `random_box_active` before `random_box_`, so a search from the
// top meets them first. Keep that order when adding rows. Rows without a function name a symbol
// instead. The folder of the bosses appears in two spellings, and both lead to the same painter.
constexpr Figure kFigures[] = {
    // blocks
    {"block/rainbow_", rainbowBlock},
    {"block/super_bl_", superBlock},
    {"block/b_#_pick", colourBlock},
    {"block/b_#_", colourBlock},
    {"gimmick_cube/cube#_#_", cube},
    {"rv_trans_block/bl_tr_", plainBlock},
    // obstacles and ways
    {"gimmick_brick_stone/brick_", brick},
    {"gimmick_brick_steal/steal_", brick},
    {"gimmick_brick_ice/ice_#_", iceCover},
    {"gimmick_chain/chain_01_", chains},
    {"gimmick_door/door_closed_", door},
    {"gimmick_door/door_", door},
    {"gimmick_portal/portal_#_", portal},
    {"gimmick_random_box/random_box_active", randomBox},
    {"gimmick_random_box/random_box_", randomBox},
    // things to take, and to beware of
    {"gimmick_key/key_#_", colouredKey},
    {"gimmick_ring/ring_#_", colouredRing},
    {"gimmick_holy/holy_", grail},
    {"gimmick_heal/heal_", nullptr, "potion"},
    {"gimmick_shield/shield_", nullptr, "shield"},
    {"gimmick_apple/apple_", nullptr, "apple"},
    {"gimmick_fire/fire_", nullptr, "fire"},
    {"gimmick_poison/poison_01_", nullptr, "poison"},
    {"gimmick_bomb/bomb_damaged_", litBomb},
    {"gimmick_bomb/bomb_", nullptr, "bomb"},
    {"gimmick_tower_bow/tower_bow_idle_0#", tower},
    {"gimmick_tower_bow/attack_0#", tower},
    {"gimmick_tower_bow/turn_0#", tower},
    {"gimmick_tower_cannon/tower_cannon_", tower},
    {"gimmick_tower_electric/tower_electric_", tower},
    // who lives there
    {"gimmick_chicken/chicken_0#_", chicken, "", true},
    {"gimmick_pig/pig_", pig, "", true},
    {"gimmick_wolf/wolf_", wolf, "", true},
    {"golem_dead/golem_dead_#", golem, "", true},
    {"golem_####/golem_#_", golem, "", true},
    {"golem_red/golem_r_", golem, "", true},
    {"dead_god/death_", reaper, "", true},
    {"dead_god/", reaper, "", true},
    {"minion_#_00#/m00#_#_", minion, "", true},
    {"minion_#_00#/m00#_", minion, "", true},
    {"minion_00#/m00#_", minion, "", true},
    {"boss_00#/boss_00#_mini_", smallBoss, "", true},
    {"boss_00#/boss_00#_", boss, "", true, kBoss},
    {"boos_00#/boss_00#_", boss, "", true, kBoss},
};

constexpr Family kIcons[] = {{"object", kIcon, missionIcon}};

}  // namespace

// A view of the constant table, valid as long as the program runs; no rows are copied.
std::span<const Figure> boardFigures() {
    return kFigures;
}

const Family* iconFamily(const Name& name) {
    return find(kIcons, name);
}

}  // namespace art
