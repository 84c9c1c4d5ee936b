/*
 * Turns the name of a layout file into a layout drawn by code. Names with the words fx and text
 * become banners; others lose their prefix and ending and are tried as an effect, then as a unit's
 * motion. What is found gets extra nodes from addParts, an animation that neither knows gets a
 * pulsing alarm, and other names get an empty layout.
 */
#include "host/art/Layouts.h"

#include "engine/system/Log.h"
#include "engine/view/Label.h"
#include "host/art/Effects.h"

namespace art {

namespace {

constexpr std::string_view kAnimations = "animation/";

// Without a dot, rfind gives npos and the name stays whole. So "animation/a/b.x" becomes "a/b",
// and a plain "b.x" becomes "b".
std::string pathOf(const std::string& file) {
    const std::string path = file.substr(0, file.rfind('.'));
    return path.starts_with(kAnimations) ? path.substr(kAnimations.size()) : path;
}

/// What the game looks for in an animation, to fill or to measure it.
void addParts(const std::string& path, engine::Node& root) {
    if (path.starts_with("gimmick_poison/poison_01_")) {
        auto* countdown = root.add(engine::make<engine::Label>("", letters(34, engine::kWhite)));
        countdown->name = "Text_poison_turn";
        countdown->position = {51, 43};
    }
    if (path == "gimmick_tower_electric/tower_electric_attak_fx") {
        engine::Node* light = root.add(engine::make());
        light->name = "Sprite_6";
        light->size = {102, 0};  // as long as its row says
    }
}

/// Nobody overlooks it.
engine::Layout alarm(const std::string& path) {
    engine::logOnce("The art has no row for " + path);
    Piece mark{.picture = "unknown.png", .scale = {{{0, {1, 1}, {}}, {15, {1.3f, 1.3f}, {}}, {30, {1, 1}, {}}}}};
    return showing(std::make_shared<Motion>(path, std::vector{std::move(mark)}, 30));
}

}  // namespace

engine::Layout layOut(const std::string& file) {
    const Name name(file);
    if (name.has("fx text")) return banner(name);
    const std::string path = pathOf(file);
    std::optional<engine::Layout> known = effect(path);
    if (!known) known = unitMotion(path);
    // This must come before addParts, which needs a root to add to.
    if (!known) return file.starts_with(kAnimations) || name.has("fx") ? alarm(path) : engine::Layout{};
    addParts(path, *known->root);
    return std::move(*known);
}

bool isKnown(const std::string& file) {
    const std::string path = pathOf(file);
    return findEffect(path) || canMove(path);
}

}  // namespace art
