#pragma once

#include <functional>
#include <string>

#include "engine/ui/Widget.h"
#include "engine/view/Label.h"

namespace engine {

/// One line of text to type into, on a picture. A tap gives it the keyboard; the return key gives that up.
class EditBox : public Widget {
 public:
    EditBox(TexturePtr background, Size area, const TextStyle& style);

    const std::string& text() const { return text_; }
    void setText(const std::string& text);
    void openKeyboard();

    /// Left free at the right end.
    void setReserve(float width);
    /// Shows what follows these first bytes in another colour, until the text changes.
    void markFrom(size_t length, Color color);

    /// Hears of typing only, not of `setText`.
    std::function<void(const std::string& text)> onChange;
    /// Hears of the return key, once the keyboard is given up.
    std::function<void()> onReturn;

 protected:
    void draw(Canvas& canvas) override;
    void drawChildren(Canvas& canvas) override;
    void click() override;

 private:
    void type(const std::string& typed);
    void arrange();
    Act blinkCursor();

    TexturePtr background_;
    std::string text_;
    Label *const line_, *const marked_;
    Node* const cursor_;
    float reserve_ = 0;
};

}  // namespace engine
