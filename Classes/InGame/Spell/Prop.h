#pragma once

#include <string>

#include "Classes/Util/Engine.h"
#include "engine/layout/Layout.h"

namespace RV {

/// What a spell brings along, with motions of its own: a crossbow, a cannon, a hammer.
struct Prop {
    Weak<Node> node;
    TimelinePtr timeline;
};

/// From a file below "animation/".
Prop bring(const std::string& file, Node* parent, Vec2 place, int z = 0);
/// A motion that the file doesn't have is over on the next tick.
Act play(Prop prop, std::string motion);
/// Without waiting for its end, which comes with the next motion at the latest.
void start(const Prop& prop, const std::string& motion);
/// Its last motion: then it goes.
Act leave(Prop prop, std::string motion);

}  // namespace RV
