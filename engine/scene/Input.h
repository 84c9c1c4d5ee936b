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
    /// Something has come between the fingers and what they touch.
    void cancelAll();
    void keyReleased(Key key);
    /// "\b" in it stands for the erase key, "\n" for return.
    void textTyped(const std::string& text);

    /// From now on only this node hears of the finger. To the others it is cancelled.
    void takeOver(int id, const Node& node);

    /// Typed text goes to one node at a time, for as long as it is on stage.
    void openKeyboard(Node* node, std::function<void(const std::string&)> typed);
    void closeKeyboard() { openKeyboard(nullptr, {}); }
    bool hasKeyboard(const Node* node) const { return typist_.get() == node; }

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
    bool claims(int id, const Heard<TouchListener>& heard) const;
    static void collect(Node& node, const Vec2* point, std::vector<Heard<TouchListener>>& touches,
                        std::vector<Heard<KeyListener>>& keys);
    void tell(int id, TouchCall call);

    std::map<int, Finger> fingers_;
    Weak<Node> typist_;
    std::function<void(const std::string&)> typed_;
};

}  // namespace engine
