#include "engine/ui/RichText.h"

#include <string_view>

#include "engine/system/Utf8.h"

namespace engine {

namespace {

/// The length of what stays together at the start of a text: a word of ASCII letters, else a single character.
size_t unitLength(std::string_view text) {
    const auto isAscii = [&](size_t i) { return text[i] > ' ' && text[i] < 0x7f; };
    size_t length = 1;
    while (length < text.size() && (isAscii(0) ? isAscii(length) : !beginsCharacter(text[length]))) ++length;
    return length;
}

}  // namespace

RichText::RichText(const std::vector<Piece>& pieces, TextStyle style, Size box, float lineSpacing) {
    size = box;
    anchor = {0.5f, 0.5f};
    const float lineHeight = textSize(" ", style).height + lineSpacing;
    Vec2 next{0, box.height};

    for (const Piece& piece : pieces) {
        style.color = piece.color;
        Label* run = nullptr;
        for (std::string_view rest = piece.text; !rest.empty();) {
            const std::string unit(rest.substr(0, unitLength(rest)));
            rest.remove_prefix(unit.size());
            const bool fits = unit == " " || next.x == 0 || next.x + textSize(unit, style).width <= box.width;
            if (unit == "\n" || !fits) {
                next = {0, next.y - lineHeight};
                run = nullptr;
            }
            if (unit == "\n") continue;
            if (!run) {
                run = add(make<Label>(std::string(), style));
                run->anchor = {0, 1};
                run->position = next;
            }
            run->setText(run->text() + unit);
            next.x = run->box().right();
        }
    }
}

}  // namespace engine
