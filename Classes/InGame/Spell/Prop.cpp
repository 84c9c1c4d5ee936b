/*
 * Loads animated nodes and plays their motions, either awaited or in the background under one
 * shared key, so that a new motion replaces the one started before.
 */
#include "Classes/InGame/Spell/Prop.h"

#include "Classes/Util/Timeline.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr const char* kStarted = "started";

}  // namespace

Prop bring(const std::string& file, Node* parent, Vec2 place, int z) {
    const Layout layout = Layouts::main().load("animation/" + file + ".csb");
    // A file without a root still yields an empty node, so callers get one to place and turn.
    Node* node = parent->add(layout.root ? layout.root : make(), z);
    node->position = place;
    return {node, layout.timeline};
}

Act play(Prop prop, std::string motion) {
    // Happens at the call itself, as this is no coroutine: `start` thus clears the old motion
    // before it runs the new one under the same key.
    if (prop.node) prop.node->stop(kStarted);
    return ani(prop.node, prop.timeline, std::move(motion));
}

void start(const Prop& prop, const std::string& motion) {
    if (prop.node) prop.node->run(play(prop, motion), kStarted);
}

Act leave(Prop prop, std::string motion) {
    return thenRemove(prop.node, play(prop, std::move(motion)));
}

}  // namespace RV
