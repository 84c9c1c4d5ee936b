#pragma once

#include <memory>
#include <string>

#include "engine/view/Canvas.h"
#include "engine/view/Texture.h"

namespace engine {

/// Pixels to draw on: in memory, which needs no display, or those of a window.
class Surface : public Canvas {
 public:
    /// In memory, clear at first.
    explicit Surface(Size pixels);
    /// A new window, smaller where the display has no room for it. Null without a display.
    static std::unique_ptr<Surface> openWindow(const std::string& title, Size size);
    ~Surface() override;

    /// In pixels. A window's changes under the hands of its user.
    Size size() const;
    /// Begins anew with one colour, and an area of points shown as large as it fits, in the middle.
    void clear(Color color, Size area);
    /// The point under a place of the surface, which is given in shares of its width and height from the upper left.
    Vec2 pointAt(Vec2 share) const;
    /// Brings what was drawn to the window, at the pace of the display.
    void show();
    Picture picture() const;

    void quad(const Texture* texture, const std::array<Corner, 4>& corners) override;
    void clip(Rect box) override;
    void unclip() override;

 private:
    struct Backend;
    explicit Surface(std::unique_ptr<Backend> backend);
    std::unique_ptr<Backend> backend_;
};

}  // namespace engine
