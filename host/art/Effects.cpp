/*
 * Finds the row that fits a path, common effects before hero ones, and turns what it shows into a
 * moving layout; a path without a row gives an empty optional.
 */
#include "host/art/Effects.h"

#include "host/art/Layouts.h"
#include "host/art/Name.h"

namespace art {

const Effect* findEffect(std::string_view path) {
    for (const std::span rows : {commonEffects(), heroEffects()}) {
        for (const Effect& row : rows) {
            if (fits(row.path, path)) return &row;
        }
    }
    return nullptr;
}

std::optional<engine::Layout> effect(const std::string& path) {
    const Effect* row = findEffect(path);
    if (!row) return {};
    Show show = row->show(*row);
    // Rays already take their size as a length in cells.
    const bool isRay = row->show == form::ray || row->show == form::bolt || row->show == form::shot;
    const Placing placing{row->middle, row->turn, isRay ? 1 : row->size};
    return showing(std::make_shared<Motion>(path, std::move(show.pieces), show.frames, placing));
}

}  // namespace art
