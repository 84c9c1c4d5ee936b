#include "engine/view/Snapshot.h"

#include "engine/view/Surface.h"

namespace engine {

Picture snapshot(Node& node, Size area) {
    if (std::min(area.width, area.height) < 1) return {};
    Surface surface(area);
    node.visit(surface);
    return surface.picture();
}

Picture cut(const Picture& image, const Picture& mask) {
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
