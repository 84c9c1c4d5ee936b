#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"
#include "engine/view/Texture.h"

namespace engine {

/// Whether a point of the world lies on the node's content.
bool covers(const Node& node, Vec2 world);

/// Something to tap, anchored at its middle. What counts is that the finger is lifted where it still rests on it.
class Widget : public Node {
 public:
    Widget();

    /// One listener: setting it replaces the one before. It may remove the widget or the scene.
    std::function<void(Widget*)> onClick;
    bool enabled = true;
    /// Keeps touches from what lies below, also while it is not enabled.
    bool swallowsTouches = true;

 protected:
    /// Shows whether a finger rests on the widget.
    virtual void showPressed(bool) {}
    virtual void click();

 private:
    void setPressed(bool pressed);
    void release(Vec2 point);

    bool pressed_ = false;
};

/// Three pictures, of which the last two may be missing. At opacity 0 it still takes taps.
class Button : public Widget {
 public:
    /// Null when the normal picture is named but not to be had.
    static Button* create(const std::string& normal, const std::string& pressed = {}, const std::string& disabled = {});

    /// Takes the size of the normal picture.
    void setPictures(TexturePtr normal, TexturePtr pressed, TexturePtr disabled);

 protected:
    void draw(Canvas& canvas) override;
    void showPressed(bool pressed) override { isPressed_ = pressed; }

 private:
    TexturePtr normal_, pressedPicture_, disabled_;
    bool isPressed_ = false;
};

class CheckBox : public Widget {
 public:
    bool selected = false;
    /// Hears of taps only, not of `selected` being set.
    std::function<void(bool selected)> onChange;

    /// Takes the size of the box.
    void setPictures(TexturePtr box, TexturePtr mark);

 protected:
    void draw(Canvas& canvas) override;
    void click() override;

 private:
    TexturePtr box_, mark_;
};

}  // namespace engine
