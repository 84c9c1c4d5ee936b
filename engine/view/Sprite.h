#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "engine/view/Texture.h"

namespace engine {

/// A picture on the stage, anchored at its middle.
class Sprite : public Node {
 public:
    /// Null when the picture or frame is not to be had.
    static Sprite* create(const std::string& file);
    static Sprite* createFromFrame(const std::string& frame);

    Sprite() { anchor = {0.5f, 0.5f}; }
    explicit Sprite(TexturePtr texture) : Sprite() { setTexture(std::move(texture)); }

    /// Shows the whole texture and takes its size.
    void setTexture(TexturePtr texture);
    bool setTexture(const std::string& file);
    /// Shows a part of it, measured from the upper left, and takes that part's size.
    void setRegion(Rect region);
    const TexturePtr& texture() const { return texture_; }

    bool flipX = false, flipY = false;

 protected:
    void draw(Canvas& canvas) override;

 private:
    TexturePtr texture_;
    Rect region_;
};

/// A plain box of one colour, through which its children are seen too. Its opacity is the colour's alpha.
class ColorLayer : public Node {
 public:
    ColorLayer(Color fill, Size area);

 protected:
    void draw(Canvas& canvas) override;
};

}  // namespace engine
