/*
 * Paints the frames, gauges, buttons and panels of the interface and the marks of the board.
 * frameFamily() looks a Name up in kFamilies, whose rows tie words to a size and to one of the
 * painting functions above the table. Such a function works around the middle of the picture, asks
 * the Painter for its size, and reads colour or variant out of the words and numbers of the name.
 * The functions share no state, so pictures can be painted in whatever order they are asked for.
 */
#include "host/art/Drawings.h"
#include "host/art/Palette.h"
#include "host/art/Symbols.h"

namespace art {

namespace {

constexpr Color kCream = hex(0xfff3dc), kFrame = hex(0xd98a45), kNight = hex(0x2c2350);

// The inset is taken off on every side: 90 x 16 with an inset of 3 gives 84 x 10.
Shape whole(const Painter& paint, float inset, float radius) {
    const Size size = paint.size();
    return roundBox({0, 0}, {size.width - 2 * inset, size.height - 2 * inset}, radius);
}

// --- gauges: a dark trough, and a bar that fits into it ---

void trough(Painter& paint, const Name&) {
    const float half = paint.size().height / 2;
    paint.fill(whole(paint, 0, half), {hex(0x1d1638), hex(0x3a2f5f)});
    paint.fill(whole(paint, 1.5f, half - 1.5f), {hex(0x4b3f74), hex(0x5b4f88)});
    // What is left here is the size of the bar that goes in: a box of 90 x 16 keeps 84 x 10, the
    // size of hp guage, and 70 x 13 keeps 64 x 7, that of hp guage s. A thicker rim means changing
    // those rows as well.
    paint.fill(whole(paint, 3, half - 3), kNight);
}

// The first test that holds decides, so the order matters for names with several words: boss guage
// bar is red for its boss and doesn't get as far as the yellow of bar, which guage bar reaches.
// Names without a known word are green.
Color gaugeColour(const Name& name) {
    if (name.has("damaged") || name.has("minus")) return hex(0xff8f7a);
    if (name.has("enemy") || name.has("rage") || name.has("boss")) return name.has("rage") ? hex(0xc04df0) : kRed;
    if (name.has("buff") || name.has("episode")) return hex(0x4ed0e0);
    if (name.has("plus")) return hex(0xd6f4ff);
    if (name.has("super") || name.has("star") || name.has("killchest")) return kYellow;
    if (name.has("pointgauge") || name.has("timeover") || name.has("menu")) return kBlue;
    return name.has("bar") ? kYellow : kGreen;
}

void bar(Painter& paint, const Name& name) {
    const float half = paint.size().height / 2;
    const Color color = gaugeColour(name);
    // Boss and star gauges have barEnd() pictures for their ends, so the bar between must be
    // square to join them without a notch. The boss's is 490 + 2 * 14 = 518 long and lies in a
    // trough of 540.
    const bool hasEnds = name.has("boss") || name.has("star") || name.has("bar");
    const Shape body = whole(paint, 0, hasEnds ? 0 : half);
    paint.fill(body, {mix(color, engine::kWhite, 0.25f), ripe(color)});
    paint.fill(
        roundBox({0, -half * 0.45f}, {paint.size().width - (hasEnds ? 0 : half * 1.4f), half * 0.35f}, half * 0.17f),
        faded(engine::kWhite, 0.55f));
}

void barEnd(Painter& paint, const Name& name) {
    const Size size = paint.size();
    const Color color = gaugeColour(name);
    const float side = name.has("left") ? 1.0f : -1.0f;
    // The box is twice as wide as the picture and begins at its outer edge, so the rounding at its
    // other end falls outside and the inner edge is straight. For 14 x 24 the radius is the
    // smaller of 14 and 12.
    paint.fill(
        roundBox({side * size.width / 2, 0}, {size.width * 2, size.height}, std::min(size.width, size.height / 2)),
        {mix(color, engine::kWhite, 0.25f), ripe(color)});
}

// --- buttons ---

void wideButton(Painter& paint, const Name& name) {
    Color color = name.has("buy") ? hex(0xffa62b) : kBlue;
    for (const char* go : {"ok", "start", "go", "g"}) {
        if (name.has(go)) color = kGreen;
    }
    // Runs after the green words and overrides them, as those override the orange of buy.
    for (const char* no : {"no", "out", "off"}) {
        if (name.has(no)) color = hex(0x9a92b8);
    }
    const float radius = paint.size().height * 0.3f;
    paint.fill(whole(paint, 1, radius), ink(color));
    const Size size = paint.size();
    // In a button 80 high the face spans y -36 to 30 and the shape behind it -39 to 39, which
    // leaves 3 above and 9 below, like a thick lower edge.
    paint.toy(roundBox({0, -3}, {size.width - 10, size.height - 14}, radius - 4), color, 1);
}

void roundButton(Painter& paint, const Name& name) {
    const float scale = paint.size().height / 100;
    Painter inner = paint.at({0, 0}, scale);
    const bool closes = name.has("close") || name.has("x");
    inner.toy(disc({0, 0}, 44), closes ? kRed : name.has("dim") ? hex(0x9a92b8) : hex(0x5f7df2), 4);
    if (closes)
        return inner.at({0, 0}, 0.6f)
            .toy(stick({-20, -20}, {20, 20}, 15) + stick({20, -20}, {-20, 20}, 15), engine::kWhite, 2);
    Painter icon = inner.at({0, 0}, 0.56f);
    // drawSymbol() says whether the name had a symbol; without one, the setting symbol is drawn at
    // the same scale.
    if (!drawSymbol(inner, name, 56)) symbol("setting")(icon);
}

void plusButton(Painter& paint, const Name&) {
    Painter inner = paint.at({0, 0}, paint.size().height / 100);
    symbol("plus")(inner);
}

void checkBox(Painter& paint, const Name& name) {
    const Size size = paint.size();
    if (name.has("mark")) {
        Painter fitted = paint.at({0, -2}, size.height / 100);
        return symbol("check")(fitted);
    }
    paint.toy(whole(paint, 4, size.height * 0.2f), engine::kWhite);
    paint.fill(whole(paint, 9, size.height * 0.14f), {hex(0xe4d8c4), kCream});
}

/// Beside the count of an objective.
void tick(Painter& paint, const Name&) {
    // Dividing by 70 instead of 100 makes the sign larger in its small picture: 30 high gives a
    // scale of 0.43, not 0.3.
    Painter inner = paint.at({0, 0}, paint.size().height / 70);
    symbol("check")(inner);
}

/// In the bars of the menus: only what it leads to.
void menuButton(Painter& paint, const Name& name) {
    Painter icon = paint.at({0, 0}, paint.size().height / 100);
    // Unlike roundButton(), this has nothing to fall back on for a name without a symbol.
    drawSymbol(icon, name, 84);
}

void badge(Painter& paint, const Name&) {
    const float half = paint.size().height / 2;
    paint.toy(disc({0, 0}, half - 4), kRed, 2);
}

/// A bank of them, to hide a change of scenes.
void clouds(Painter& paint, const Name&) {
    const Size size = paint.size();
    // Heights and radii follow the picture's height, sideways places mostly its width, so a wider
    // bank spreads the puffs apart and keeps them round.
    const float r = size.height / 4;
    const Shape bank =
        roundBox({0, r * 0.4f}, {size.width - 3 * r, 2 * r}, r) + disc({-size.width * 0.24f, -r * 0.3f}, r * 1.2f) +
        disc({size.width * 0.02f, -r * 0.7f}, r * 1.25f) + disc({size.width * 0.26f, -r * 0.2f}, r * 1.15f);
    paint.fill(bank.grown(4), hex(0xb9c9ea));
    paint.fill(bank, {engine::kWhite, hex(0xe4ecfb)});
}

// --- panels, sized by the numbers in their names ---

void panel(Painter& paint, const Name&) {
    const Size size = paint.size();
    const Size sheet{size.width - 20, size.height - 20};
    // The sheet leaves 10 free all around for the shadow. The shadow's shape ends 15 before the
    // edge, is moved down by 4 and glows 11 further, and so comes just to the lower edge.
    paint.glow(roundBox({0, 4}, {sheet.width - 10, sheet.height - 10}, 30), 11, faded(hex(0x140b2c), 0.6f));
    paint.toy(roundBox({0, 0}, sheet, 32), kFrame, 4);
    paint.fill(roundBox({0, 0}, {sheet.width - 16, sheet.height - 16}, 26), hex(0xa65f2a));
    // Sitting 2 lower, the paper shows 5 of the brown above it and 1 below, like a shadow under
    // the frame's upper edge.
    paint.fill(roundBox({0, 2}, {sheet.width - 20, sheet.height - 22}, 24), {hex(0xfffaf0), hex(0xfbe6c6)});
}

void ribbon(Painter& paint, const Name&) {
    const Size size = paint.size();
    const float half = size.width / 2;
    paint.soft(both(polygon({{half - 70, -10}, {half - 6, -10}, {half - 26, 12}, {half - 6, 34}, {half - 70, 34}})),
               hex(0xb8354e));
    paint.toy(roundBox({0, -4}, {size.width - 90, size.height - 26}, 12), kRed);
}

void row(Painter& paint, const Name& name) {
    const bool dark = name.has("dark");
    paint.fill(whole(paint, 0, 18), dark ? hex(0x241b45) : hex(0xc9985f));
    paint.fill(whole(paint, 3, 15), dark ? Fill{hex(0x4a3d7c), hex(0x382d63)} : Fill{hex(0xfffdf6), hex(0xfbe9cd)});
}

/// A see-through dark band behind light text.
void band(Painter& paint, const Name&) {
    const Size size = paint.size();
    paint.glow(roundBox({0, 0}, {size.width * 0.5f, size.height * 0.5f}, size.height * 0.25f), size.width * 0.25f,
               faded(hex(0x1c1038), 0.8f));
}

/// The player's own numbers: level, gold and gems.
void menuBar(Painter& paint, const Name&) {
    const Size size = paint.size();
    // Taller than the picture and moved up, so the upper corners fall outside: at a height of 76
    // it spans -70 to 30 in a picture from -38 to 38.
    paint.fill(roundBox({0, -20}, {size.width, size.height + 24}, 16), {kNight, hex(0x3d3268)});
    for (const float x : {-200.0f, 8.0f, 216.0f}) paint.fill(roundBox({x, -2}, {168, 44}, 22), hex(0x1a1236));
}

void battleBar(Painter& paint, const Name&) {
    const Size size = paint.size();
    paint.fill(roundBox({0, -30}, {size.width, size.height}, 22), ink(kFrame));
    paint.toy(roundBox({0, -34}, {size.width - 8, size.height - 4}, 20), kFrame, 0);
    // The medallion goes down to y 48 and hangs below the bar, whose lower edge is at 28 in a
    // picture 116 high.
    paint.toy(disc({-256, 2}, 46), kFrame, 4);
    paint.fill(disc({-256, 2}, 36), {hex(0xfffaf0), hex(0xfbe6c6)});
    paint.fill(roundBox({178, 0}, {72, 44}, 20), hex(0x8a4d20));
}

void slot(Painter& paint, const Name& name) {
    paint.fill(whole(paint, 2, 18), hex(0xb98a5c));
    paint.fill(whole(paint, 6, 14), {hex(0xe8cfa8), hex(0xf6e2c2)});
    const float scale = paint.size().height / 100;
    Painter inner = paint.at({0, 0}, scale * 0.55f);
    if (name.has("lock")) symbol("lock")(inner);
    if (name.has("add")) symbol("plus")(inner);
}

void focusFrame(Painter& paint, const Name& name) {
    const Color color = name.has("atk") ? kRed : kYellow;
    if (name.has("atk")) paint.fill(whole(paint, 4, 16), faded(color, 0.35f));
    paint.glow(whole(paint, 9, 16).outline(2), 8, faded(color, 0.7f));
    paint.fill(whole(paint, 7, 17).outline(5), {mix(color, engine::kWhite, 0.5f), color});
}

void gradeFrame(Painter& paint, const Name& name) {
    constexpr Color kGrades[] = {hex(0xc9d2de), hex(0x4ab4ff), hex(0xff9a3a), hex(0xf05cf0)};
    // Clamped before it becomes an index: below 1 counts as 1, above 4 as 4.
    const Color color = kGrades[static_cast<size_t>(std::clamp(name.number(0), 1, 4) - 1)];
    const float line = paint.size().height * 0.06f;
    const Shape outer = whole(paint, 1, paint.size().height * 0.16f);
    paint.toy(outer.grown(-2) - outer.grown(-2 - line), color, 2);
}

// --- the board's own marks ---

void tile(Painter& paint, const Name& name) {
    const bool even = name.number(0) == 1;
    // The ground is square and fills the picture, so that neighbouring tiles meet without gaps;
    // the rounded shape on it makes the seam.
    paint.fill(whole(paint, 0, 0), even ? hex(0x3b3170) : hex(0x2d2559));
    paint.fill(whole(paint, 3, 14), even ? Fill{hex(0x453a80), hex(0x3c3273)} : Fill{hex(0x362d68), hex(0x2e265c)});
}

void tileLine(Painter& paint, const Name&) {
    paint.fill(whole(paint, 0, 4), {hex(0xffe9b8), hex(0xe8b26a)});
}

void chainLink(Painter& paint, const Name& name) {
    const bool diagonal = name.number(0) == 2;
    Painter line = paint.at({0, 0}, 1, diagonal ? 45.0f : 0.0f);
    // Diagonal neighbours are about 1.41 times as far apart, so 40 would have to grow to nearly
    // 57, and 60 bridges that.
    const float half = diagonal ? 60 : 40;
    line.glow(stick({-half, 0}, {half, 0}, 8), 8, faded(hex(0xfff3a8), 0.9f));
    line.fill(stick({-half, 0}, {half, 0}, 12), hex(0xe8951e));
    line.fill(stick({-half, 0}, {half, 0}, 7), hex(0xfffbe0));
}

void chainDot(Painter& paint, const Name& name) {
    if (name.has("ring")) return paint.fill(disc({0, 0}, 17).outline(4), hex(0xfffbe0));
    paint.glow(disc({0, 0}, 12), 8, faded(hex(0xfff3a8), 0.9f));
    paint.fill(disc({0, 0}, 15), hex(0xe8951e));
    paint.fill(disc({0, 0}, 11), engine::kWhite);
}

void fingerRing(Painter& paint, const Name&) {
    paint.glow(disc({0, 0}, 38).outline(2), 9, faded(engine::kWhite, 0.8f));
    paint.fill(disc({0, 0}, 38).outline(5), engine::kWhite);
}

void thumbnailCover(Painter& paint, const Name& name) {
    const Shape form = whole(paint, 1, 18);
    if (name.has("shadow")) return paint.fill(form, hex(0x1c1630));
    paint.fill(form - form.grown(-7), engine::kWhite);
}

void speechBubble(Painter& paint, const Name& name) {
    constexpr std::string_view kMoods[] = {"heart", "star", "skull", "fire", "check"};
    paint.toy(roundBox({0, -10}, {150, 110}, 40) + polygon({{-20, 40}, {18, 40}, {-4, 68}}), engine::kWhite, 4);
    Painter inner = paint.at({0, -10}, 0.8f);
    // Number 1 is heart and 5 is check; 6 begins again with heart. The lower bound keeps 0 from
    // turning into a huge index.
    symbol(kMoods[static_cast<size_t>(std::max(name.number(0) - 1, 0)) % std::size(kMoods)])(inner);
}

void stageButton(Painter& paint, const Name& name) {
    const bool isBoss = name.has("boss"), isLocked = name.has("lock");
    // Locked goes before boss, so a locked boss stage is grey.
    const Color color = isLocked ? hex(0xa9a3bd) : isBoss ? kRed : kGreen;
    paint.toy(oval({0, 9}, {42, 33}), ink(color), 2);
    // The top stands 11 above its base, or 5 when it is down.
    paint.toy(oval({0, name.has("down") ? 4.0f : -2.0f}, {42, 33}), color, 2);
    if (isLocked) {
        Painter inner = paint.at({0, 30}, 0.34f);
        symbol("lock")(inner);
    }
}

// The more particular words stand before the general ones that they contain, as tile line before
// tile and button close before button. Keep new rows in that order, since a name could fit both.
constexpr Family kFamilies[] = {
    {"guage hp box m", {90, 16}, trough},
    {"guage hp box buff", {90, 16}, trough},
    {"guage hp box s", {70, 13}, trough},
    {"hp guage s", {64, 7}, bar},
    {"boss guage bg", {540, 40}, trough},
    {"boss guage left", {14, 24}, barEnd},
    {"boss guage right", {14, 24}, barEnd},
    {"boss guage bar", {490, 24}, bar},
    {"hp guage", {84, 10}, bar},
    {"star guage box", {420, 40}, trough},
    {"star guage left", {14, 28}, barEnd},
    {"star guage right", {14, 28}, barEnd},
    {"pointgauge box", {112, 18}, trough},
    {"pointgauge", {106, 12}, bar},
    {"timeover gauge box", {250, 26}, trough},
    {"timeover gauge", {242, 18}, bar},
    {"guage menu bg", {120, 20}, trough},
    {"guage menu", {114, 14}, bar},
    {"guage episode bg", {360, 28}, trough},
    {"guage episode", {352, 20}, bar},
    {"guage killchest bg", {420, 32}, trough},
    {"guage killchest", {412, 24}, bar},
    {"guage unlock bg", {300, 26}, trough},
    {"guage unlock", {292, 18}, bar},
    {"guage achievement bg", {400, 30}, trough},
    {"guage achievement", {392, 22}, bar},
    {"guage bar", {380, 28}, bar},

    {"tile line", {8, 106}, tileLine},
    {"tile", {102, 102}, tile},
    {"chain circle", {48, 48}, chainDot},
    {"chain ring", {44, 44}, chainDot},
    {"ingame chain", {136, 136}, chainLink},
    {"finger circle", {100, 100}, fingerRing},
    {"ingame check", {30, 30}, tick},
    {"select box", {102, 102}, focusFrame},
    {"rune focus box", {102, 102}, focusFrame},
    {"focus box", {112, 112}, focusFrame},
    {"atk effect range", {102, 102}, focusFrame},
    {"focus", {}, focusFrame},
    {"btn cha thum", {112, 112}, thumbnailCover},
    {"chating", {180, 150}, speechBubble},
    {"stage btn", {100, 92}, stageButton},

    {"topbar menu", {660, 76}, menuBar},
    {"topbar battle", {660, 116}, battleBar},
    {"panel", {}, panel},
    {"row", {}, row},
    {"band", {}, band},
    {"ribbon", {440, 84}, ribbon},
    {"input box", {460, 70}, row},
    {"chat line", {560, 4}, tileLine},
    {"grade frame s", {100, 100}, gradeFrame},
    {"grade frame", {160, 160}, gradeFrame},
    {"runebox box", {90, 90}, slot},
    {"rune bg", {130, 130}, slot},
    {"checkbox", {52, 52}, checkBox},
    {"button topmenu", {44, 44}, plusButton},
    {"button close", {76, 76}, roundButton},
    {"button round", {92, 92}, roundButton},
    {"plate", {}, wideButton},
    {"button menu", {108, 100}, menuButton},
    {"badge", {44, 44}, badge},
    {"clouds", {}, clouds},
    {"button", {200, 80}, wideButton},
    {"btn", {200, 80}, wideButton},
};

}  // namespace

const Family* frameFamily(const Name& name) {
    return find(kFamilies, name);
}

}  // namespace art
