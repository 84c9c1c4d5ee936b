#pragma once

#include <functional>

#include "engine/scene/Node.h"

namespace engine {

/// A window onto a taller content, dragged with the finger. Rows go into `inner`, whose origin is its lower left;
/// the view finds them by name as if they were its own children.
class ScrollView : public Node {
 public:
    ScrollView();

    Node* const inner;

    /// The content is never smaller than the view. Growing keeps what is shown at the same distance from the top.
    void setInnerSize(Size content);
    void jumpToTop();
    void jumpToBottom();
    /// Puts the lower end of the content at this height of the view, as far as it can scroll.
    void jumpTo(float y);

    /// The content has come to rest after a drag. Tells whether it had been pulled beyond its top.
    std::function<void(bool beyondTop)> onRest;

 protected:
    void drawChildren(Canvas& canvas) override;
    bool letsTouchIn(Vec2 world) const override;
    Node* missingPart(std::string_view name) override { return inner->part(name); }

 private:
    void touch(const Touch& touch);
    void drag(const Touch& touch);
    Act scroll();
    void place(float y);

    float top() const { return std::min(0.0f, size.height - inner->size.height); }
    /// How far the content is pulled past an end: below 0 at its top, above 0 at its bottom.
    float beyond() const;

    Node* const gate_;
    int finger_ = 0;
    bool held_ = false, dragged_ = false;
    float fingerY_ = 0, pulled_ = 0, speed_ = 0;
};

}  // namespace engine
