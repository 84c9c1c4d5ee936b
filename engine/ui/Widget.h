#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"
#include "engine/view/Sprite.h"

namespace engine {

/// Something to tap. A finger that strays off before it is lifted does not count.
class Widget : public Node {
 public:
    Widget();

    /// One listener: setting it replaces the one before. It may remove the widget or the scene.
    std::function<void(Widget*)> onClick;
    bool enabled = true;
    bool swallowsTouches = true;

 protected:
    /// Shows whether a finger rests on the widget.
    virtual void showPressed(bool) {}
    virtual void click();

 private:
    bool pressed_ = false;
};

/// Three pictures, of which the last two may be missing. At opacity 0 it still takes taps.
class Button : public Widget {
 public:
    /// Null when the normal picture is named but not to be had.
    static Button* create(const std::string& normal, const std::string& pressed = {}, const std::string& disabled = {});

    Button() { anchor = {0.5f, 0.5f}; }
    void setPictures(TexturePtr normal, TexturePtr pressed, TexturePtr disabled);

 protected:
    void draw(Canvas& canvas) override;
    void showPressed(bool pressed) override;

 private:
    TexturePtr normal_, pressedPicture_, disabled_;
    bool isPressed_ = false;
};

class CheckBox : public Widget {
 public:
    CheckBox() { anchor = {0.5f, 0.5f}; }

    bool selected = false;
    /// Hears of taps only, not of `selected` being set.
    std::function<void(bool selected)> onChange;

    void setPictures(TexturePtr box, TexturePtr mark);

 protected:
    void draw(Canvas& canvas) override;
    void click() override;

 private:
    TexturePtr box_, mark_;
};

}  // namespace engine
