#pragma once

#include "engine/layout/KeyFrames.h"
#include "host/art/Painter.h"

namespace art {

using engine::Ease;
using engine::Keys;

/// One picture of an animation and how it moves. Without keys it stays as it is.
struct Piece {
    std::string picture;
    Color color;
    Vec2 place;
    Vec2 anchor{0.5f, 0.5f};
    Keys<Vec2> position, scale;
    Keys<float> rotation;
    Keys<uint8_t> opacity;
};

/// Where the pieces have their origin, and how all of them together are turned and sized.
struct Placing {
    Vec2 middle = {};
    float turn = 0, size = 1;
};

/// A timeline that brings its pictures along, so that it also shows on an empty node of another layout.
class Motion : public engine::KeyFrames {
 public:
    Motion(std::string name, std::vector<Piece> pieces, int frames, Placing placing = {});

    void apply(engine::Node& root, int frame) const override;

 private:
    void bring(engine::Node& root) const;

    std::string name_;
    std::vector<Piece> pieces_;
    Placing placing_;
};

/// A node that shows nothing but this.
engine::Layout showing(std::shared_ptr<const Motion> motion);

}  // namespace art
