#include "Classes/InGame/Spell/Prop.h"

#include "Classes/Util/Timeline.h"
#include "engine/scene/Moves.h"

namespace RV {

Prop bring(const std::string& file, Node* parent, Vec2 place, int z) {
    const Layout layout = Layouts::main().load("animation/" + file + ".csb");
    Node* node = parent->add(layout.root ? layout.root : make(), z);
    node->position = place;
    return {node, layout.timeline};
}

Act play(Prop prop, std::string motion) {
    return ani(prop.node, prop.timeline, std::move(motion));
}

Act leave(Prop prop, std::string motion) {
    return thenRemove(prop.node, play(prop, std::move(motion)));
}

}  // namespace RV
