/*
 * Gives figures of which there is only one still picture the motions that their paths ask for.
 * Tables pair patterns of paths with small functions, each returning the keys of a single body
 * around the unit's feet. stepOf picks the function, first by the whole path and then by what
 * follows the figure's own part of it. unitMotion calls it, adds picture, anchor and place, moves
 * the keys into the cell and wraps it all as a layout. canMove makes the same choice without
 * building anything, so the two agree on which paths have a motion.
 */
#include "host/art/Effects.h"
#include "host/art/Figures.h"
#include "host/art/Layouts.h"

namespace art {

namespace {

using engine::easeIn;
using engine::easeInOut;
using engine::easeOut;

// Half of it, 51, is the middle of a usual cell. A figure higher than two cells, 204, gets 102 as
// its middle instead.
constexpr float kCell = 102;

// A motion before it belongs to a figure: the body has neither picture nor anchor nor place until
// unitMotion fills them in.
struct Move {
    // The length of the whole motion, which the shards get too. Single tracks may end sooner.
    int frames;
    Piece body;
    bool shatters = false;
};

// Positions are ways from where the unit stands, scales are around its feet.

Move breathe() {
    // The first and last keys are equal, so a repeat joins without a jump.
    return {60, {.scale = {{{0, {1, 1}, {}}, {30, {0.98f, 1.035f}, easeInOut(2)}, {60, {1, 1}, easeInOut(2)}}}}};
}
// No keys at all, yet a motion: canMove says yes to it, while a path without a step is refused.
Move still() {
    return {60, {}};
}

// The swings go to -7, 7 and -4 degrees and end at 0, where they began.
Move wiggle() {
    return {
        36,
        {.rotation = {
             {{0, 0, {}}, {8, -7, easeOut(2)}, {18, 7, easeInOut(2)}, {27, -4, easeInOut(2)}, {36, 0, easeInOut(2)}}}}};
}

// Pulls back by 8 in 8 frames, strikes forward to 22 in only 5 and takes the other 17 to return.
// Scale and rotation have their keys at the same frames, so that the squash goes with the pull and
// the stretch with the strike.
Move lunge() {
    return {
        30,
        {.position =
             {{{0, {0, 0}, {}}, {8, {-8, 0}, easeOut(2)}, {13, {22, 4}, easeIn(2)}, {30, {0, 0}, easeInOut(2)}}},
         .scale =
             {{{0, {1, 1}, {}}, {8, {1.06f, 0.92f}, easeOut(2)}, {13, {0.96f, 1.08f}, {}}, {30, {1, 1}, easeOut(2)}}},
         .rotation = {{{0, 0, {}}, {8, -9, easeOut(2)}, {13, 16, easeIn(2)}, {30, 0, easeInOut(2)}}}}};
}

// Each swing is shorter than the one before, 9, 8, 5 and 3, while the squash of the hit wears off
// over the whole length.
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

// The body lies flat from frame 20 on and fades only then. The second opacity key at 20 holds it
// at 255 until the fall is over; without it the fade would begin at frame 0.
Move fallOver() {
    return {30,
            {.position = {{{0, {0, 0}, {}}, {10, {-6, 16}, easeOut(2)}, {20, {-16, 0}, easeIn(2)}}},
             .rotation = {{{0, 0, {}}, {20, -88, easeIn(2)}}},
             .opacity = {{{0, 255, {}}, {20, 255, {}}, {30, 0, {}}}}}};
}

// Swells until frame 5, then shrinks to 0.3 while it fades from frame 8. The last value sets
// shatters, for which unitMotion adds the shards.
Move burst() {
    return {18,
            {.scale = {{{0, {1, 1}, {}}, {5, {1.16f, 1.16f}, easeOut(2)}, {18, {0.3f, 0.3f}, easeIn(2)}}},
             .opacity = {{{0, 255, {}}, {8, 255, {}}, {18, 0, {}}}}},
            true};
}

// Crouches for 5 frames, which is why the position has the same key twice, then rises by 180 and
// is gone at the end. Land starts with the same height, scale and opacity, so change both
// together.
Move leap() {
    return {14,
            {.position = {{{0, {0, 0}, {}}, {5, {0, 0}, {}}, {14, {0, 180}, easeOut(2)}}},
             .scale = {{{0, {1, 1}, {}}, {5, {1.12f, 0.8f}, easeOut(2)}, {9, {0.9f, 1.15f}, {}}}},
             .opacity = {{{0, 255, {}}, {9, 255, {}}, {14, 0, {}}}}}};
}

// Takes over where leap ends. The feet touch the ground at frame 8, and the flattest moment comes
// after that, at 11.
Move land() {
    return {
        16,
        {.position = {{{0, {0, 180}, {}}, {8, {0, 0}, easeIn(2)}}},
         .scale = {{{0, {0.9f, 1.15f}, {}}, {8, {0.95f, 1.1f}, {}}, {11, {1.15f, 0.8f}, {}}, {16, {1, 1}, easeOut(2)}}},
         .opacity = {{{0, 0, {}}, {4, 255, {}}}}}};
}

// In the air between frames 0 and 28 with the top at 14. It ends in the squash with which it
// begins, so that hops can follow each other.
Move hop() {
    return {
        30,
        {.position = {{{0, {0, 0}, {}}, {14, {0, 26}, easeOut(2)}, {28, {0, 0}, easeIn(2)}}},
         .scale = {{{0, {1.06f, 0.92f}, {}}, {6, {0.95f, 1.06f}, {}}, {26, {1, 1}, {}}, {30, {1.06f, 0.92f}, {}}}}}};
}

// Overshoots to 1.15 at frame 12 before it settles at its own size.
Move appear() {
    return {20, {.scale = {{{0, {0.1f, 0.1f}, {}}, {12, {1.15f, 1.15f}, easeOut(3)}, {20, {1, 1}, easeInOut(2)}}}}};
}

/// Out of the ground.
Move grow() {
    // Only the height starts at 0. As scales are around the feet, the figure rises from the ground
    // line instead of spreading from its middle.
    return {30, {.scale = {{{0, {0.9f, 0}, {}}, {20, {1.05f, 1.1f}, easeOut(3)}, {30, {1, 1}, easeInOut(2)}}}}};
}

// Breathes twice, then sinks back in the last 15 frames to the flat shape from which grow starts.
Move hold() {
    return {120,
            {.scale = {{{0, {1, 1}, {}},
                        {30, {0.92f, 1.05f}, easeInOut(2)},
                        {60, {1, 1}, easeInOut(2)},
                        {90, {0.92f, 1.05f}, easeInOut(2)},
                        {105, {1, 1}, easeInOut(2)},
                        {120, {0.9f, 0}, easeIn(2)}}}}};
}

/// What the file of a motion is called after the name of its figure.
struct Step {
    // A pattern for fits, compared with what is left of the path behind the figure's own part.
    std::string_view motion;
    Move (*move)();
};

/// The motions that every character has.
constexpr Step kSteps[] = {
    {"idle", breathe},    {"idle1", breathe},
    {"idle2", wiggle},    {"attack", lunge},
    {"attack_0#", lunge}, {"attack_up*", lunge},
    {"attack_l", lunge},  {"attack_down*", lunge},
    {"sk", lunge},        {"sk_0#", lunge},
    {"jump_01", leap},    {"jump_02", land},
    {"combo_on", hop},    {"combo_ready", breathe},
    {"combo_start", hop}, {"damaged", shake},
    {"pick", hop},        {"win", hop},
};

/// Those of things.
constexpr Step kThingSteps[] = {
    {"", still},      {"idle", still},   {"idle2", still},  {"damaged", shake},  {"dead", burst},
    {"crash", burst}, {"broken", burst}, {"attack", lunge}, {"visible", appear}, {"pick", still},
};

/// What only some have, by the whole path.
struct OwnStep {
    std::string_view path;
    Move (*move)();
    Vec2 corner = {};  // of its cell, seen from where the game puts it
};

// For a cell of 102 these are {-51, -51} and {-51, 0}: the game's point is then the middle of the
// cell, or the middle of its lower edge.
constexpr Vec2 kOnMiddle{-kCell / 2, -kCell / 2}, kOnFeet{-kCell / 2, 0};

// The first pattern that fits wins, so narrow ones have to stand above wide ones:
// boss_003_attack_01_up is a leap only because its line comes before boss_00#_attack_*, which
// lunges.
constexpr OwnStep kOwnSteps[] = {
    // heroes
    {"cha_007/sk_wait", breathe},
    {"cha_007/sk_idle", breathe},
    {"cha_009/ssk_*", lunge},
    {"cha_013/ssk", lunge},
    {"cha_014/sk_wait", breathe},
    {"cha_014/sk_spin", lunge},
    {"cha_015/sk_run_0#", lunge, kOnMiddle},
    {"cha_018/attack_born", appear},
    {"cha_018/sk_flying", leap},
    {"cha_018/passive_start", appear},
    {"cha_018/passive_broken", burst},
    {"cha_019/sk_back", appear},
    {"cha_019/sk_bomb_ready", shake},
    {"cha_020/y_dragon_flying", breathe},
    {"cha_020/y_dragon_fly_down", land},
    {"cha_020/y_dragon_jump", leap},
    {"cha_021/attack_dn", lunge},
    {"cha_022/ssk", lunge},
    {"cha_023/sk_0#_end", breathe},
    {"cha_024/passive", hop},
    {"cha_025/passive", hop},
    {"cha_026/passive_0#", hop, kOnMiddle},
    {"cha_026/boomerang_idle", breathe},
    {"cha_026/boomerang_end", hop},
    {"cha_027/passive_idle*", breathe},
    {"cha_027/passive_0#", lunge},
    {"cha_027/sk_ready_0#", breathe},
    {"cha_027/sk_ready_open_0#", lunge},
    {"cha_029/sk_root", grow},
    {"cha_029/sk_root_idle", hold},
    {"cha_030/sk_idle", breathe},
    {"cha_033/yuki_sword_drop", still},
    {"cha_034/sk_#####_0#", hop},
    {"cha_034/sk_#####_turn_0#", wiggle},
    {"cha_035/mush_bomb", burst},
    {"cha_035/sk_*_jump", land},
    {"cha_038/sk_invisible", fallOver},
    {"cha_039/#_card_attack_stop_#", breathe},
    {"cha_039/#_card_born", appear},
    {"cha_039/#_card_born_back", burst},
    {"cha_040/idle3", breathe},
    {"cha_040/sk_up", leap, kOnFeet},
    {"cha_040/sk_eat_up", leap, kOnFeet},
    {"cha_040/sk_down", land, kOnFeet},
    {"cha_040/sk_eat_down", land, kOnFeet},
    {"cha_040/sk_attack", lunge},
    {"cha_041/sk_idle", breathe},
    {"cha_042/passive", shake},
    {"cha_042/sk_up", lunge},
    {"cha_042/sk_dn", lunge},
    {"cha_043/passive", lunge},
    {"cha_043/sk_o_atk", lunge},
    {"cha_043/sk_o_atk_idle", breathe},
    {"cha_043/sk_o_change", burst},
    {"cha_043/sk_o_visible", appear, kOnMiddle},
    {"cha_044/ssk", lunge},
    {"cha_045/sk_start", hop},
    {"cha_045/sk_attack", lunge},
    {"cha_045/sk_mini_start", appear},
    {"cha_045/sk_mini_dead", burst},
    {"cha_046/y_#####_anubis_visible", appear},
    {"cha_046/y_#####_anubis_damaged*", shake},
    {"cha_049/sk_idle", breathe},
    {"cha_049/sk_call", hop},
    {"cha_049/sk_move_0#", leap},
    {"cha_050/sk_attak_start_0#", lunge},
    {"cha_050/sk_attak_idle_0#", breathe},
    {"cha_050/sk_attak_end_0#", hop},
    {"cha_052/sk_start", hop},
    {"cha_052/sk_loop", breathe},
    {"cha_052/sk_end", lunge},
    {"cha_053/sk_start", hop},
    {"cha_053/sk_lupe", breathe},
    {"cha_053/sk_end", lunge},
    {"cha_053/bomb_#####_start", appear},
    {"cha_053/bomb_#####_attack", shake},
    {"cha_053/x_bomb", burst},
    {"cha_053/x_bomb_idle", still},
    {"cha_053/x_bomb_start", appear},
    {"cha_054/sk", leap},
    {"cha_054/sk_down", land},
    {"cha_054/sk_idle", shake},
    // what they leave behind
    {"cha_005_fx_01/cha_005_sk#_wolf_atk", lunge},
    {"cha_023_fx_01/hector_bomb_fx", burst},
    {"cha_030_fx_01/Nicole_passive_idle_fx", still},
    {"cha_039_fx_01/cha_039_passive_idle_fx", still},
    // monsters
    {"minion_*idle_atk", wiggle},
    {"minion_*idle_damaged", shake},
    {"gimmick_chicken/chicken_0#_dead", burst},
    {"gimmick_wolf/wolf_sk", lunge},
    {"golem_dead/golem_dead_#", fallOver, kOnFeet},
    {"dead_god/death_run", hop},
    {"dead_god/death_jump1", leap},
    {"dead_god/death_jump2", land},
    // bosses
    {"boss_001/boss_001_jumping", leap},
    {"boss_001/boss_001_landing", land},
    {"boss_001/boss_001_idle_*", breathe},
    {"boss_001/boss_001_sk*", lunge},
    {"boss_002/boss_002_sk_b_start", leap},
    {"boss_002/boss_002_sk_b_end", land},
    {"boss_002/boss_002_rage", shake},
    {"boss_002/boss_002_mini_sk", lunge},
    {"boss_00#/boss_00#_mini_visible", appear},
    {"boss_00#/boss_00#_mini_invisible", burst},
    {"boss_003/boss_003_attack_01_up", leap},
    {"boss_003/boss_003_attack_01_down", land},
    {"boos_004/boss_004_attack_01_up", leap},
    {"boos_004/boss_004_attack_01_down", land},
    {"boss_00#/boss_00#_attack_*", lunge},
    {"boos_004/boss_004_sk_*", lunge},
    // things
    {"gimmick_bomb/bomb_damaged_fx", shake},
    {"gimmick_door/door_*", still},
    {"gimmick_fire/fire_gimmick_idle", breathe},
    {"gimmick_portal/portal_#_idle", breathe},
    {"gimmick_random_box/random_box_active", wiggle},
    {"gimmick_tower_bow/attack_0#", lunge},
    {"gimmick_tower_bow/turn_0#", wiggle},
};

// Returns a pointer to a function that makes a Move. Taking the table by reference lets the
// compiler count its entries, so both tables can grow freely.
template <size_t N>
Move (*findStep(const Step (&steps)[N], std::string_view motion))() {
    for (const Step& step : steps) {
        if (fits(step.motion, motion)) return step.move;
    }
    // Null is how a figure says that it lacks this motion; canMove turns it into false.
    return nullptr;
}

// The own steps come first and can thus overrule the common ones. If the figure's files are
// "cha_013/", the path "cha_013/attack" fits none of them, leaves "attack" and becomes a lunge.
// The result may hold a view of the given path, so it must not outlive that string.
OwnStep stepOf(const Figure& figure, std::string_view path) {
    for (const OwnStep& step : kOwnSteps) {
        if (fits(step.path, path)) return step;
    }
    // substr throws when it starts behind the end, so a path shorter than the figure's part is cut
    // to nothing. For a thing that is the motion "", which stands still.
    const std::string_view motion = path.substr(std::min(figure.files.size(), path.size()));
    return {path, figure.lives ? findStep(kSteps, motion) : findStep(kThingSteps, motion)};
}

/// Shared by all of its motions.
std::string pictureOf(const Figure& figure, std::string_view path) {
    // Files of "cha_013/" give "animation/cha_013/cha_013.png", as a folder's picture has the
    // folder's name. Files that end with an underscore, like "x/y_", give "animation/x/y.png".
    std::string name(path.substr(0, figure.files.size()));
    if (name.ends_with('/')) name += path.substr(0, name.size() - 1);
    if (name.ends_with('_')) name.pop_back();
    return "animation/" + name + ".png";
}

}  // namespace

bool canMove(const std::string& path) {
    const Figure* figure = findFigure(path);
    return figure && stepOf(*figure, path).move;
}

std::optional<engine::Layout> unitMotion(const std::string& path) {
    // From here on neither the figure nor the step's function can be null.
    if (!canMove(path)) return {};
    const Figure* figure = findFigure(path);
    const OwnStep step = stepOf(*figure, path);
    Move move = step.move();
    move.body.picture = pictureOf(*figure, path);
    const float side = figure->size.height, middle = side > 2 * kCell ? kCell : kCell / 2;
    constexpr float kFeet = 48;  // below the middle of a cell
    // Grows with the middle: 48 in a usual cell, 96 in a double one.
    const float feet = kFeet * middle / (kCell / 2);
    // The point of the picture that lies at the feet. With a side of 102 it is 0.5 - 48 / 102,
    // about 0.03 above the lower edge. Set on the place below, it brings the picture's centre to
    // the middle of the cell.
    move.body.anchor = {0.5f, 0.5f - feet / side};
    move.body.place = {middle, middle - feet};
    // The keys were ways from the feet and become points in the cell: the 22 of a lunge turns into
    // 51 + 22 = 73. This needs the place to be set already. Moves without position keys just stay
    // at the place.
    for (auto& key : move.body.position.keys) key.value += move.body.place;
    // The body is moved away here, so everything about it has to be done before. Frames and
    // shatters are still good to read.
    std::vector pieces{std::move(move.body)};
    if (move.shatters) {
        // The colour depends on the path, so the same motion breaks into the same colour each
        // time.
        const Color color = mix(tint(Name(path), hex(0xd8cfe8)), engine::kWhite, 0.25f);
        Pieces shards = scatter("light_spark.png", color, 7, 70, move.frames, {middle, middle});
        std::move(shards.begin(), shards.end(), std::back_inserter(pieces));
    }
    return showing(std::make_shared<Motion>(path, std::move(pieces), move.frames, Placing{step.corner}));
}

}  // namespace art
