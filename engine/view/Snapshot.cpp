/*
 * Turns nodes into pictures by drawing them on a Surface in memory, and cuts pictures to shape.
 * StillNode does so when its children are first drawn, and from then on draws only the picture it
 * has kept.
 */
#include "engine/view/Snapshot.h"

#include "engine/view/Surface.h"

namespace engine {

Picture snapshot(Node& node, Size area) {
    if (std::min(area.width, area.height) < 1) return {};
    Surface surface(area);
    node.visit(surface);
    return surface.picture();
}

void StillNode::drawChildren(Canvas& canvas) {
    if (!picture_) {
        for (const Node* child : children()) area_ = area_.united(child->box());
        // Rounds outwards so that nothing is cut off: children from 10.4 to 20.2 get an area from
        // 10 to 21.
        const Vec2 corner{std::floor(area_.left()), std::floor(area_.bottom())};
        area_ = {corner, {std::ceil(area_.right() - corner.x), std::ceil(area_.top() - corner.y)}};
        if (std::min(area_.size.width, area_.size.height) < 1) return;
        Surface surface(area_.size);
        // Moves the area's corner to the surface's origin, as the children may lie anywhere.
        const Canvas::Layer shifted(surface, {1, 0, 0, 1, -corner.x, -corner.y}, kWhite);
        Node::drawChildren(surface);
        picture_ = std::make_shared<Texture>(surface.picture());
    }
    canvas.picture(*picture_, {{}, picture_->size()}, area_);
}

Picture cut(const Picture& image, const Picture& mask) {
    // Starts out as zeros, so whatever the image doesn't reach stays transparent.
    Picture shaped{mask.width, mask.height, std::vector<uint8_t>(mask.rgba.size())};
    for (int y = 0; y < std::min(image.height, mask.height); ++y) {
        for (int x = 0; x < std::min(image.width, mask.width); ++x) {
            const uint8_t* from = &image.rgba[static_cast<size_t>(y * image.width + x) * 4];
            const size_t to = static_cast<size_t>(y * mask.width + x) * 4;
            std::copy_n(from, 3, &shaped.rgba[to]);
            shaped.rgba[to + 3] = static_cast<uint8_t>(from[3] * mask.rgba[to + 3] / 255);
        }
    }
    return shaped;
}

}  // namespace engine
