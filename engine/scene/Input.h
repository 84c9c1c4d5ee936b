#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {

/// Hands touches and keys to the listeners of the running scene.
class Input {
 public:
    void began(int id, Vec2 point);
    void moved(int id, Vec2 point);
    void ended(int id, Vec2 point);
    void cancelled(int id);
    void keyReleased(Key key);

 private:
    template <class Listener>
    struct Heard {
        Weak<Node> node;
        std::shared_ptr<Listener> listener;
    };
    struct Finger {
        Touch touch;
        std::vector<Heard<TouchListener>> claimedBy;
    };
    using TouchCall = std::function<void(const Touch&)> TouchListener::*;

    static bool listens(const Heard<TouchListener>& heard);
    static void collect(Node& node, const Vec2* point, std::vector<Heard<TouchListener>>& touches,
                        std::vector<Heard<KeyListener>>& keys);
    void tell(int id, TouchCall call);

    std::map<int, Finger> fingers_;
};

}  // namespace engine
