#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// A window onto a taller content, dragged with the finger. Rows go into `inner`, whose origin is its lower left.
class ScrollView : public Node {
 public:
    ScrollView();

    Node* const inner;

    /// The content is never smaller than the view, and starts at its top.
    void setInnerSize(Size size);
    void jumpToTop();
    void jumpToBottom();

 protected:
    void drawChildren(Canvas& canvas) override;
    bool letsTouchIn(Vec2 world) const override;

 private:
    void scrollBy(float way);
};

}  // namespace engine
