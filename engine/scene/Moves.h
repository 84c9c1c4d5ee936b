#pragma once

#include "engine/scene/Node.h"
#include "engine/time/Tween.h"

namespace engine {

// Each starts from what the node shows when the act begins, and takes its full time even if the node has gone.

Act moveTo(Weak<Node> node, Vec2 target, float seconds, Ease ease = linear);
Act moveBy(Weak<Node> node, Vec2 way, float seconds, Ease ease = linear);
/// In `jumps` equal arcs of this height.
Act jumpTo(Weak<Node> node, Vec2 target, float seconds, float height, int jumps = 1, Ease ease = linear);
Act jumpBy(Weak<Node> node, Vec2 way, float seconds, float height, int jumps = 1);
/// Along a Bézier curve with two control points.
Act curveTo(Weak<Node> node, Vec2 control1, Vec2 control2, Vec2 target, float seconds, Ease ease = linear);
Act scaleTo(Weak<Node> node, Vec2 target, float seconds, Ease ease = linear);
Act rotateBy(Weak<Node> node, float degrees, float seconds, Ease ease = linear);
Act fadeTo(Weak<Node> node, uint8_t opacity, float seconds, Ease ease = linear);
Act blink(Weak<Node> node, float seconds, int times);

inline Act fadeIn(Weak<Node> node, float seconds) {
    return fadeTo(node, 255, seconds);
}
inline Act fadeOut(Weak<Node> node, float seconds) {
    return fadeTo(node, 0, seconds);
}

/// Runs an act to its end, then removes the node.
Act thenRemove(Weak<Node> node, Act act);

}  // namespace engine
