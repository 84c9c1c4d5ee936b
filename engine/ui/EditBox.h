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

    const std::string& text() const { return line_->text(); }
    void setText(const std::string& text);
    void openKeyboard();

    /// Left free at the right end.
    void setReserve(float width);

    /// Hears of typing only, not of `setText`.
    std::function<void(const std::string& text)> onChange;

 protected:
    void draw(Canvas& canvas) override;
    void drawChildren(Canvas& canvas) override;
    void click() override;

 private:
    void type(const std::string& typed);
    Act blinkCursor();

    TexturePtr background_;
    Label* const line_;
    Node* const cursor_;
    float reserve_ = 0;
};

}  // namespace engine
