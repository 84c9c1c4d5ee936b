#pragma once

#include "host/art/Name.h"
#include "host/art/Painter.h"

namespace art {

/// Draws what a name asks for around the origin. One unit is a point on the screen.
using NamedDrawing = void (*)(Painter&, const Name&);

/// A row of a family: the first whose words are all in the name draws it.
struct Family {
    std::string_view words;
    Size size;
    NamedDrawing draw;
};

/// What a kind of names has in common. Null when none of the rows fits.
const Family* reachFamily(const Name& name);     // whom heroes hit
const Family* iconFamily(const Name& name);      // what missions count
const Family* portraitFamily(const Name& name);  // heroes, bosses and classes
const Family* frameFamily(const Name& name);     // panels, buttons, gauges, board marks
const Family* sceneryFamily(const Name& name);   // backgrounds
const Family* mapFamily(const Name& name);       // the land of the adventure
const Family* lightFamily(const Name& name);     // what effects are made of
const Family* spellFamily(const Name& name);     // what spells bring along

template <size_t N>
const Family* find(const Family (&rows)[N], const Name& name) {
    for (const Family& row : rows) {
        if (name.has(row.words)) return &row;
    }
    return nullptr;
}

/// The colour that a name speaks of: "key_r", "ball_blue", "fire". The fallback when it speaks of none.
Color tint(const Name& name, Color fallback);

/// The first thing in the name that has a symbol, fitted into a box. False when nothing has.
bool drawSymbol(Painter& paint, const Name& name, float size);
bool hasSymbol(const Name& name);

}  // namespace art
