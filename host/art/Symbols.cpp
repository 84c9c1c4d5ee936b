/*
 * Holds the shapes that several drawings share, the alarm picture, and the lookup from a word to
 * its drawing. symbol() asks item() first and sign() second, so a thing hides a sign of the same
 * word.
 */
#include "host/art/Symbols.h"

#include <string>

namespace art {

Shape heart() {
    const Vec2 half[] = {{14, -36}, {34, -34}, {42, -12}, {30, 12}, {3, 38}};
    std::vector<Vec2> points{{0, -22}};
    points.insert(points.end(), std::begin(half), std::end(half));
    // Goes back up the left side: the same points in reverse order with x negated, so the outline
    // closes at the notch.
    for (auto point = std::rbegin(half); point != std::rend(half); ++point) points.push_back({-point->x, point->y});
    return curve(points);
}

Shape drop() {
    return curve({{0, -44}, {12, -20}, {28, 4}, {26, 28}, {0, 40}, {-26, 28}, {-28, 4}, {-12, -20}});
}

Shape leaf() {
    return curve({{2, -42}, {28, -24}, {30, 8}, {4, 32}, {-24, 20}, {-30, -8}, {-18, -30}}) +
           stick({0, 24}, {-4, 42}, 8);
}

Shape bolt() {
    return polygon({{10, -44}, {-26, 6}, {-4, 6}, {-14, 44}, {26, -10}, {4, -10}}).grown(2);
}

Shape flame() {
    return curve(
        {{-2, -44}, {8, -22}, {16, -12}, {22, -26}, {32, 2}, {26, 30}, {0, 42}, {-26, 30}, {-32, 4}, {-20, -14}});
}

Shape arrowUp() {
    return polygon({{0, -36}, {34, 0}, {14, 0}, {14, 34}, {-14, 34}, {-14, 0}, {-34, 0}}).grown(4);
}

void drawAlarm(Painter& paint) {
    paint.toy(roundBox({0, 0}, {92, 92}, 6), hex(0xff00c8), 4);
    paint.fill(polygon({{-40, -40}, {-14, -40}, {40, 14}, {40, 40}, {14, 40}, {-40, -14}}), hex(0x101010));
    paint.fill(roundBox({0, -10}, {16, 44}, 6) + disc({0, 28}, 9), hex(0xfff000));
}

bool contains(std::string_view words, std::string_view word) {
    // The spaces around both sides make only whole words match: "arrow" is found in "arrow up
    // upgrade", but "row" isn't.
    return (" " + std::string(words) + " ").find(" " + std::string(word) + " ") != std::string::npos;
}

Drawing symbol(std::string_view word) {
    const Drawing thing = item(word);
    return thing ? thing : sign(word);
}

}  // namespace art
