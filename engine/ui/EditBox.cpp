/*
 * Keeps one string and shows it in two labels side by side, the second for the marked rest, with a
 * cursor behind them. Typed bytes arrive through the callback given to the input, are applied to a
 * copy of the text and go back through setText, which drops the mark. Changes of text, mark or
 * reserve end in arrange, which reads the labels' sizes and so has to come after their texts are
 * set.
 */
#include "engine/ui/EditBox.h"

#include "engine/scene/Director.h"
#include "engine/system/Utf8.h"
#include "engine/view/Canvas.h"
#include "engine/view/Sprite.h"

namespace engine {

namespace {

constexpr float kMargin = 18;
constexpr float kCursorWidth = 2;

/// Takes off the last character, with all of its bytes.
void eraseLast(std::string& text) {
    while (!text.empty() && !beginsCharacter(text.back())) text.pop_back();
    // The loop has stopped at the character's first byte, which still has to go.
    if (!text.empty()) text.pop_back();
}

}  // namespace

EditBox::EditBox(TexturePtr background, Size area, const TextStyle& style)
    : background_(std::move(background)),
      line_(add(make<Label>(std::string(), style))),
      marked_(add(make<Label>(std::string(), style))),
      cursor_(add(make<ColorLayer>(style.color, Size{kCursorWidth, style.size}))) {
    size = area;
    for (Node* part : {static_cast<Node*>(line_), static_cast<Node*>(marked_), cursor_}) part->anchor = {0, 0.5f};
    cursor_->visible = false;
    setText({});
}

void EditBox::setText(const std::string& text) {
    text_ = text;
    line_->setText(text);
    marked_->setText({});
    arrange();
}

void EditBox::markFrom(size_t length, Color color) {
    TextStyle style = marked_->style();
    style.color = color;
    marked_->setStyle(style);
    line_->setText(text_.substr(0, length));
    // substr throws for a start beyond the end, so a length past the text is cut down and marks
    // nothing.
    marked_->setText(text_.substr(std::min(length, text_.size())));
    arrange();
}

/// A text that is too long shows its end.
void EditBox::arrange() {
    const float room = size.width - 2 * kMargin - kCursorWidth - reserve_;
    const float width = line_->size.width + marked_->size.width, middle = size.height / 2;
    // With 100 of room, a text 130 wide starts 30 left of the margin, which keeps its end in view.
    line_->position = {kMargin + std::min(0.0f, room - width), middle};
    marked_->position = {line_->box().right(), middle};
    cursor_->position = {marked_->box().right(), middle};
}

void EditBox::setReserve(float width) {
    reserve_ = width;
    arrange();
}

void EditBox::openKeyboard() {
    Director::main().input.openKeyboard(this, [this](const std::string& typed) { type(typed); });
    run(blinkCursor(), "cursor");
}

void EditBox::click() {
    openKeyboard();
    Widget::click();
}

// Changes gather in a copy, so that one call reports at most one change, and none if a letter is
// typed and erased again.
void EditBox::type(const std::string& typed) {
    std::string changed = text_;
    for (char byte : typed) {
        if (byte == '\n') Director::main().input.closeKeyboard();
        if (byte == '\b') eraseLast(changed);
        // The cast lets bytes from 0x80 up pass, which are negative where char is signed.
        if (static_cast<unsigned char>(byte) >= ' ') changed += byte;
    }
    // Listeners may replace themselves.
    if (changed != text_) {
        setText(changed);
        if (const auto listener = onChange) listener(changed);
    }
    if (typed.find('\n') == std::string::npos) return;
    if (const auto listener = onReturn) listener();
}

Act EditBox::blinkCursor() {
    while (Director::main().input.hasKeyboard(this)) {
        cursor_->visible = !cursor_->visible;
        co_await wait(0.5f);
    }
    // The loop may end while the cursor is shown.
    cursor_->visible = false;
}

void EditBox::draw(Canvas& canvas) {
    if (background_) canvas.picture(*background_, {{}, background_->size()}, {{}, size});
}

void EditBox::drawChildren(Canvas& canvas) {
    canvas.clip({{}, size});
    Widget::drawChildren(canvas);
    canvas.unclip();
}

}  // namespace engine
