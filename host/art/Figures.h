#pragma once

#include <span>

#include "host/art/Drawings.h"
#include "host/art/Figure.h"

namespace art {

constexpr Size kUnit{140, 140}, kBoss{280, 280};

/// Who or what stands on a cell.
struct Figure {
    std::string_view files;       // how those of its motions begin; a "#" stands for any letter
    NamedDrawing draw = nullptr;  // reads its colour or number out of the name
    std::string_view item = {};   // or else the thing that is seen
    bool lives = false;           // and so breathes, and moves like a character
    Size size = kUnit;

    void paint(Painter& paint, const Name& name) const;
};

/// Of a motion, or of the picture that is shown in it. Null when nobody is known there.
const Figure* findFigure(std::string_view path);
// Its rows.
std::span<const Figure> heroFigures();
std::span<const Figure> boardFigures();

// What the drawings of figures share.
void groundShadow(Painter& paint, float width);
void stand(Painter& paint, const Look& look);
void stand(Painter& paint, std::string_view item);

}  // namespace art
