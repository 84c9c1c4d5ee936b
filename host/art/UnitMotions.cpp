#include "engine/view/Label.h"
#include "host/art/Drawings.h"
#include "host/art/Effects.h"
#include "host/art/Layouts.h"

namespace art {

namespace {

using engine::easeIn;
using engine::easeInOut;
using engine::easeOut;

constexpr float kCell = 102;

struct Move {
    int frames;
    Piece body;
    bool shatters = false;
};

// Positions are ways from where the unit stands, scales are around its feet.

Move breathe() {
    return {60, {.scale = {{{0, {1, 1}, {}}, {30, {0.98f, 1.035f}, easeInOut(2)}, {60, {1, 1}, easeInOut(2)}}}}};
}
Move still() {
    return {60, {}};
}

Move wiggle() {
    return {
        36,
        {.rotation = {
             {{0, 0, {}}, {8, -7, easeOut(2)}, {18, 7, easeInOut(2)}, {27, -4, easeInOut(2)}, {36, 0, easeInOut(2)}}}}};
}

Move lunge() {
    return {
        30,
        {.position =
             {{{0, {0, 0}, {}}, {8, {-8, 0}, easeOut(2)}, {13, {22, 4}, easeIn(2)}, {30, {0, 0}, easeInOut(2)}}},
         .scale =
             {{{0, {1, 1}, {}}, {8, {1.06f, 0.92f}, easeOut(2)}, {13, {0.96f, 1.08f}, {}}, {30, {1, 1}, easeOut(2)}}},
         .rotation = {{{0, 0, {}}, {8, -9, easeOut(2)}, {13, 16, easeIn(2)}, {30, 0, easeInOut(2)}}}}};
}

Move shake() {
    return {20,
            {.position = {{{0, {0, 0}, {}},
                           {3, {-9, 0}, {}},
                           {7, {8, 0}, {}},
                           {11, {-5, 0}, {}},
                           {15, {3, 0}, {}},
                           {20, {0, 0}, {}}}},
             .scale = {{{0, {1.08f, 0.9f}, {}}, {20, {1, 1}, easeOut(2)}}}}};
}

Move fallOver() {
    return {30,
            {.position = {{{0, {0, 0}, {}}, {10, {-6, 16}, easeOut(2)}, {20, {-16, 0}, easeIn(2)}}},
             .rotation = {{{0, 0, {}}, {20, -88, easeIn(2)}}},
             .opacity = {{{0, 255, {}}, {20, 255, {}}, {30, 0, {}}}}}};
}

Move burst() {
    return {18,
            {.scale = {{{0, {1, 1}, {}}, {5, {1.16f, 1.16f}, easeOut(2)}, {18, {0.3f, 0.3f}, easeIn(2)}}},
             .opacity = {{{0, 255, {}}, {8, 255, {}}, {18, 0, {}}}}},
            true};
}

Move leap() {
    return {14,
            {.position = {{{0, {0, 0}, {}}, {5, {0, 0}, {}}, {14, {0, 180}, easeOut(2)}}},
             .scale = {{{0, {1, 1}, {}}, {5, {1.12f, 0.8f}, easeOut(2)}, {9, {0.9f, 1.15f}, {}}}},
             .opacity = {{{0, 255, {}}, {9, 255, {}}, {14, 0, {}}}}}};
}

Move land() {
    return {
        16,
        {.position = {{{0, {0, 180}, {}}, {8, {0, 0}, easeIn(2)}}},
         .scale = {{{0, {0.9f, 1.15f}, {}}, {8, {0.95f, 1.1f}, {}}, {11, {1.15f, 0.8f}, {}}, {16, {1, 1}, easeOut(2)}}},
         .opacity = {{{0, 0, {}}, {4, 255, {}}}}}};
}

Move hop() {
    return {
        30,
        {.position = {{{0, {0, 0}, {}}, {14, {0, 26}, easeOut(2)}, {28, {0, 0}, easeIn(2)}}},
         .scale = {{{0, {1.06f, 0.92f}, {}}, {6, {0.95f, 1.06f}, {}}, {26, {1, 1}, {}}, {30, {1.06f, 0.92f}, {}}}}}};
}

Move appear() {
    return {20, {.scale = {{{0, {0.1f, 0.1f}, {}}, {12, {1.15f, 1.15f}, easeOut(3)}, {20, {1, 1}, easeInOut(2)}}}}};
}

struct Row {
    std::string_view words;
    Move (*move)();
};

// "dead" comes last: it is in the name of the death god too.
constexpr Row kLiving[] = {
    {"damaged", shake}, {"hurt", shake},   {"atked", shake}, {"crash", burst},   {"broken", burst}, {"end", breathe},
    {"idle", breathe},  {"win", hop},      {"pick", hop},    {"run", hop},       {"combo", hop},    {"visible", appear},
    {"apear", appear},  {"start", appear}, {"drop", appear}, {"attack", lunge},  {"atk", lunge},    {"sk", lunge},
    {"ssk", lunge},     {"bump", lunge},   {"turn", wiggle}, {"dead", fallOver},
};
constexpr Row kThings[] = {
    {"damaged", shake}, {"dead", burst}, {"crash", burst},    {"broken", burst}, {"attack", lunge}, {"open", wiggle},
    {"active", wiggle}, {"pick", still}, {"visible", appear}, {"start", appear}, {"fire", breathe}, {"portal", breathe},
};

template <size_t N>
Move pick(const Row (&rows)[N], const Name& name, Move otherwise) {
    for (const Row& row : rows) {
        if (name.has(row.words)) return row.move();
    }
    return otherwise;
}

bool isAlive(const Name& name) {
    for (const char* word : {"cha", "minion", "boss", "boos", "golem", "wolf", "pig", "chicken", "god"}) {
        if (name.has(word)) return true;
    }
    return false;
}

Move moveOf(const Name& name) {
    if (name.has("jump")) return name.number(0) == 2 ? land() : leap();
    if (name.stem.ends_with("idle2")) return wiggle();
    return isAlive(name) ? pick(kLiving, name, breathe()) : pick(kThings, name, still());
}

/// Heroes who are something else for a while and the helpers who look like them, by how these motions begin.
constexpr std::pair<std::string_view, const char*> kForms[] = {
    {"cha_018/passive_idle", "gimmick_fire/fire"}, {"cha_020/y_dragon", "boss_001/boss_001"},
    {"cha_019/sk_idle", "gimmick_bomb/bomb"},      {"cha_019/sk_bomb_ready", "gimmick_bomb/bomb_damaged"},
    {"cha_027/passive_idle", "cha_027/small_27"},  {"cha_027/passive_drop", "cha_027/small_27"},
    {"cha_027/passive_03", "cha_027/small_27"},    {"cha_027/passive_04", "cha_027/small_27"},
};

/// Characters look the same in all their motions; what else lies in their folder has a name that tells it apart.
std::string pictureOf(const Name& name) {
    for (const auto& [motion, form] : kForms) {
        if ((name.folder + "/" + name.stem).starts_with(motion)) return std::string("animation/") + form + ".png";
    }
    const Family* own = boardFamily(name);
    const Name folder(name.folder + "/" + name.folder);
    const bool same = own == boardFamily(folder) && isAlive(name) && !name.has("chicken");
    return "animation/" + name.folder + "/" + (same ? name.folder : name.stem) + ".png";
}

}  // namespace

engine::Layout unitMotion(const Name& name) {
    Move move = moveOf(name);
    move.body.picture = pictureOf(name);
    const Family* family = boardFamily(Name(move.body.picture));
    const float side = family ? family->size.height : 140, middle = side > 2 * kCell ? kCell : kCell / 2;
    constexpr float kFeet = 48;  // below the middle of a cell
    const float feet = kFeet * middle / (kCell / 2);
    move.body.anchor = {0.5f, 0.5f - feet / side};
    move.body.place = {middle, middle - feet};
    for (auto& key : move.body.position.keys) key.value += move.body.place;
    std::vector pieces{std::move(move.body)};
    if (move.shatters) {
        const Color color = mix(tint(name, hex(0xd8cfe8)), engine::kWhite, 0.25f);
        Pieces shards = scatter("light_spark.png", color, 7, 70, move.frames, {middle, middle});
        std::move(shards.begin(), shards.end(), std::back_inserter(pieces));
    }
    engine::Layout layout =
        showing(std::make_shared<Motion>(name.folder + "/" + name.stem, std::move(pieces), move.frames));
    if (name.has("gimmick poison")) {
        auto* countdown = layout.root->add(engine::make<engine::Label>("", letters(34, engine::kWhite)));
        countdown->name = "Text_poison_turn";
        countdown->position = {middle, middle - 8};
    }
    return layout;
}

}  // namespace art
