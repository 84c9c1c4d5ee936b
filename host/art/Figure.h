#pragma once

#include <string_view>

#include "host/art/Painter.h"

namespace art {

enum class Kind {
    Human,
    Skull,
    Robot,
    Panda,
    Wolf,
    Monkey,
    Ogre,
    Spirit,
    Mummy,
    Dragon,
    Lion,
    Imp,
    Pig,
    Chicken,
    Golem,
    Tree
};
enum class Hair { None, Short, Spiky, Long, Tails, Mohawk, Curly, Slick };
enum class Hat {
    None,
    Helmet,
    Wizard,
    Hood,
    Crown,
    Cap,
    Band,
    Horns,
    TopHat,
    Halo,
    Goggles,
    Feather,
    Turban,
    Bow,
    Mask,
    Leaf
};

/// What makes one character look different from the next.
struct Look {
    Kind kind = Kind::Human;
    Color cloth;
    Hair hair = Hair::None;
    Color hairColor;
    Hat hat = Hat::None;
    std::string_view item;  // in its hand: a symbol's word
    Color skin = hex(0xffd9b4);
};

/// A hero by its id; other skins than the first wear other colours.
Look heroLook(int id, int skin = 1);

/// The whole character, standing in a space 100 high.
void drawFigure(Painter& paint, const Look& look);
/// Its head alone, filling that space.
void drawHead(Painter& paint, const Look& look);

}  // namespace art
