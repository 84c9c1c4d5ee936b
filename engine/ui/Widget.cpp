/*
 * Turns touches into taps. A touch that begins on an enabled widget presses it, moving off and
 * back on switches the pressed look, and lifting the finger on it leads to the virtual click,
 * which calls onClick. CheckBox steps in there to flip its state and report it first, while Button
 * just remembers the pressed look to choose its picture.
 */
#include "engine/ui/Widget.h"

#include "engine/view/Canvas.h"

namespace engine {

namespace {

/// Listeners may replace themselves while they run, so it is a copy that runs.
template <class... Args>
void call(std::function<void(Args...)> listener, std::type_identity_t<Args>... args) {
    if (listener) listener(args...);
}

void drawStretched(Canvas& canvas, const TexturePtr& texture, Size size) {
    if (texture) canvas.picture(*texture, {{}, texture->size()}, {{}, size});
}

TexturePtr loadNamed(const std::string& file) {
    return file.empty() ? nullptr : Textures::main().load(file);
}

}  // namespace

bool covers(const Node& node, Vec2 world) {
    const Affine map = node.toWorld();
    // A node scaled to nothing has a map without an inverse, so it covers no point.
    const bool isFlat = map.a * map.d == map.b * map.c;
    return !isFlat && Rect{{}, node.size}.contains(map.inverse()(world));
}

Widget::Widget() {
    anchor = {0.5f, 0.5f};
    listen({.began =
                [this](const Touch& touch) {
                    // While the widget is pressed, a second finger is turned away.
                    if (!enabled || pressed_ || !covers(*this, touch.point)) return false;
                    setPressed(true);
                    return true;
                },
            .moved = [this](const Touch& touch) { setPressed(covers(*this, touch.point)); },
            .ended = [this](const Touch& touch) { release(touch.point); },
            .cancelled = [this](const Touch&) { setPressed(false); }});
    // Asked second, so that swallowing can be switched at any time.
    listen({.began = [this](const Touch& touch) { return swallowsTouches && covers(*this, touch.point); },
            .moved = {},
            .ended = {},
            .cancelled = {},
            .swallow = true});
}

void Widget::setPressed(bool pressed) {
    if (pressed == pressed_) return;
    pressed_ = pressed;
    showPressed(pressed);
}

void Widget::release(Vec2 point) {
    // Comes before the click, whose listener may remove the widget; nothing here touches it
    // afterwards. enabled is asked again because it may have changed during the press.
    setPressed(false);
    if (enabled && covers(*this, point)) click();
}

void Widget::click() {
    call(onClick, this);
}

Button* Button::create(const std::string& normal, const std::string& pressed, const std::string& disabled) {
    const TexturePtr picture = loadNamed(normal);
    // An empty name is no failure: it gives a button without a picture, whose size the caller has
    // to set.
    if (!picture && !normal.empty()) return nullptr;
    Button* button = make<Button>();
    button->setPictures(picture, loadNamed(pressed), loadNamed(disabled));
    return button;
}

void Button::setPictures(TexturePtr normal, TexturePtr pressed, TexturePtr disabled) {
    // Has to be read before the move below empties the pointer.
    if (normal) size = normal->size();
    normal_ = std::move(normal);
    pressedPicture_ = std::move(pressed);
    disabled_ = std::move(disabled);
}

void Button::draw(Canvas& canvas) {
    const TexturePtr& special = !enabled ? disabled_ : isPressed_ ? pressedPicture_ : normal_;
    // A missing special picture falls back to the normal one, and whichever is drawn is stretched
    // to the widget's size.
    drawStretched(canvas, special ? special : normal_, size);
}

void CheckBox::setPictures(TexturePtr box, TexturePtr mark) {
    if (box) size = box->size();
    box_ = std::move(box);
    mark_ = std::move(mark);
}

void CheckBox::draw(Canvas& canvas) {
    drawStretched(canvas, box_, size);
    if (selected) drawStretched(canvas, mark_, size);
}

void CheckBox::click() {
    // Flipped first, so that both listeners find the new state.
    selected = !selected;
    call(onChange, selected);
    Widget::click();
}

}  // namespace engine
