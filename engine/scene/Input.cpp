/*
 * Hands touches and keys to the listeners in the scene tree, and typed text to a single node. A
 * new touch is offered to the listeners under it, and those that accept it become the claims of
 * that finger, which receive its later moves and its end. Listeners may remove nodes, cancel
 * touches or take fingers over while they are called, so the loops walk over copies and check each
 * entry right before its call. While scenes change, no scene is listening.
 */
#include "engine/scene/Input.h"

#include <algorithm>

#include "engine/scene/Director.h"

namespace engine {

namespace {

Node* listeningScene() {
    Director& director = Director::main();
    return director.isChangingScene() ? nullptr : director.runningScene();
}

}  // namespace

/// Topmost first. Without a point there is nothing to clip.
void Input::collect(Node& node, const Vec2* point, std::vector<Heard<TouchListener>>& touches,
                    std::vector<Heard<KeyListener>>& keys) {
    // Silences everything below the node as well.
    if (!node.visible || !node.takesInput) return;
    const auto below = [&](auto from, auto to) {
        // Clips the children only; the node's own listeners are collected all the same.
        if (point && !node.letsTouchIn(*point)) return;
        for (; from != to; ++from) collect(**from, point, touches, keys);
    };
    const auto& children = node.children_;
    // Relies on children_ being sorted by z. Children with z of -1, 0 and 2 are asked as 2, 0, the
    // node itself, then -1.
    const auto firstBehind =
        std::find_if(children.rbegin(), children.rend(), [](auto& child) { return child->z_ < 0; });
    below(children.rbegin(), firstBehind);
    for (auto& listener : node.touchListeners_) touches.push_back({&node, listener});
    for (auto& listener : node.keyListeners_) keys.push_back({&node, listener});
    below(firstBehind, children.rend());
}

// A living node is not enough: the listener may have been taken off it since it was collected.
bool Input::listens(const Heard<TouchListener>& heard) {
    if (!heard.node || !heard.node->onStage()) return false;
    const auto& current = heard.node->touchListeners_;
    return std::find(current.begin(), current.end(), heard.listener) != current.end();
}

void Input::began(int id, Vec2 point) {
    // An id that begins again without having ended first gives up its old claims.
    cancelled(id);
    Node* scene = listeningScene();
    if (!scene) return;

    std::vector<Heard<TouchListener>> touches;
    std::vector<Heard<KeyListener>> keys;
    collect(*scene, &point, touches, keys);
    // Lower priorities come first, and the stable sort keeps the topmost first among equals.
    std::stable_sort(touches.begin(), touches.end(),
                     [](auto& a, auto& b) { return a.listener->priority < b.listener->priority; });

    // Entered before anyone is asked, so that a listener can already cancel this finger or take it
    // over.
    fingers_[id].touch = {id, point, point};
    for (auto& heard : touches) {
        // An earlier listener may have removed this one, or cancelled the touch.
        if (!fingers_.contains(id)) return;
        if (!listens(heard) || !heard.listener->began || !heard.listener->began({id, point, point})) continue;
        fingers_[id].claimedBy.push_back(heard);
        // Swallowing counts only for a listener that accepted the touch; refusing ones were
        // skipped above.
        if (heard.listener->swallow) return;
    }
}

bool Input::claims(int id, const Heard<TouchListener>& heard) const {
    const auto finger = fingers_.find(id);
    return finger != fingers_.end() && std::any_of(finger->second.claimedBy.begin(), finger->second.claimedBy.end(),
                                                   [&](auto& claim) { return claim.listener == heard.listener; });
}

void Input::tell(int id, TouchCall call) {
    // A copy, because a listener may erase the finger or change its claims during the loop.
    const Finger finger = fingers_[id];
    for (auto& heard : finger.claimedBy) {
        // An earlier listener may have taken the finger over.
        if (claims(id, heard) && listens(heard) && (*heard.listener).*call) ((*heard.listener).*call)(finger.touch);
    }
}

void Input::moved(int id, Vec2 point) {
    if (!fingers_.contains(id)) return;
    fingers_[id].touch.point = point;
    tell(id, &TouchListener::moved);
}

void Input::ended(int id, Vec2 point) {
    // A scene that is about to go is not tapped any more.
    if (!listeningScene()) return cancelled(id);
    if (!fingers_.contains(id)) return;
    fingers_[id].touch.point = point;
    tell(id, &TouchListener::ended);
    // Erased after the telling, since tell finds its claims in this very entry.
    fingers_.erase(id);
}

void Input::cancelled(int id) {
    if (!fingers_.contains(id)) return;
    tell(id, &TouchListener::cancelled);
    fingers_.erase(id);
}

void Input::cancelAll() {
    while (!fingers_.empty()) cancelled(fingers_.begin()->first);
}

void Input::takeOver(int id, const Node& node) {
    if (!fingers_.contains(id)) return;
    const Finger before = fingers_[id];
    // Claims of the given node stay. If it has none, the finger goes on without anybody listening.
    std::erase_if(fingers_[id].claimedBy, [&](auto& heard) { return heard.node.get() != &node; });
    for (auto& heard : before.claimedBy) {
        // Those that lost their claim just now are told that the touch is over for them.
        if (!claims(id, heard) && listens(heard) && heard.listener->cancelled) heard.listener->cancelled(before.touch);
    }
}

void Input::keyReleased(Key key) {
    Node* scene = listeningScene();
    if (!scene) return;
    std::vector<Heard<TouchListener>> touches;
    std::vector<Heard<KeyListener>> keys;
    collect(*scene, nullptr, touches, keys);
    for (auto& heard : keys) {
        // Keys know neither priority nor swallowing: each listener whose node is still on stage is
        // called, topmost first.
        if (heard.node && heard.node->onStage()) (*heard.listener)(key);
    }
}

void Input::openKeyboard(Node* node, std::function<void(const std::string&)> typed) {
    // Replaces the node that was typing before; with a null node, later text goes nowhere.
    typist_ = node;
    typed_ = std::move(typed);
}

void Input::textTyped(const std::string& text) {
    // The text may close the keyboard.
    const auto typed = typed_;
    // Text is dropped while scenes change and once the node has left the stage.
    if (listeningScene() && typist_ && typist_->onStage()) typed(text);
}

}  // namespace engine
