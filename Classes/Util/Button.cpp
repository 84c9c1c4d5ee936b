/*
 * Turns the touches of one finger into a tap on a node with up to three looks. The factories
 * prepare the looks, and the constructor adds them and registers the touch handlers. From began to
 * ended or cancelled, state_ and finger_ say whether a press is running and whose it is; show is
 * the one place that changes state_, and it picks the look to match. The click runs only if the
 * press is still in the Pressed state when the finger lifts.
 */
#include "Classes/Util/Button.h"

#include "engine/scene/Moves.h"

namespace kx {

namespace {

constexpr float kDragStart = 4;

Sprite* frameOf(const std::string& name) {
    return name.empty() ? nullptr : Sprite::createFromFrame(name);
}

}  // namespace

Button* Button::create(const std::string& normal, const std::string& pressed, Callback onClick, bool swallowWhenOff) {
    return buttonWithSprite(Sprite::create(normal), pressed.empty() ? nullptr : Sprite::create(pressed), nullptr,
                            std::move(onClick), swallowWhenOff);
}

Button* Button::createWithPlist(const std::string& normal, const std::string& pressed, Callback onClick) {
    return buttonWithSprite(frameOf(normal), frameOf(pressed), nullptr, std::move(onClick));
}

Button* Button::buttonWithSprite(Node* normal, Node* pressed, Node* off, Callback onClick, bool swallowWhenOff) {
    if (!normal) return nullptr;
    for (Node* look : {normal, pressed, off}) {
        if (look) setAnchorAlignment(look, Align::LeftBottom, {});
    }
    Button* button = make<Button>(normal, pressed, off, std::move(onClick), swallowWhenOff);
    button->anchor = {0.5f, 0.5f};
    button->size = normal->size;
    return button;
}

Button* Button::create(Node* node, Callback onClick, bool swallowWhenOff) {
    return node ? make<Button>(node, nullptr, nullptr, std::move(onClick), swallowWhenOff) : nullptr;
}

// A look that is not given points to the normal one, so none of the three is ever null and
// showOnly needs no test.
Button::Button(Node* normal, Node* pressed, Node* off, Callback onClick, bool swallowWhenOff)
    : normal_(add(normal)),
      pressed_(pressed ? add(pressed) : normal),
      off_(off ? add(off) : normal),
      onClick_(std::move(onClick)),
      swallowWhenOff_(swallowWhenOff) {
    showOnly(normal_);
    listen({.began = [this](const Touch& touch) { return began(touch); },
            .moved = [this](const Touch& touch) { moved(touch); },
            .ended = [this](const Touch& touch) { ended(touch); },
            .cancelled =
                [this](const Touch& touch) {
                    // Ends the press without a click.
                    if (touch.id == finger_) show(State::Released);
                },
            .swallow = true});
}

bool Button::began(const Touch& touch) {
    if (!fullBox().contains(touch.point)) return false;
    // Returning true claims the touch, so a button that is off can still block what lies below
    // without starting a press.
    if (!isOn_) return swallowWhenOff_;
    if (state_ != State::Released) return false;
    finger_ = touch.id;
    show(State::Pressed);
    return true;
}

void Button::moved(const Touch& touch) {
    if (state_ == State::Released || touch.id != finger_) return;
    // A drag ends the press for good, as the first line ignores a released button: moving by 3 and
    // 4 points is a length of 5, over the limit. Slipping over the edge within 4 points gives
    // Outside instead, which turns back to Pressed on return.
    const bool dragged = (touch.point - touch.start).length() > kDragStart;
    show(dragged ? State::Released : fullBox().contains(touch.point) ? State::Pressed : State::Outside);
}

void Button::ended(const Touch& touch) {
    if (state_ == State::Released || touch.id != finger_) return;
    // Worked out before show, which resets the state that this reads.
    const bool tapped = state_ == State::Pressed && (!scrollView_ || covers(*scrollView_, touch.point));
    show(State::Released);
    // The callback may replace itself.
    if (const Callback call = onClick_; tapped && call) call();
}

void Button::switchTo(bool on) {
    if (on == isOn_) return;
    // Drops a running press, so lifting that finger no longer clicks. It must come before
    // showOnly, since show puts up the normal look.
    show(State::Released);
    isOn_ = on;
    showOnly(on ? normal_ : off_);
}

void Button::show(State state) {
    if (state == state_) return;
    state_ = state;
    const bool pressed = state == State::Pressed;
    showOnly(pressed ? pressed_ : normal_);
    if (!useTouchAni_) return;
    // A shrink still running from the last release would otherwise go on changing the scale set
    // below.
    stop("press");
    if (pressed) {
        scale = {1.08f, 1.08f};
    } else {
        run(scaleTo(this, {1, 1}, 0.05f), "press");
    }
}

void Button::showOnly(Node* look) {
    for (Node* other : {normal_, pressed_, off_}) other->visible = other == look;
}

}  // namespace kx
