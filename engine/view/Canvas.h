#pragma once

#include "engine/scene/Geometry.h"

namespace engine {

class Texture;

/// What nodes draw on. Points go through the map of the open layers; colours are tinted by them.
class Canvas {
 public:
    virtual ~Canvas() = default;

    /// The part `source` of a texture (in its points, from the upper left) into a box of the node's space.
    virtual void picture(const Texture& texture, Rect source, Rect target) = 0;
    virtual void fill(Rect target, Color color) = 0;

    /// Draws only inside the box until `unclip`. Clips nest.
    virtual void clip(Rect box) = 0;
    virtual void unclip() = 0;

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
};

}  // namespace engine
