/*
 * Sets the properties of a tree of nodes to their values at a given frame. Each track names a node
 * by its path, and each property blends between the keys around the frame in the way its type
 * allows. A property without keys stays as it is.
 */
#include "engine/layout/KeyFrames.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

template <class T>
T between(T from, T to, float way) {
    return from + (to - from) * way;
}

uint8_t between(uint8_t from, uint8_t to, float way) {
    // Blended as floats and then rounded: halfway from 0 to 255 is 127.5, which gives 128.
    return static_cast<uint8_t>(std::lround(between(float(from), float(to), way)));
}

/// Nothing lies between shown and hidden: the old state holds until the next key.
bool between(bool from, bool to, float way) {
    return way < 1 ? from : to;
}

template <class T>
void show(const Keys<T>& keys, int frame, T& property) {
    if (const std::optional<T> value = keys.at(frame)) property = *value;
}

Node* find(Node& root, const std::vector<std::string>& names) {
    Node* node = &root;
    // Stops at the first name that has no child. Without names the root itself is meant.
    for (auto name = names.begin(); node && name != names.end(); ++name) node = node->child(*name);
    return node;
}

}  // namespace

// Before the first key its value holds, and after the last key the last one. In between, the ease
// of the coming key shapes the way: frame 15 between keys at 10 and 20 is at 0.5 before easing.
// The keys must be sorted by frame. The divisor is never 0, since the next key lies after the
// frame and the last one does not.
template <class T>
std::optional<T> Keys<T>::at(int frame) const {
    if (keys.empty()) return {};
    const auto next = std::upper_bound(keys.begin(), keys.end(), frame, [](int f, auto& key) { return f < key.frame; });
    if (next == keys.begin()) return next->value;
    const Key& last = *std::prev(next);
    if (next == keys.end()) return last.value;
    const float way = static_cast<float>(frame - last.frame) / static_cast<float>(next->frame - last.frame);
    return between(last.value, next->value, next->ease(way));
}

void KeyFrames::apply(Node& root, int frame) const {
    for (const Track& track : tracks) {
        Node* node = find(root, track.node);
        if (!node) continue;
        show(track.position, frame, node->position);
        show(track.scale, frame, node->scale);
        show(track.rotation, frame, node->rotation);
        show(track.opacity, frame, node->opacity);
        show(track.visible, frame, node->visible);
    }
}

}  // namespace engine
