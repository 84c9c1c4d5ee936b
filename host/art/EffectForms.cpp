/*
 * Builds the shows that effects consist of: lists of pieces, each a picture with key frames for
 * place, scale, rotation and opacity, and a length in frames. The helpers at the top make single
 * pieces such as a flash, a ripple or a pulse, and scatter makes a ring of them. The functions in
 * form put these together, taking colour, thing and size from the row of an effect. None of them
 * keeps any state, so the same row gives the same show each time.
 */
#include <numbers>

#include "host/art/Effects.h"

namespace art {

namespace {

using engine::easeIn;
using engine::easeInOut;
using engine::easeOut;

// Points in one unit of a row's size, for the forms that reach to the right: a size of 6 is 612
// points.
constexpr float kCell = 102;

// Appends the right list to the left one, whose pieces stay first. Both come by value, so the
// strings and key frames of temporaries are moved along.
Pieces operator+(Pieces pieces, Pieces more) {
    std::move(more.begin(), more.end(), std::back_inserter(pieces));
    return pieces;
}

/// Light that comes up and goes.
Piece flash(Color color, float size, int frames) {
    // Full size is reached after a third of the time: with 36 frames it grows until 12 and fades
    // until 36. Fewer than 3 frames would put the first two keys on the same frame.
    return {.picture = "light_spot.png",
            .color = color,
            .scale = {{{0, {0.4f, 0.4f}, {}}, {frames / 3, Vec2{size, size}, easeOut(3)}}},
            .opacity = {{{0, 255, {}}, {frames / 3, 230, {}}, {frames, 0, {}}}}};
}

// Opacity jumps from 0 to full within one frame of begin, so a ripple that starts late does not
// show before its turn. The end has to lie beyond begin + 1.
Piece ripple(Color color, float size, int begin, int end) {
    return {.picture = "light_halo.png",
            .color = color,
            .scale = {{{begin, {0.2f, 0.2f}, {}}, {end, Vec2{size, size}, easeOut(3)}}},
            .opacity = {{{begin, 0, {}}, {begin + 1, 255, {}}, {end, 0, easeIn(2)}}}};
}

// The last key repeats the first, so the show can start over without a jump. A size of 1 swings
// between 0.96 and 1.08, largest at half time.
Piece pulse(std::string picture, Color color, float size, int frames) {
    const Vec2 large{size * 1.08f, size * 1.08f}, small{size * 0.96f, size * 0.96f};
    return {.picture = std::move(picture),
            .color = color,
            .scale = {{{0, small, {}}, {frames / 2, large, easeInOut(2)}, {frames, small, easeInOut(2)}}},
            .opacity = {{{0, 200, {}}, {frames / 2, 255, {}}, {frames, 200, {}}}}};
}

// Turns between the two angles in 14 frames and is gone at 20, so a show with a slash needs at
// least 20 frames.
Piece slash(Color color, float from, float to) {
    return {.picture = "light_slash.png",
            .color = mix(color, engine::kWhite, 0.6f),
            .scale = {{{0, {0.5f, 0.5f}, {}}, {8, {1.25f, 1.25f}, easeOut(2)}}},
            .rotation = {{{0, from, {}}, {14, to, easeOut(2)}}},
            .opacity = {{{0, 255, {}}, {12, 255, {}}, {20, 0, {}}}}};
}

/// From the origin to the right.
Piece line(const char* picture, const Effect& row) {
    constexpr float kPicture = 420;
    // Scale that stretches a picture 420 wide over the row's cells: 6 cells give 612 / 420, about
    // 1.46. The anchor at the left edge makes it grow only to the right.
    const float length = row.size * kCell / kPicture;
    return {.picture = picture,
            .color = mix(row.color, engine::kWhite, 0.35f),
            .anchor = {0, 0.5f},
            .scale = {{{0, {0.2f * length, 1}, {}},
                       {5, {length, 1.2f}, easeOut(2)},
                       {10, {length, 0.8f}, {}},
                       {15, {length, 1.2f}, {}},
                       {24, {length, 0.3f}, {}}}},
            .opacity = {{{0, 255, {}}, {8, 170, {}}, {12, 255, {}}, {24, 0, {}}}}};
}

// A thing with a slash in it is a path below "animation/"; a plain word is one of the "thing_"
// pictures.
std::string pictureOf(const Effect& row) {
    const std::string thing(row.thing);
    return thing.find('/') == std::string::npos ? "thing_" + thing + ".png" : "animation/" + thing + ".png";
}

Show rising(const Effect& row, const char* picture, Color color) {
    Pieces pieces{flash(row.color, 1.3f, 36), ripple(row.color, 1.1f, 0, 26)};
    for (int i = 0; i < 6; ++i) {
        // Six pieces side by side from x = -42 to 43. The remainders mix up heights and starts so
        // that they do not rise as a row: heights go -34, -2, -18 and again, starts 0, 5, 10, 1,
        // 6, 11. The last one ends at 11 + 24 = 35, within the 40 frames of the show.
        const Vec2 from{-42 + 17 * static_cast<float>(i), -34 + 16 * static_cast<float>(i * 5 % 3)};
        const int begin = i * 5 % 14;
        pieces.push_back(
            {.picture = picture,
             .color = color,
             .position = {{{begin, from, {}}, {begin + 24, from + Vec2{0, 66}, easeOut(2)}}},
             .opacity = {{{begin, 0, {}}, {begin + 4, 255, {}}, {begin + 16, 255, {}}, {begin + 24, 0, {}}}}});
    }
    return {std::move(pieces), 40};
}

}  // namespace

// Sends the pieces out evenly around a circle while they shrink and fade. Every second one goes
// the full radius and the others 0.72 of it, and every third is smaller, which keeps the ring from
// looking regular. The 0.3 turns the whole ring: of five pieces, the first leaves at 21.6 degrees
// instead of 0. A count of 0 gives an empty list.
Pieces scatter(std::string picture, Color color, int count, float radius, int frames, Vec2 from) {
    Pieces pieces;
    for (int i = 0; i < count; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * (static_cast<float>(i) + 0.3f) / static_cast<float>(count);
        const float reach = radius * (i % 2 ? 1 : 0.72f), size = i % 3 ? 0.9f : 0.6f;
        pieces.push_back(
            {.picture = picture,
             .color = color,
             .position = {{{0, from, {}}, {frames, from + Vec2{std::cos(angle), std::sin(angle)} * reach, easeOut(3)}}},
             .scale = {{{0, Vec2{size, size}, {}}, {frames, Vec2{size, size} * 0.4f, easeIn(2)}}},
             .opacity = {{{0, 255, {}}, {frames / 2, 230, {}}, {frames, 0, {}}}}});
    }
    return pieces;
}

namespace form {

// --- a moment's work ---

Show hit(const Effect& row) {
    Piece rays{.picture = "light_rays.png",
               .color = mix(row.color, engine::kWhite, 0.5f),
               .scale = {{{0, {0.3f, 0.3f}, {}}, {8, {1.1f, 1.1f}, easeOut(3)}}},
               .rotation = {{{0, -15, {}}, {22, 15, {}}}},
               .opacity = {{{0, 255, {}}, {10, 255, {}}, {22, 0, {}}}}};
    // The number at the end is the length of the show. In all these forms it is no less than the
    // last key of any piece; a longer piece would need a longer show.
    return {Pieces{flash(row.color, 1.1f, 18), std::move(rays), ripple(row.color, 1.2f, 2, 24)} +
                scatter("light_spark.png", row.color, 6, 62, 24),
            24};
}

Show cut(const Effect& row) {
    return {Pieces{slash(row.color, -110, 70), flash(row.color, 0.9f, 16)} +
                scatter("light_spark.png", row.color, 5, 56, 20),
            20};
}

Show whirl(const Effect& row) {
    Pieces pieces{ripple(row.color, 2.2f, 0, 26), flash(row.color, 1.2f, 20)};
    // One blade, and behind it what the eye still sees of it.
    for (int i = 0; i < 4; ++i) {
        // The blades follow each other at 0, 38, 76 and 114 degrees, and each turns by 480.
        const float behind = 38 * static_cast<float>(i);
        Piece blade = slash(row.color, -behind, 480 - behind);
        // Halves the light from blade to blade: 255, 127, 63, 31. This replaces the fade of slash,
        // which would begin at 12, before the turn ends at 14. The shift gives an int, and the
        // braces do not allow it to narrow without the cast.
        blade.opacity = {
            {{0, static_cast<uint8_t>(255 >> i), {}}, {16, static_cast<uint8_t>(255 >> i), {}}, {24, 0, {}}}};
        pieces.push_back(std::move(blade));
    }
    return {std::move(pieces), 26};
}

// Only the ripple and the puffs take the row's colour. The sparks fly farther than the puffs, 120
// against 74, and are gone sooner.
Show blast(const Effect& row) {
    return {Pieces{flash(hex(0xffe08a), 2.4f, 24), ripple(row.color, 2.2f, 3, 28)} +
                scatter("light_puff.png", mix(row.color, engine::kWhite, 0.25f), 7, 74, 34) +
                scatter("light_spark.png", kYellow, 8, 120, 26),
            34};
}

Show smoke(const Effect& row) {
    return {scatter("light_puff.png", row.color, 7, 46, 28) + Pieces{flash(row.color, 0.8f, 12)}, 28};
}

Show wave(const Effect& row) {
    return {{ripple(row.color, 2.6f, 0, 22), ripple(row.color, 2.2f, 6, 28), flash(row.color, 1.4f, 20)}, 28};
}

Show bless(const Effect& row) {
    return rising(row, "light_spark.png", row.color);
}

Show heal(const Effect& row) {
    return rising(row, "icon_heal_s.png", engine::kWhite);
}

Show stars(const Effect& row) {
    return {scatter("thing_star.png", row.color, 5, 66, 30), 30};
}

// The thing overshoots to 1.2 and settles at its own size by frame 14. It keeps its own colours;
// the row's colour goes to the light around it.
Show appear(const Effect& row) {
    Piece thing{.picture = pictureOf(row),
                .scale = {{{0, {0.2f, 0.2f}, {}}, {9, {1.2f, 1.2f}, easeOut(3)}, {14, {1, 1}, {}}}},
                .opacity = {{{0, 255, {}}, {24, 255, {}}, {32, 0, {}}}}};
    return {Pieces{flash(row.color, 1.1f, 28), std::move(thing)} + scatter("light_spark.png", row.color, 5, 58, 28),
            32};
}

Show fall(const Effect& row) {
    Piece thing{.picture = pictureOf(row),
                .position = {{{0, {0, 420}, {}}, {16, {0, 0}, easeIn(2)}}},
                .opacity = {{{0, 0, {}}, {3, 255, {}}, {18, 255, {}}, {22, 0, {}}}}};
    // The dust waits for the thing to land: it is unseen until 15 and starts at 16, the frame in
    // which the fall ends. The two have to change together.
    Piece dust{.picture = "light_halo.png",
               .color = row.color,
               .scale = {{{16, {0.3f, 0.15f}, {}}, {30, {1.2f, 0.6f}, easeOut(3)}}},
               .opacity = {{{15, 0, {}}, {16, 255, {}}, {30, 0, easeIn(2)}}}};
    return {{std::move(dust), std::move(thing)}, 30};
}

// --- to the right ---

Show ray(const Effect& row) {
    return {{line("light_beam.png", row), flash(row.color, 0.9f, 20)}, 24};
}

Show bolt(const Effect& row) {
    return {{line("light_bolt.png", row), flash(row.color, 0.9f, 20)}, 24};
}

Show shot(const Effect& row) {
    // Flies at an even speed, without easing, and vanishes on arrival at frame 16.
    Piece thing{.picture = pictureOf(row),
                .position = {{{0, {0, 0}, {}}, {16, {row.size * kCell, 0}, {}}}},
                .opacity = {{{0, 255, {}}, {15, 255, {}}, {16, 0, {}}}}};
    return {{flash(row.color, 0.8f, 14), std::move(thing)}, 18};
}

// --- what stays ---

Show stay(const Effect& row) {
    return {{pulse("light_spot.png", row.color, 1, 60), pulse(pictureOf(row), engine::kWhite, 1, 60)}, 60};
}

// Has no key frames, so the picture only stands at the origin; any travel has to come from whoever
// shows it.
Show fly(const Effect& row) {
    return {{{.picture = pictureOf(row)}}, 20};
}

// One full turn at an even speed, which ends as it began and so can repeat smoothly.
Show roll(const Effect& row) {
    return {{{.picture = pictureOf(row), .rotation = {{{0, 0, {}}, {24, 360, {}}}}}}, 24};
}

Show glow(const Effect& row) {
    return {{pulse("light_spot.png", row.color, 1.1f, 60), pulse("light_halo.png", row.color, 0.8f, 60)}, 60};
}

/// Around somebody who is not to be hidden. It stands out from blocks of every colour.
Show ring(const Effect& row) {
    return {{pulse("light_halo.png", row.color, 1.15f, 60), pulse("light_halo.png", engine::kWhite, 1, 60)}, 60};
}

Show spark(const Effect& row) {
    return {{pulse("light_spot.png", row.color, 0.5f, 20), pulse("light_spark.png", engine::kWhite, 1, 20)}, 20};
}

// --- signs of the board ---

Show box(const Effect& row) {
    return {{pulse("marker.png", row.color, 1, 48)}, 48};
}

Show area(const Effect& row) {
    return {{{.picture = "light_area.png",
              .color = row.color,
              .opacity = {{{0, 190, {}}, {30, 255, easeInOut(2)}, {60, 190, easeInOut(2)}}}}},
            60};
}

Show aim(const Effect&) {
    return {{pulse("crosshair.png", engine::kWhite, 1, 30)}, 30};
}

Show frame(const Effect& row) {
    return {{pulse("ready_frame.png", row.color, 1, 40)}, 40};
}

Show comboSign(const Effect& row) {
    return {{pulse("ways_" + std::string(row.thing) + ".png", engine::kWhite, 1, 60)}, 60};
}

Show comboBlow(const Effect& row) {
    return {{flash(row.color, 1.1f, 24),
             {.picture = "ways_" + std::string(row.thing) + ".png",
              .scale = {{{0, {0.4f, 0.4f}, {}}, {12, {1.9f, 1.9f}, easeOut(3)}}},
              .opacity = {{{0, 255, {}}, {16, 255, {}}, {24, 0, {}}}}}},
            24};
}

Show pointer(const Effect&) {
    return {{{.picture = "down_m.png",
              .position = {{{0, {0, 40}, {}}, {20, {0, 56}, easeInOut(2)}, {40, {0, 40}, easeInOut(2)}}}}},
            40};
}

// The anchor near the top of the picture puts the fingertip, not the middle of the hand, at the
// origin. The ripple starts at 18, just before the hand is at its highest at 20.
Show finger(const Effect&) {
    return {{{.picture = "finger_hand.png",
              .anchor = {0.3f, 0.95f},
              .position = {{{0, {0, -8}, {}}, {20, {0, 6}, easeInOut(2)}, {40, {0, -8}, easeInOut(2)}}}},
             ripple(engine::kWhite, 0.9f, 18, 40)},
            40};
}

Show waiting(const Effect&) {
    Pieces pieces;
    constexpr std::string_view kBlocks[] = {"b_r", "b_y", "b_g", "b_b"};
    for (int i = 0; i < 4; ++i) {
        // Centres the four blocks around the origin, at -81, -27, 27 and 81.
        const Vec2 place{-81 + 54 * static_cast<float>(i), 0};
        // Each block hops 7 frames after the one before it. The last starts at 21 and lands at 41,
        // so all of them rest until the show ends at 54.
        const int begin = i * 7;
        pieces.push_back({.picture = "animation/block/" + std::string(kBlocks[i]) + ".png",
                          .position = {{{begin, place, {}},
                                        {begin + 10, place + Vec2{0, 30}, easeOut(2)},
                                        {begin + 20, place, easeIn(2)}}},
                          .scale = {{{0, {0.5f, 0.5f}, {}}}}});
    }
    return {std::move(pieces), 54};
}

}  // namespace form

}  // namespace art
