#pragma once

#include <array>

#include "engine/scene/Geometry.h"

namespace engine {

class Texture;

/// What nodes draw on. Points go through the map of the open layers; colours are tinted by them.
class Canvas {
 public:
    virtual ~Canvas() = default;

    struct Corner {
        Vec2 point;
        Vec2 source;  // in the texture's points, from its upper left
        Color color;
    };
    /// Four corners in their order around the shape, filled from a texture or, without one, with their colours.
    virtual void quad(const Texture* texture, const std::array<Corner, 4>& corners) = 0;

    /// The part `source` of a texture (in its points, from the upper left) into a box of the node's space.
    void picture(const Texture& texture, Rect source, Rect target) {
        quad(&texture, {{{{target.left(), target.top()}, source.origin, {}},
                         {{target.right(), target.top()}, {source.right(), source.origin.y}, {}},
                         {{target.right(), target.bottom()}, {source.right(), source.top()}, {}},
                         {target.origin, {source.left(), source.top()}, {}}}});
    }
    void fill(Rect target, Color color) {
        quad(nullptr, {{{target.origin, {}, color},
                        {{target.right(), target.bottom()}, {}, color},
                        {{target.right(), target.top()}, {}, color},
                        {{target.left(), target.top()}, {}, color}}});
    }

    /// Draws only inside the box until `unclip`. Clips nest. A turned box clips to the upright one around it.
    virtual void clip(Rect box) = 0;
    virtual void unclip() = 0;

    /// Pixels to a point of the scene, for content that is drawn as sharp as the screen shows it.
    float density() const { return density_; }

    /// While it lives, everything is drawn in the space of one node and seen through its colour.
    class Layer {
     public:
        Layer(Canvas& canvas, const Affine& map, Color tint) : canvas_(canvas), map_(canvas.map_), tint_(canvas.tint_) {
            canvas.map_ = map_ * map;
            canvas.tint_ = tint_ * tint;
        }
        ~Layer() {
            canvas_.map_ = map_;
            canvas_.tint_ = tint_;
        }
        Layer(const Layer&) = delete;
        Layer& operator=(const Layer&) = delete;

     private:
        Canvas& canvas_;
        Affine map_;
        Color tint_;
    };

 protected:
    Affine map_;
    Color tint_;
    float density_ = 1;
};

}  // namespace engine
