#pragma once

#include <span>

#include "host/art/Motion.h"
#include "host/art/Palette.h"

namespace art {

using Pieces = std::vector<Piece>;

/// The pieces of an effect, around its middle, and how long it takes.
struct Show {
    Pieces pieces;
    int frames;
};

/// How to read a row: the file that the game asks for, where its middle lies, seen from where the game puts it, and
/// what is seen there.
struct Effect {
    std::string_view path;
    Vec2 middle;
    Show (*show)(const Effect&);
    Color color = engine::kWhite;
    std::string_view thing = {};  // of those that show one: a word that has a symbol, or the path of a picture
    float size = 1;               // in cells, of rays
    float turn = 0;               // clockwise, for what isn't drawn towards the right
};

/// The game puts some effects on the middle of a cell, and others on its lower left corner.
constexpr Vec2 kMiddle{}, kCorner{51, 51}, kCornerOfFour{102, 102};

constexpr Color kFlame = hex(0xff8a2e), kBlast = hex(0xffa63a), kHeal = hex(0x7dec6a), kVenom = hex(0xa6e03c),
                kHoly = hex(0xfff3a0), kShock = hex(0x8fe6ff), kMist = hex(0xe4def0), kPink = hex(0xff8fc0),
                kSteel = hex(0xb4c4d6), kLight = hex(0xffe28a), kAqua = hex(0x5ab8ff);

/// What effects look like.
namespace form {
// A moment's work.
Show hit(const Effect& row);
Show cut(const Effect& row);
Show whirl(const Effect& row);  // cuts all around
Show blast(const Effect& row);
Show smoke(const Effect& row);
Show wave(const Effect& row);
Show bless(const Effect& row);   // sparks that rise around their taker
Show heal(const Effect& row);    // the same, with signs of healing
Show stars(const Effect& row);   // small ones that fly apart
Show appear(const Effect& row);  // a thing that pops up and goes
Show fall(const Effect& row);    // a thing that comes down
// From the middle to the right, so many cells far. Whoever plays them turns them.
Show ray(const Effect& row);
Show bolt(const Effect& row);
Show shot(const Effect& row);  // a thing that flies there
// Until somebody removes them.
Show stay(const Effect& row);  // a thing in its light
Show fly(const Effect& row);   // a thing and nothing else, whom the game moves
Show roll(const Effect& row);  // the same, turning
Show glow(const Effect& row);
Show ring(const Effect& row);
Show spark(const Effect& row);
// Signs of the board.
Show box(const Effect& row);   // around one cell
Show area(const Effect& row);  // around three by three
Show aim(const Effect& row);
Show frame(const Effect& row);
Show pointer(const Effect& row);
Show finger(const Effect& row);     // that taps
Show comboSign(const Effect& row);  // over a hero who waits for his combo: whom it will hit
Show comboBlow(const Effect& row);  // from there to the middles of these cells
Show waiting(const Effect& row);
}  // namespace form

/// Null for a path without a row.
const Effect* findEffect(std::string_view path);
// Its rows.
std::span<const Effect> commonEffects();
std::span<const Effect> heroEffects();

/// Pictures that fly apart from a point and fade.
Pieces scatter(std::string picture, Color color, int count, float radius, int frames, Vec2 from = {});

}  // namespace art
