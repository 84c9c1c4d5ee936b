#include "host/art/Layouts.h"

#include "host/art/Drawings.h"

namespace art {

namespace {

/// Effects lie in folders of their own, but so do some things that stand on the board.
bool isUnit(const Name& name) {
    for (const char* words :
         {"bomb damaged", "sk wolf", "hector bomb idle", "nicole passive idle", "fx passive idle"}) {
        if (name.has(words)) return true;
    }
    return !name.has("fx") && !name.has("warpspeed") && boardFamily(name);
}

}  // namespace

engine::Layout layOut(const std::string& file) {
    const Name name(file);
    if (name.has("fx text")) return banner(name);
    if (file.starts_with("animation/")) return isUnit(name) ? unitMotion(name) : effect(name);
    if (name.has("fx") || name.has("loading icon") || name.has("guide")) return effect(name);
    return {};
}

}  // namespace art
