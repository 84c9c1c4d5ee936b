/*
 * Fits and measures a text as soon as it or its style changes, but makes its texture only when it
 * is next drawn. Changes pass through setStyle, which sets density_ to 0 and so has draw make a
 * new one.
 */
#include "engine/view/Label.h"

#include "engine/view/Canvas.h"

namespace engine {

Label::Label(std::string text, TextStyle style) : text_(std::move(text)) {
    anchor = {0.5f, 0.5f};
    setStyle(std::move(style));
}

void Label::setText(std::string text) {
    if (text == text_) return;
    text_ = std::move(text);
    setStyle(style_);
}

void Label::setStyle(TextStyle style) {
    style_ = std::move(style);
    shown_ = fitted(text_, style_);
    size = textSize(text_, shown_);
    density_ = 0;
}

void Label::draw(Canvas& canvas) {
    if (density_ != canvas.density()) {
        density_ = canvas.density();
        drawn_ = drawText(text_, shown_, density_);
    }
    if (!drawn_) return;
    // The texture has density_ pixels to a point: 100 pixels at density 2 cover 50 points.
    const Vec2 shown = Vec2(drawn_->size()) * (1 / density_);
    canvas.picture(*drawn_, {{}, drawn_->size()}, {(Vec2(size) - shown) * 0.5f, {shown.x, shown.y}});
}

}  // namespace engine
