#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/layout/Layout.h"
#include "engine/time/Tween.h"

namespace engine {

/// The values that one property takes at some frames, and how it comes to each from the one before.
template <class T>
struct Keys {
    struct Key {
        int frame;
        T value;
        Ease ease;
    };
    std::vector<Key> keys;  // by frame

    /// Empty without any key.
    std::optional<T> at(int frame) const;
};

/// What moves on one node.
struct Track {
    std::vector<std::string> node;  // names from the root down
    Keys<Vec2> position, scale;
    Keys<float> rotation;
    Keys<uint8_t> opacity;
    Keys<bool> visible;
};

class KeyFrames : public Timeline {
 public:
    std::vector<Track> tracks;

    void apply(Node& root, int frame) const override;
};

}  // namespace engine
