/*
 * Draws portraits, badges, runes, emblems, tiers, chests and other prizes for names that match the
 * table at the end. portraitFamily looks a name up there, and the row found gives the picture's
 * size and the function that draws it. Those functions receive a painter as high as the picture,
 * and many switch to a space 100 units high before drawing, so one function serves several sizes.
 * Numbers in the name pick colours and symbols, clamped or wrapped where they index a table here.
 */
#include "host/art/Figures.h"
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

/// A rounded card with light behind the head.
void portrait(Painter& paint, const Name& name) {
    const float side = paint.size().height;
    const Look look = heroLook(name.number(0), name.number(1));
    const Shape card = roundBox({0, 0}, {side - 4, side - 4}, side * 0.16f);
    const Color back = mix(look.cloth, hex(0x6f5fb8), 0.55f);
    // The scene goes into a picture of its own first, because a Painter cannot clip and the head
    // could stick out of the card. cut needs equal sizes, so portrait suits only square families,
    // here 160 and 100.
    Picture inside{static_cast<int>(side), static_cast<int>(side),
                   std::vector<uint8_t>(static_cast<size_t>(4 * side * side))};
    Painter scene(inside, 100);
    scene.fill(roundBox({0, 0}, {100, 100}, 0), {mix(back, engine::kWhite, 0.45f), back});
    scene.glow(disc({0, 6}, 30), 24, faded(engine::kWhite, 0.55f));
    Painter close = scene.at({0, 9}, 0.84f);
    drawHead(close, look);
    paint.cut(inside, card);
    // A ring, made of the card minus a smaller copy of it, covers the cut edge: 7.2 units wide at
    // a side of 160.
    paint.fill(card - card.grown(-side * 0.045f), {mix(back, engine::kWhite, 0.7f), ink(back)});
}

void fullBody(Painter& paint, const Name& name) {
    Painter large = paint.at({0, 10}, paint.size().height / 122);
    drawFigure(large, heroLook(name.number(0), name.number(1)));
}

void hidden(Painter& paint, const Name&) {
    const float side = paint.size().height;
    paint.toy(roundBox({0, 0}, {side - 8, side - 8}, side * 0.16f), hex(0x6a5f92));
    // A question mark: a ring with its lower left part cut away, a stem and a dot.
    paint.fill(((disc({0, -20}, 24).outline(14) - roundBox({-22, -2}, {44, 32}, 0)) + roundBox({0, 12}, {14, 22}, 4)) +
                   disc({0, 42}, 9),
               hex(0xd8d0f2));
}

/// Whom the player meets at the end of an episode: the dragon, the first boss, keeps the last one.
void bossPicture(Painter& paint, const Name& name) {
    constexpr int kBosses = 4;
    // The number wraps around four bosses: 1 gives boss_002, 3 gives boss_004 and 4 gives
    // boss_001. All four must exist as figures, since the result of findFigure is used at once.
    const std::string boss = "boss_00" + std::to_string(name.number(0) % kBosses + 1);
    Painter fitted = paint.at({0, 0}, paint.size().height / kBoss.height);
    findFigure(boss + "/" + boss)->paint(fitted, Name(boss));
}

/// A round badge with a thing on it.
void badge(Painter& paint, Color color, std::string_view thing) {
    Painter inner = paint.at({0, 0}, paint.size().height / 100);
    // Radius 44 and a rim of 4 reach 48 units, just inside the half height of 50.
    inner.toy(disc({0, 0}, 44), color, 4);
    Painter middle = inner.at({0, 0}, 0.62f);
    if (Drawing draw = symbol(thing)) draw(middle);
}

void heroClass(Painter& paint, const Name& name) {
    constexpr std::string_view kTools[] = {"sword", "bow", "staff", "bomb", "shield", "poison", "cannon", "heal"};
    constexpr Color kColours[] = {kRed,  kGreen,        kPurple,       hex(0xff9838),
                                  kBlue, hex(0x6a5f92), hex(0x4ed0e0), hex(0xff8fc0)};
    // Numbers count from 1 and wrap after eight: 9 is a sword again, and 0 counts as 1. Both
    // tables must keep the same length and order.
    const size_t kind = static_cast<size_t>(std::max(name.number(0) - 1, 0)) % std::size(kTools);
    badge(paint, kColours[kind], kTools[kind]);
}

void heroSkill(Painter& paint, const Name& name) {
    const Look look = heroLook(name.number(0));
    const float side = paint.size().height;
    paint.toy(roundBox({0, 0}, {side - 8, side - 8}, side * 0.2f), mix(look.cloth, hex(0x4a3d7c), 0.4f));
    paint.glow(disc({0, 0}, side * 0.2f), side * 0.22f, faded(engine::kWhite, 0.5f));
    Painter inner = paint.at({0, 0}, side / 100 * 0.68f);
    const Drawing draw = symbol(look.item);
    (draw ? draw : symbol("star"))(inner);
}

void spell(Painter& paint, const Name& name) {
    constexpr std::string_view kSpells[] = {"bow", "sword", "fire", "lighting", "hammer", "leaf", "skull", "cannon"};
    constexpr Color kColours[] = {kGreen,        kRed,          hex(0xffc04a), kBlue,
                                  hex(0xff9838), hex(0x4ed0e0), kPurple,       hex(0xff8fc0)};
    const size_t kind = static_cast<size_t>(std::max(name.number(0) - 1, 0)) % std::size(kSpells);
    // A dimmed spell loses its colour but keeps its sign, so it can still be told apart.
    badge(paint, name.has("dim") ? hex(0x8a84a0) : kColours[kind], kSpells[kind]);
}

void rune(Painter& paint, const Name& name) {
    constexpr Color kColours[] = {kRed, kGreen, kBlue, kPurple, hex(0xff9838), hex(0x4ed0e0)};
    const int id = std::max(name.number(0), 1);
    const Color color = kColours[id % 6];
    Painter inner = paint.at({0, 0}, paint.size().height / 100);
    inner.toy(polygon({{-22, -40}, {22, -40}, {40, -10}, {28, 36}, {-28, 36}, {-40, -10}}).grown(3), hex(0x8f86ab));
    inner.glow(disc({0, 0}, 12), 20, faded(color, 0.9f));
    // Up to six strokes around the middle: every id has its own.
    Shape strokes = stick({0, -24}, {0, 24}, 6);
    const Vec2 ends[] = {{18, -16}, {-18, -16}, {18, 4}, {-18, 4}, {16, 22}, {-16, 22}};
    for (int i = 0; i < 6; ++i) {
        // The low six bits of id * 37 choose the strokes. Id 1 gives 37, binary 100101, so strokes
        // 0, 2 and 5 are drawn. As 37 is odd, 64 ids in a row all differ before the pattern
        // repeats.
        if ((id * 37 >> i) & 1) strokes = strokes + stick({0, ends[i].y + 10}, ends[i], 6);
    }
    inner.fill(strokes, {engine::kWhite, mix(color, engine::kWhite, 0.5f)});
}

void emblem(Painter& paint, const Name& name) {
    constexpr std::string_view kSigns[] = {"star",  "sword",    "crown", "fire", "paw", "skull",
                                           "heart", "lighting", "leaf",  "gem",  "ice", "apple"};
    constexpr Color kColours[] = {hex(0xa9a3bd), kRed, kBlue, kGreen, kPurple, hex(0xff9838), hex(0x4ed0e0)};
    const int id = std::max(name.number(0, 0), 0);
    Painter inner = paint.at({0, 0}, paint.size().height / 100);
    const Shape form = curve({{0, -44}, {34, -38}, {37, -2}, {22, 28}, {0, 44}, {-22, 28}, {-37, -2}, {-34, -38}});
    inner.toy(form, kGold);
    inner.toy(form.grown(-8), kColours[id % 7], 1);
    Painter middle = inner.at({0, -2}, 0.46f);
    // Id 0 is a plain grey shield. Seven colours and twelve signs have no common factor, so ids 1
    // to 84 all get a different pair.
    if (id > 0) symbol(kSigns[id % 12])(middle);
}

void tier(Painter& paint, const Name& name) {
    // None, then bronze, silver, gold, diamond, master and champion.
    constexpr Color kMetals[] = {hex(0x9a92b8), hex(0xc98a5a), hex(0xc3d0de), kGold,
                                 hex(0x6fe0d0), hex(0xd07aff), hex(0xff6a8a)};
    // Ranks from 0 to 13 run through the seven metals twice: 3 becomes rank 2, silver, and 10
    // becomes rank 9, silver again.
    const int rank = std::clamp(name.number(0), 1, 14) - 1;
    const Color metal = kMetals[rank % 7];
    Painter inner = paint.at({0, 2}, paint.size().height / 100);
    // Side pieces from number 3 on, drawn first so that the body covers their inner ends.
    if (rank >= 2)
        inner.toy(both(curve({{20, 10}, {46, -24}, {47, -6}, {40, 8}, {34, 22}})), mix(metal, engine::kWhite, 0.4f), 2);
    inner.toy(curve({{0, -38}, {28, -32}, {30, 0}, {18, 24}, {0, 40}, {-18, 24}, {-30, 0}, {-28, -32}}), metal);
    inner.toy(star(5, 17, 8).grown(2).moved({0, -2}), engine::kWhite, 2);
}

// --- prizes ---

void sign(Painter& paint, const Name& name) {
    drawSymbol(paint, name, paint.size().height);
}

/// What the player gains or loses.
void change(Painter& paint, const Name& name) {
    const bool falls = name.has("down");
    // One upward arrow serves both cases: a fall turns it by 180 degrees.
    Painter turned = paint.at({0, 0}, paint.size().height / 100, falls ? 180 : 0);
    turned.toy(arrowUp(), falls ? kRed : kGreen);
}

void itemCard(Painter& paint, const Name& name) {
    const float side = paint.size().height;
    const std::string_view thing = name.has("atk")      ? "sword"
                                   : name.has("heal")   ? "potion"
                                   : name.has("shield") ? "shield"
                                                        : "skill";
    paint.toy(roundBox({0, 0}, {side - 8, side - 8}, side * 0.2f), hex(0x7fb6f2));
    Painter inner = paint.at({0, 0}, side / 100 * 0.7f);
    symbol(thing)(inner);
}

/// Wooden, silver, golden, magic.
Color prizeColour(const Name& name) {
    constexpr Color kGrades[] = {hex(0xb86b35), hex(0x9fb2c9), hex(0xf0a828), hex(0x9a62f0)};
    // The words win over the number, and numbers outside 1 to 4 take the nearest grade: 7 is
    // magic.
    if (name.has("silver")) return kGrades[1];
    if (name.has("gold")) return kGrades[2];
    return kGrades[static_cast<size_t>(std::clamp(name.number(0), 1, 4) - 1)];
}

void chest(Painter& paint, const Name& name) {
    Painter inner = paint.at({0, 0}, paint.size().height / 100);
    drawChest(inner, prizeColour(name));
    if (name.has("opened") || name.has("open")) inner.glow(roundBox({0, -12}, {48, 8}, 4), 24, hex(0xfff6b0));
    if (!name.has("lock")) return;
    Painter corner = inner.at({26, 24}, 0.46f);
    symbol("lock")(corner);
}

void rankMedal(Painter& paint, const Name& name) {
    constexpr Color kMetals[] = {kGold, hex(0xc3d0de), hex(0xd29060)};
    Painter inner = paint.at({0, 0}, paint.size().height / 100);
    // 1 is gold, 2 silver, and 3 or more bronze; anything below 1 counts as gold.
    drawMedal(inner, kMetals[static_cast<size_t>(std::clamp(name.number(0), 1, 3) - 1)]);
}

void runeCube(Painter& paint, const Name& name) {
    const Color color = prizeColour(name);
    Painter inner = paint.at({0, 0}, paint.size().height / 100);
    inner.toy(polygon({{0, -40}, {36, -20}, {36, 20}, {0, 40}, {-36, 20}, {-36, -20}}).grown(2), color);
    // The body gives the cube's outline in one colour; a pale top and a darkened right side turn
    // it into three faces.
    inner.fill(polygon({{0, -38}, {34, -19}, {0, 0}, {-34, -19}}), faded(engine::kWhite, 0.45f));
    inner.fill(polygon({{0, 0}, {34, -19}, {34, 19}, {0, 38}}), faded(ink(color), 0.25f));
    inner.glow(star(4, 14, 5).moved({0, 0}), 12, hex(0xfff6b0));
}

/// Files say sword where players read key.
void rewardKey(Painter& paint, const Name&) {
    Painter inner = paint.at({0, 0}, paint.size().height / 100);
    symbol("key")(inner);
}

void goldPile(Painter& paint, const Name& name) {
    const float scale = paint.size().height / 100;
    // Number 1 gives 2 coins, 5 or more give all 10, and 0 still gives one.
    const int coins = std::clamp(name.number(0) * 2, 1, 10);
    constexpr Vec2 kPlaces[] = {{0, -22}, {-16, -6}, {16, -6},  {0, 0},   {-28, 12},
                                {28, 12}, {0, 14},   {-14, 24}, {16, 25}, {0, 30}};
    // Small packs take the end of the list, the places lowest in the picture, and larger ones add
    // places above them. Later coins overlap earlier ones.
    for (int i = 10 - coins; i < 10; ++i) {
        Painter coin = paint.at(kPlaces[i] * scale, scale * 0.44f);
        symbol("gold")(coin);
    }
}

// Rows with more words stand above the shorter ones they contain, chest show before chest and hero
// sk before hero, so that a search from the top meets the exact one first. A new row has to keep
// to this.
constexpr Family kFamilies[] = {
    {"sword large", {112, 112}, rewardKey},
    {"arrow stat", {26, 26}, change},
    {"stat icon", {52, 52}, sign},
    {"icon rank", {64, 64}, rankMedal},
    {"add item", {130, 130}, itemCard},
    {"chest show", {260, 260}, chest},
    {"chest", {96, 96}, chest},
    {"runebox pop", {160, 160}, runeCube},
    {"gold pack", {200, 200}, goldPile},
    {"thum hidden", {160, 160}, hidden},
    {"class", {48, 48}, heroClass},
    {"boss icon", {100, 100}, bossPicture},
    {"boss all", {420, 420}, bossPicture},
    {"hero sk", {110, 110}, heroSkill},
    {"spell m", {90, 90}, spell},
    {"thum spell", {140, 140}, spell},
    {"rune m", {130, 130}, rune},
    {"thum runes", {140, 140}, rune},
    {"emblem", {90, 90}, emblem},
    {"tier tiny", {40, 40}, tier},
    {"tier show", {340, 340}, tier},
    {"tier", {180, 180}, tier},
    {"hero a", {420, 460}, fullBody},
    {"hero m", {100, 100}, portrait},
    {"hero", {160, 160}, portrait},
};

}  // namespace

const Family* portraitFamily(const Name& name) {
    return find(kFamilies, name);
}

}  // namespace art
