#include "host/art/Layouts.h"

#include <filesystem>

#include "engine/system/Files.h"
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

/// Layouts that differ in their numbers alone may share the file without them: "ingame_pop_003_1" is an "ingame_pop".
std::string seriesOf(const std::string& file) {
    const std::string name = std::filesystem::path(file).replace_extension();
    const std::string series = name.substr(0, name.find_last_not_of("_0123456789") + 1);
    // A stand-in for the shared file itself is wanted when that one is broken.
    if (series == name || engine::Files::main().fullPath(series + ".layout").empty()) return "";
    return series + ".layout";
}

}  // namespace

engine::Layout layOut(const std::string& file) {
    if (const std::string series = seriesOf(file); !series.empty()) return engine::Layouts::main().load(series);
    const Name name(file);
    if (name.has("fx text") || name.has("finger text") || name.has("skip text")) return banner(name);
    if (file.starts_with("animation/")) return isUnit(name) ? unitMotion(name) : effect(name);
    if (name.has("fx") || name.has("loading icon") || name.has("guide")) return effect(name);
    return screen(name);
}

}  // namespace art
