/*
 * Joins the pieces into one text, breaks it at the box's width and gives each stretch of one
 * colour within a line its own label, right of the one before.
 */
#include "engine/ui/RichText.h"

#include "engine/view/Lines.h"

namespace engine {

RichText::RichText(const std::vector<Piece>& pieces, TextStyle style, Size box, float lineSpacing) {
    size = box;
    anchor = {0.5f, 0.5f};
    const float lineHeight = textSize(" ", style).height + lineSpacing;
    std::string text;
    for (const Piece& piece : pieces) text += piece.text;

    style.width = box.width;
    const std::vector<std::string> lines = linesOf(text, style);
    style.width = 0;
    Vec2 next{0, box.height};
    size_t begin = 0;
    for (const std::string& line : lines) {
        // Searching on from the last line's end keeps a repeated line from being found at its
        // earlier place.
        begin = text.find(line, begin);
        const size_t end = begin + line.size();
        size_t from = 0;
        for (const Piece& piece : pieces) {
            // With pieces of 5 and 4 bytes, a line over bytes 3 to 8 gives 3 to 5 and 5 to 8.
            const size_t to = from + piece.text.size(), first = std::max(from, begin), last = std::min(to, end);
            from = to;
            if (first >= last) continue;
            style.color = piece.color;
            Label* run = add(make<Label>(text.substr(first, last - first), style));
            run->anchor = {0, 1};
            run->position = next;
            next.x = run->box().right();
        }
        next = {0, next.y - lineHeight};
        begin = end;
    }
}

}  // namespace engine
