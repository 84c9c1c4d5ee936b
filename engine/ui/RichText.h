#pragma once

#include <string>
#include <vector>

#include "engine/view/Label.h"

namespace engine {

/// A text of several colours in a box of fixed size: it starts at the upper left, and lines break at the box's width.
class RichText : public Node {
 public:
    struct Piece {
        std::string text;
        Color color;
        bool operator==(const Piece&) const = default;
    };

    RichText(const std::vector<Piece>& pieces, TextStyle style, Size box, float lineSpacing = 0);
};

}  // namespace engine
