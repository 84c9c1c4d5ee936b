/*
 * Shows a texture, or a region of one, in a box of the region's size. Setting a texture resets the
 * region to the whole of it, so a narrower region has to be set afterwards, as createFromFrame
 * does. A sprite without a texture has no size and draws nothing.
 */
#include "engine/view/Sprite.h"

#include "engine/view/Canvas.h"

namespace engine {

Sprite* Sprite::create(const std::string& file) {
    TexturePtr texture = Textures::main().load(file);
    return texture ? make<Sprite>(std::move(texture)) : nullptr;
}

Sprite* Sprite::createFromFrame(const std::string& name) {
    const std::optional<Frame> frame = Textures::main().frame(name);
    if (!frame) return nullptr;
    auto* sprite = make<Sprite>(frame->texture);
    sprite->setRegion(frame->region);
    return sprite;
}

void Sprite::setTexture(TexturePtr texture) {
    texture_ = std::move(texture);
    setRegion({{}, texture_ ? texture_->size() : Size{}});
}

bool Sprite::setTexture(const std::string& file) {
    TexturePtr texture = Textures::main().load(file);
    if (!texture) return false;
    setTexture(std::move(texture));
    return true;
}

void Sprite::setRegion(Rect region) {
    region_ = region;
    size = region.size;
}

void Sprite::draw(Canvas& canvas) {
    if (!texture_) return;
    // Mirrors within the same box: at a width of 100, flipX takes x to 100 - x, so 0 and 100
    // change places.
    const Affine flip{flipX ? -1.0f : 1, 0, 0, flipY ? -1.0f : 1, flipX ? size.width : 0, flipY ? size.height : 0};
    const Canvas::Layer layer(canvas, flip, kWhite);
    canvas.picture(*texture_, region_, {{}, size});
}

ColorLayer::ColorLayer(Color fill, Size area) {
    color = fill;
    opacity = fill.a;
    size = area;
}

void ColorLayer::draw(Canvas& canvas) {
    // White, because the node's color and opacity do the tinting.
    canvas.fill({{}, size}, kWhite);
}

}  // namespace engine
