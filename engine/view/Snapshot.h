#pragma once

#include "engine/scene/Node.h"
#include "engine/view/Texture.h"

namespace engine {

/// A node and all below it, as it stands in its parent: the area from the parent's origin, cut off to whole points.
Picture snapshot(Node& node, Size area);

/// Children that never change once they have been shown: they become one picture, which costs far less to draw.
class StillNode : public Node {
 protected:
    void drawChildren(Canvas& canvas) override;

 private:
    TexturePtr picture_;
    Rect area_;  // of the children, in whole points
};

/// The image in the shape of the mask: as big as that, and as opaque in every pixel at most.
Picture cut(const Picture& image, const Picture& mask);

}  // namespace engine
