#pragma once

#include "engine/ui/Widget.h"
#include "engine/view/Text.h"
#include "host/art/Shape.h"

namespace art {

/// How the children of a node are laid out.
struct Space {
    Rect area;
    bool dark = false;        // light letters for a dark ground
    bool centred = false;     // few lines in the middle, not many from the top
    std::string layout = {};  // where its well-known children have their places
};

enum class Zone { Title, Lines, Buttons, Corner, Free };

/// A child that a layout could have, as its name tells: "Button_ok", "f_Text_OK", "icon_gold_s_1".
struct Child {
    engine::Node* node = nullptr;  // null for names that no layout has
    Zone zone = Zone::Lines;
    Size size;  // the room it takes, with its caption
    int z = 1;
    std::string subject = {};  // what it speaks of: the same for a button and its caption
};
Child makeChild(std::string_view name, const Space& space);

engine::TextStyle letters(float size, bool dark);
void showWide(engine::Button& button, const std::string& name);
constexpr Size kWideButton{200, 84}, kRoundButton{100, 136};
constexpr Vec2 kOnButton{0, 4}, kUnderButton{0, -54};  // where its caption goes

}  // namespace art
