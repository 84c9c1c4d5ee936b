#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "engine/view/Text.h"

namespace engine {

/// A text on the stage, anchored at its middle. Its size is right as soon as the text is set.
class Label : public Node {
 public:
    explicit Label(std::string text = {}, TextStyle style = {});

    const std::string& text() const { return text_; }
    void setText(std::string text);
    const TextStyle& style() const { return style_; }
    void setStyle(TextStyle style);

 protected:
    void draw(Canvas& canvas) override;

 private:
    std::string text_;
    TextStyle style_, shown_;  // as asked for, and as it fits
    TexturePtr drawn_;
    float density_ = 0;  // of `drawn_`; 0 asks for a new one
};

}  // namespace engine
