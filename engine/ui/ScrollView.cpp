/*
 * Scrolls by moving the inner node between top(), where the content's upper end shows, and 0,
 * where its lower end does. A touch on the gate starts the scroll act, drags move the content at
 * once and add their way to pulled_, and the act turns that into a speed once a tick. After the
 * release the act glides on, springs back, clamps the place and tells onRest.
 */
#include "engine/ui/ScrollView.h"

#include <limits>

#include "engine/scene/Director.h"
#include "engine/ui/Widget.h"
#include "engine/view/Canvas.h"

namespace engine {

namespace {

constexpr float kDragStart = 10;
constexpr float kPullBeyondEnd = 0.4f;
// A tick's share.
constexpr float kGlide = 0.95f, kGlideBeyondEnd = 0.7f, kSpringBack = 0.15f;
constexpr float kAtRest = 0.3f;

/// Leaves out the rows that the view doesn't show.
class Rows : public Node {
    void drawChildren(Canvas& canvas) override {
        const Rect view = parent()->toWorld().boxAround({{}, parent()->size});
        for (Node* row : children()) {
            if (row->visible && row->fullBox().intersects(view)) row->visit(canvas);
        }
    }
};

}  // namespace

ScrollView::ScrollView() : inner(add(make<Rows>())), gate_(add(make(), std::numeric_limits<int>::max())) {
    const auto release = [this](const Touch& touch) {
        if (touch.id == finger_) held_ = false;
    };
    // In front of the rows, so that it hears of drags that began on a button.
    gate_->listen({.began =
                       [this](const Touch& began) {
                           touch(began);
                           return true;
                       },
                   .moved = [this](const Touch& moved) { drag(moved); },
                   .ended = release,
                   .cancelled = release});
    listen({.began = [this](const Touch& touch) { return letsTouchIn(touch.point); },
            .moved = {},
            .ended = {},
            .cancelled = {},
            .swallow = true});
}

void ScrollView::setInnerSize(Size content) {
    // Has to be read before the size changes, as top() depends on it. In a view 100 high, content
    // growing from 300 to 400 at -150 is 50 from its top and moves to -250.
    const float fromTop = inner->position.y - top();
    inner->size = {std::max(content.width, size.width), std::max(content.height, size.height)};
    place(top() + fromTop);
}

void ScrollView::jumpToTop() {
    jumpTo(top());
}

void ScrollView::jumpToBottom() {
    jumpTo(0);
}

void ScrollView::jumpTo(float y) {
    // Otherwise a scroll act still running would carry the content on from its new place.
    speed_ = pulled_ = 0;
    place(y);
}

void ScrollView::place(float y) {
    // std::clamp needs its bounds in order, which holds because top() never exceeds 0.
    inner->position.y = std::clamp(y, top(), 0.0f);
}

float ScrollView::beyond() const {
    return inner->position.y - std::clamp(inner->position.y, top(), 0.0f);
}

void ScrollView::touch(const Touch& touch) {
    finger_ = touch.id;
    held_ = true;
    dragged_ = false;
    speed_ = pulled_ = 0;
    run(scroll(), "scroll");
}

void ScrollView::drag(const Touch& touch) {
    if (touch.id != finger_) return;
    // Kept up to date before the drag starts too, so that the content doesn't leap by the way the
    // finger needed to start it.
    const float before = std::exchange(fingerY_, toLocal(touch.point).y);
    if (dragged_) {
        const float way = (fingerY_ - before) * (beyond() == 0 ? 1 : kPullBeyondEnd);
        inner->position.y += way;
        pulled_ += way;
    } else if ((touch.point - touch.start).length() > kDragStart) {
        dragged_ = true;
        Director::main().input.takeOver(touch.id, *gate_);
    }
}

/// Takes up the finger's speed, then glides on and springs back at the ends.
Act ScrollView::scroll() {
    bool moved = false, beyondTop = false;
    while (held_ || pulled_ != 0 || std::abs(speed_) > kAtRest || std::abs(beyond()) > kAtRest) {
        // A tap on resting content leaves the loop with this still false, and onRest stays quiet.
        moved = moved || !held_ || pulled_ != 0;
        beyondTop = beyondTop || beyond() < 0;
        if (held_ || pulled_ != 0) {
            // Pulls of 8 a tick give speeds of 4, 6, 7; a finger that rests before lifting halves
            // the speed each tick.
            speed_ = (speed_ + std::exchange(pulled_, 0.0f)) / 2;
        } else {
            speed_ *= beyond() == 0 ? kGlide : kGlideBeyondEnd;
            // Pulled 20 past an end, the content is drawn back by 3 this tick; the sign of
            // beyond() makes it work at both ends.
            inner->position.y += speed_ - beyond() * kSpringBack;
        }
        co_await nextTick();
    }
    place(inner->position.y);
    if (const auto listener = onRest; listener && moved) listener(beyondTop);
}

void ScrollView::drawChildren(Canvas& canvas) {
    canvas.clip({{}, size});
    Node::drawChildren(canvas);
    canvas.unclip();
}

bool ScrollView::letsTouchIn(Vec2 world) const {
    return covers(*this, world);
}

}  // namespace engine
