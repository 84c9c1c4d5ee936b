#pragma once

#include <optional>

#include "engine/layout/Layout.h"
#include "engine/view/Text.h"
#include "host/art/Name.h"

namespace art {

/// Lays out what the name of a layout file speaks of. Pages have files of their own: there is nothing for them.
engine::Layout layOut(const std::string& file);
/// Whether there is a row for an animation. All others are drawn as an alarm.
bool isKnown(const std::string& file);

// The kinds of layouts. Animations go by their path, without "animation/" and the ending.
std::optional<engine::Layout> unitMotion(const std::string& path);  // from the lower left corner of its cell
bool canMove(const std::string& path);
std::optional<engine::Layout> effect(const std::string& path);
engine::Layout banner(const Name& name);  // words that pop up around the origin

/// With a dark line around them, to be read on everything.
engine::TextStyle letters(float size, engine::Color color);

}  // namespace art
