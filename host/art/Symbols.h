#pragma once

#include <string_view>

#include "host/art/Painter.h"

namespace art {

// Everything here is drawn around the origin of a space 100 high.

Shape heart();
Shape drop();
Shape leaf();
Shape bolt();
Shape flame();
Shape arrowUp();

using Drawing = void (*)(Painter&);
/// The thing that a word stands for: "gold", "bomb", "key". Null for words without a picture.
Drawing symbol(std::string_view word);

/// A drawing and the words that ask for it.
struct Symbol {
    std::string_view words;
    Drawing draw;
};
bool contains(std::string_view words, std::string_view word);

template <size_t N>
Drawing find(const Symbol (&symbols)[N], std::string_view word) {
    for (const Symbol& symbol : symbols) {
        if (contains(symbol.words, word)) return symbol.draw;
    }
    return nullptr;
}
Drawing item(std::string_view word);  // things to hold
Drawing sign(std::string_view word);  // signs of the screens
/// What an effect shows: something that only effects have, or else any symbol.
Drawing prop(std::string_view word);

/// Stands for whatever has no drawing.
void drawAlarm(Painter& paint);
void drawChest(Painter& paint, Color color);
void drawMedal(Painter& paint, Color metal);

}  // namespace art
