#pragma once

#include "engine/layout/Layout.h"
#include "host/art/Name.h"

namespace art {

/// Lays out what the name of a layout file speaks of. There is something for every name.
engine::Layout layOut(const std::string& file);

// The kinds of layouts.
engine::Layout unitMotion(const Name& name);  // what stands on a cell, whose lower left corner is the origin
engine::Layout effect(const Name& name);      // around the origin
engine::Layout banner(const Name& name);      // words that pop up around the origin
engine::Layout screen(const Name& name);      // whatever children the code asks for

}  // namespace art
