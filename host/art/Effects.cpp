#include "host/art/Effects.h"

#include <numbers>

#include "host/art/Drawings.h"
#include "host/art/Figure.h"
#include "host/art/Layouts.h"
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

using engine::easeIn;
using engine::easeInOut;
using engine::easeOut;

struct Show {
    Pieces pieces;
    int frames;
};

Piece flash(Color color, float size, int frames) {
    return {.picture = "light_spot.png",
            .color = color,
            .scale = {{{0, {0.4f, 0.4f}, {}}, {frames / 3, Vec2{size, size}, easeOut(3)}}},
            .opacity = {{{0, 255, {}}, {frames / 3, 230, {}}, {frames, 0, {}}}}};
}

Piece ripple(Color color, float size, int begin, int end) {
    return {.picture = "light_halo.png",
            .color = color,
            .scale = {{{begin, {0.2f, 0.2f}, {}}, {end, Vec2{size, size}, easeOut(3)}}},
            .opacity = {{{begin, 0, {}}, {begin + 1, 255, {}}, {end, 0, easeIn(2)}}}};
}

Piece pulse(std::string picture, Color color, float size, int frames) {
    const Vec2 large{size * 1.08f, size * 1.08f}, small{size * 0.96f, size * 0.96f};
    return {.picture = std::move(picture),
            .color = color,
            .scale = {{{0, small, {}}, {frames / 2, large, easeInOut(2)}, {frames, small, easeInOut(2)}}},
            .opacity = {{{0, 200, {}}, {frames / 2, 255, {}}, {frames, 200, {}}}}};
}

Pieces operator+(Pieces pieces, Pieces more) {
    std::move(more.begin(), more.end(), std::back_inserter(pieces));
    return pieces;
}

Show hit(const Name&, Color color) {
    Piece rays{.picture = "light_rays.png",
               .color = mix(color, engine::kWhite, 0.5f),
               .scale = {{{0, {0.3f, 0.3f}, {}}, {8, {1.1f, 1.1f}, easeOut(3)}}},
               .rotation = {{{0, -15, {}}, {22, 15, {}}}},
               .opacity = {{{0, 255, {}}, {10, 255, {}}, {22, 0, {}}}}};
    return {Pieces{flash(color, 1.1f, 18), std::move(rays), ripple(color, 1.2f, 2, 24)} +
                scatter("light_spark.png", color, 6, 62, 24),
            24};
}

Show explosion(const Name&, Color color) {
    return {Pieces{flash(hex(0xffe08a), 2.4f, 24), ripple(color, 2.2f, 3, 28)} +
                scatter("light_puff.png", mix(color, engine::kWhite, 0.25f), 7, 74, 34) +
                scatter("light_spark.png", kYellow, 8, 120, 26),
            34};
}

Show smoke(const Name&, Color) {
    return {scatter("light_puff.png", engine::kWhite, 7, 46, 28) + Pieces{flash(engine::kWhite, 0.8f, 12)}, 28};
}

Show cut(const Name&, Color color) {
    Piece moon{.picture = "light_slash.png",
               .color = mix(color, engine::kWhite, 0.6f),
               .scale = {{{0, {0.5f, 0.5f}, {}}, {8, {1.25f, 1.25f}, easeOut(2)}}},
               .rotation = {{{0, -110, {}}, {12, 70, easeOut(2)}}},
               .opacity = {{{0, 255, {}}, {10, 255, {}}, {20, 0, {}}}}};
    return {Pieces{std::move(moon), flash(color, 0.9f, 16)} + scatter("light_spark.png", color, 5, 56, 20), 20};
}

/// From the origin to the right: whoever plays it turns it.
Show ray(const Name& name, Color color) {
    const bool isBolt = name.has("lighting") || name.has("lightning") || name.has("electric");
    Piece line{.picture = isBolt ? "light_bolt.png" : "light_beam.png",
               .color = mix(color, engine::kWhite, 0.35f),
               .anchor = {0, 0.5f},
               .scale = {{{0, {0.2f, 1}, {}},
                          {5, {1, 1.2f}, easeOut(2)},
                          {10, {1, 0.8f}, {}},
                          {15, {1, 1.2f}, {}},
                          {24, {1, 0.3f}, {}}}},
               .opacity = {{{0, 255, {}}, {8, 170, {}}, {12, 255, {}}, {24, 0, {}}}}};
    return {{std::move(line), flash(color, 0.9f, 20)}, 24};
}

/// To the right too, as far as a board reaches.
Show flight(const Name&, Color color) {
    Piece arrow{.picture = "enemy_arrow.png",
                .position = {{{0, {0, 0}, {}}, {16, {620, 0}, {}}}},
                .opacity = {{{0, 255, {}}, {12, 255, {}}, {16, 0, {}}}}};
    return {{flash(color, 0.8f, 14), std::move(arrow)}, 18};
}

Show wave(const Name&, Color color) {
    return {{ripple(color, 2.6f, 0, 22), ripple(color, 2.2f, 6, 28), flash(color, 1.4f, 20)}, 28};
}

/// Something good that rises around its taker.
Show blessing(const Name& name, Color color) {
    Pieces pieces{flash(color, 1.3f, 36), ripple(color, 1.1f, 0, 26)};
    const bool heals = name.has("heal");
    for (int i = 0; i < 6; ++i) {
        const Vec2 from{-42 + 17 * static_cast<float>(i), -34 + 16 * static_cast<float>(i * 5 % 3)};
        const int begin = i * 5 % 14;
        pieces.push_back(
            {.picture = heals ? "icon_heal_s.png" : "light_spark.png",
             .color = heals ? engine::kWhite : color,
             .position = {{{begin, from, {}}, {begin + 24, from + Vec2{0, 66}, easeOut(2)}}},
             .opacity = {{{begin, 0, {}}, {begin + 4, 255, {}}, {begin + 16, 255, {}}, {begin + 24, 0, {}}}}});
    }
    return {std::move(pieces), 40};
}

/// What the name speaks of. Where it only says that a hero uses a skill: what that hero carries.
std::string thingOf(const Name& name) {
    const Name folder(name.folder), file(name.stem);
    const auto tellsMore = [](const std::string& word) {
        return word.size() > 1 && word != "sk" && word != "skill" && symbol(word);
    };
    std::string thing = name.stem;
    if (folder.has("cha") && std::none_of(file.words.begin(), file.words.end(), tellsMore)) {
        const std::string_view tool = heroLook(folder.number(0)).item;
        if (!tool.empty()) thing = tool;
    }
    return "thing_" + thing + ".png";
}

/// A thing that the name speaks of, which pops up and goes.
Show apparition(const Name& name, Color color) {
    Piece thing{.picture = thingOf(name),
                .scale = {{{0, {0.2f, 0.2f}, {}}, {9, {1.2f, 1.2f}, easeOut(3)}, {14, {1, 1}, {}}}},
                .opacity = {{{0, 255, {}}, {24, 255, {}}, {32, 0, {}}}}};
    return {Pieces{flash(color, 1.1f, 28), std::move(thing)} + scatter("light_spark.png", color, 5, 58, 28), 32};
}

/// The same, staying where it is put.
Show lasting(const Name& name, Color color) {
    return {{pulse("light_spot.png", color, 1, 60), pulse(thingOf(name), engine::kWhite, 1, 60)}, 60};
}

Show glowing(const Name&, Color color) {
    return {{pulse("light_spot.png", color, 1.1f, 60), pulse("light_halo.png", color, 0.8f, 60)}, 60};
}
/// Around somebody who is not to be hidden. It stands out from blocks of every colour.
Show ringOf(Color color) {
    return {{pulse("light_halo.png", color, 1.15f, 60), pulse("light_halo.png", engine::kWhite, 1, 60)}, 60};
}
Show ring(const Name&, Color) {
    return ringOf(hex(0xfff3a0));
}
Show shield(const Name&, Color) {
    return ringOf(hex(0x38b0ff));
}
Show spark(const Name&, Color color) {
    return {{pulse("light_spot.png", color, 0.5f, 20), pulse("light_spark.png", engine::kWhite, 1, 20)}, 20};
}

/// Over a hero who waits for his combo: whom it will hit.
Show comboSign(const Name& name, Color) {
    return {{pulse("ways_" + name.stem + ".png", engine::kWhite, 1, 60)}, 60};
}
/// From there to the middles of these cells.
Show comboBlow(const Name& name, Color color) {
    return {{flash(color, 1.1f, 24),
             {.picture = "ways_" + name.stem + ".png",
              .scale = {{{0, {0.4f, 0.4f}, {}}, {12, {1.9f, 1.9f}, easeOut(3)}}},
              .opacity = {{{0, 255, {}}, {16, 255, {}}, {24, 0, {}}}}}},
            24};
}

/// In colours that stand out from every block's.
Show cellBox(const Name& name, Color) {
    const bool own = name.has("ai") || name.number(0) == 2;
    const Color color = name.has("blue")      ? kBlue
                        : name.has("pink")    ? hex(0xff7ab8)
                        : own                 ? kGreen
                        : name.number(0) == 1 ? kRed
                                              : hex(0xc04dff);
    return {{pulse("marker.png", color, 1, 48)}, 48};
}

Show target(const Name& name, Color) {
    return {{pulse("crosshair.png", engine::kWhite, name.stem.ends_with("2x") ? 2 : 1, 30)}, 30};
}

Show readyFrame(const Name& name, Color) {
    return {{pulse("ready_frame.png", name.has("sskill") ? kYellow : kBlue, 1, 40)}, 40};
}

Show finger(const Name&, Color) {
    return {{{.picture = "finger_hand.png",
              .anchor = {0.3f, 0.95f},
              .position = {{{0, {0, -8}, {}}, {20, {0, 6}, easeInOut(2)}, {40, {0, -8}, easeInOut(2)}}}},
             ripple(engine::kWhite, 0.9f, 18, 40)},
            40};
}

Show pointer(const Name&, Color) {
    return {{{.picture = "down_m.png",
              .position = {{{0, {0, 40}, {}}, {20, {0, 56}, easeInOut(2)}, {40, {0, 40}, easeInOut(2)}}}}},
            40};
}

Show waiting(const Name&, Color) {
    Pieces pieces;
    constexpr std::string_view kBlocks[] = {"b_r", "b_y", "b_g", "b_b"};
    for (int i = 0; i < 4; ++i) {
        const Vec2 place{-81 + 54 * static_cast<float>(i), 0};
        const int begin = i * 7;
        pieces.push_back({.picture = "animation/block/" + std::string(kBlocks[i]) + ".png",
                          .position = {{{begin, place, {}},
                                        {begin + 10, place + Vec2{0, 30}, easeOut(2)},
                                        {begin + 20, place, easeIn(2)}}},
                          .scale = {{{0, {0.5f, 0.5f}, {}}}}});
    }
    return {std::move(pieces), 54};
}

/// Clouds that close over the whole screen, or open.
Show curtain(const Name& name, Color) {
    Pieces pieces;
    const bool opens = name.has("out");
    for (int i = 0; i < 35; ++i) {
        const Vec2 place{static_cast<float>(i % 5 - 2) * 165, static_cast<float>(i / 5 - 3) * 185},
            away{place.x * 3.2f + (place.x < 0 ? -500.0f : 500.0f), place.y};
        pieces.push_back(
            {.picture = "light_puff.png",
             .position = {{{0, opens ? place : away, {}}, {36, opens ? away : place, opens ? easeIn(2) : easeOut(2)}}},
             .scale = {{{0, {4.8f, 4.4f}, {}}}}});
    }
    return {std::move(pieces), 40};
}

struct Row {
    std::string_view words;
    Show (*show)(const Name&, Color);
};

constexpr Row kRows[] = {
    {"transition", curtain},
    {"loading icon", waiting},
    {"combo on", comboSign},
    {"combo", comboBlow},
    {"wifi", waiting},
    {"finger", finger},
    {"fx box", cellBox},
    {"guide box", cellBox},
    {"guide circle", ring},
    {"guide arrow", pointer},
    {"goal arrow", pointer},
    {"attack point", target},
    {"weak point", target},
    {"warn", glowing},
    {"target", target},
    {"skill on cha", blessing},
    {"sskill on cha", blessing},
    {"skill on fx", readyFrame},
    {"sskill on fx", readyFrame},
    {"sp point", spark},
    {"spark", spark},
    {"warp", glowing},
    {"warpspeed", glowing},
    {"shield idle", shield},
    {"shield dead", hit},
    {"dead", smoke},
    {"smoke", smoke},
    {"explosion", explosion},
    {"explotion", explosion},
    {"boom", explosion},
    {"ex", explosion},
    {"meteo", explosion},
    {"arrow damage", hit},
    {"arrow paticle", hit},
    {"arrow star", blessing},
    {"arrow", flight},
    {"electric cha", hit},
    {"lighting", ray},
    {"lightning", ray},
    {"electric", ray},
    {"beam", ray},
    {"line", ray},
    {"wave", wave},
    {"heal", blessing},
    {"buff", blessing},
    {"holy", blessing},
    {"shining", blessing},
    {"get", blessing},
    {"upgrade", blessing},
    {"passive start", blessing},
    {"shield", blessing},
    {"idle", lasting},
    {"start", apparition},
    {"apear", apparition},
    {"bomb", explosion},
    {"attack", cut},
    {"atk", cut},
    {"attak", cut},
    {"sword", cut},
    {"slash", cut},
    {"damaged", hit},
};

/// Effects that are put onto a unit begin at its lower left corner, like the unit's own motions.
bool beginsAtCorner(const Name& name) {
    if (name.has("electric cha")) return false;
    for (const char* words : {"shield fx", "heal fx", "holy fx", "attack point", "weak point"}) {
        if (name.has(words)) return true;
    }
    const Name folder(name.folder);
    return !folder.has("fx") && boardFamily(folder);
}

}  // namespace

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

engine::Layout effect(const Name& name) {
    const Color color = tint(name, hex(0xffe28a));
    Show (*make)(const Name&, Color) = hasSymbol(name) ? apparition : hit;
    for (const Row& row : kRows) {
        if (!name.has(row.words)) continue;
        make = row.show;
        break;
    }
    Show show = make(name, color);
    const float cells = name.stem.ends_with("2x") ? 2 : 1;
    const Vec2 centre = beginsAtCorner(name) ? Vec2{51, 51} * cells : Vec2{};
    return showing(
        std::make_shared<Motion>(name.folder + "/" + name.stem, std::move(show.pieces), show.frames, centre));
}

}  // namespace art
