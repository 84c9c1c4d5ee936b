#pragma once

#include "engine/layout/Layout.h"
#include "engine/view/Text.h"
#include "host/art/Name.h"

namespace art {

/// Lays out what the name of a layout file speaks of. Pages have files of their own: there is nothing for them.
engine::Layout layOut(const std::string& file);

// The kinds of layouts.
engine::Layout unitMotion(const Name& name);  // what stands on a cell, whose lower left corner is the origin
engine::Layout effect(const Name& name);      // around the origin
engine::Layout banner(const Name& name);      // words that pop up around the origin

/// With a dark line around them, to be read on everything.
engine::TextStyle letters(float size, engine::Color color);

}  // namespace art
