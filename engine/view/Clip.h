#pragma once

#include <vector>

#include "engine/scene/Node.h"

namespace engine {

/// Shows its children, and lets touches through to them, only inside its own box.
class ClipNode : public Node {
 public:
    explicit ClipNode(Size area) { size = area; }

 protected:
    void drawChildren(Canvas& canvas) override;
    bool letsTouchIn(Vec2 world) const override { return Rect{{}, size}.contains(toLocal(world)); }
};

/// Shows its children everywhere but in some boxes of its own space. Not made to be turned.
class StencilNode : public Node {
 public:
    std::vector<Rect> holes;

 protected:
    void drawChildren(Canvas& canvas) override;
};

}  // namespace engine
