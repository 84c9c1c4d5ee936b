#pragma once

#include <functional>

#include "engine/scene/Node.h"

namespace engine {

/// The root of what is on screen. It has the size of the visible area.
class Scene : public Node {
 public:
    Scene();
};

/// How one scene gives way to the next. `play` moves them; both are on stage until it returns.
struct Transition {
    std::function<Act(Weak<Scene> incoming, Weak<Scene> outgoing)> play;
    bool incomingOnTop = true;
};

/// Through black.
Transition fade(float seconds);

}  // namespace engine
