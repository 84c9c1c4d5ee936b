/*
 * Finds the row for a path, hero rows before board rows, and paints a thing or character standing
 * in its cell.
 */
#include "host/art/Figures.h"

#include "host/art/Figure.h"
#include "host/art/Symbols.h"

namespace art {

const Figure* findFigure(std::string_view path) {
    // A picture bears the name of its motions without what tells them apart.
    const std::string name = std::string(path) + "_";
    const std::string_view whole = name;
    for (const std::span rows : {heroFigures(), boardFigures()}) {
        for (const Figure& row : rows) {
            // Compares as many letters as the row has, so a row stands for whatever begins like
            // it; a shorter name is compared whole.
            if (fits(row.files, whole.substr(0, row.files.size()))) return &row;
        }
    }
    return nullptr;
}

void Figure::paint(Painter& paint, const Name& name) const {
    // The row's own drawing goes before its item.
    draw ? draw(paint, name) : stand(paint, item);
}

void groundShadow(Painter& paint, float width) {
    paint.glow(roundBox({0, 45}, {width, 6}, 3), 6, faded(hex(0x1c1030), 0.45f));
}

void stand(Painter& paint, const Look& look) {
    Painter standing = paint.at({0, -3}, 1.12f);
    drawFigure(standing, look);
}

void stand(Painter& paint, std::string_view item) {
    groundShadow(paint, 60);
    Painter standing = paint.at({0, 0}, 0.92f);
    prop(item)(standing);
}

}  // namespace art
