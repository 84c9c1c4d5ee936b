/*
 * Builds the timed acts that move, scale, turn, fade and blink a node. All but `thenRemove` come
 * down to `lead`, which takes a pointer to the node's member, a function from start value to end
 * value, and one that blends the two. The start is read once, when the act begins, and each step
 * of the tween writes a value worked out from it, so two acts on one member overwrite each other.
 */
#include "engine/scene/Moves.h"

namespace engine {

namespace {

/// Leads one value of a node from what it is to `target`, which gets to see where it starts.
template <class Value, class Target, class Between>
Act lead(Weak<Node> node, Value Node::*value, Target target, float seconds, Ease ease, Between between) {
    if (!node) {
        co_await wait(seconds);
        co_return;
    }
    const Value from = node.get()->*value;
    const Value to = target(from);
    // The node may go halfway, so each step asks the weak pointer again; the tween runs on
    // regardless.
    co_await tween(seconds, ease, [=](float way) {
        if (node) node.get()->*value = between(from, to, way);
    });
}

constexpr auto straight = [](auto from, auto to, float way) { return from + (to - from) * way; };

template <class Value>
auto fixed(Value target) {
    return [target](Value) { return target; };
}

template <class Value>
auto by(Value way) {
    return [way](Value from) { return from + way; };
}

// The lift is a parabola, 0 at both ends of an arc and `height` in its middle. With 2 jumps, `way`
// 0.25 gives `inArc` 0.5 and a lift of height * 4 * 0.25 = height; at 0.5 the node is down again.
auto arcs(float height, int jumps) {
    return [=](Vec2 from, Vec2 to, float way) {
        const float inArc = way < 1 ? std::fmod(way * static_cast<float>(jumps), 1.0f) : 1;
        return straight(from, to, way) + Vec2{0, height * 4 * inArc * (1 - inArc)};
    };
}

}  // namespace

Act moveTo(Weak<Node> node, Vec2 target, float seconds, Ease ease) {
    return lead(node, &Node::position, fixed(target), seconds, ease, straight);
}

Act moveBy(Weak<Node> node, Vec2 way, float seconds, Ease ease) {
    return lead(node, &Node::position, by(way), seconds, ease, straight);
}

Act jumpTo(Weak<Node> node, Vec2 target, float seconds, float height, int jumps, Ease ease) {
    return lead(node, &Node::position, fixed(target), seconds, ease, arcs(height, jumps));
}

Act jumpBy(Weak<Node> node, Vec2 way, float seconds, float height, int jumps) {
    return lead(node, &Node::position, by(way), seconds, linear, arcs(height, jumps));
}

Act curveTo(Weak<Node> node, Vec2 control1, Vec2 control2, Vec2 target, float seconds, Ease ease) {
    return lead(node, &Node::position, fixed(target), seconds, ease, [=](Vec2 from, Vec2 to, float t) {
        const float u = 1 - t;
        return from * (u * u * u) + control1 * (3 * u * u * t) + control2 * (3 * u * t * t) + to * (t * t * t);
    });
}

Act scaleTo(Weak<Node> node, Vec2 target, float seconds, Ease ease) {
    return lead(node, &Node::scale, fixed(target), seconds, ease, straight);
}

Act rotateBy(Weak<Node> node, float degrees, float seconds, Ease ease) {
    return lead(node, &Node::rotation, by(degrees), seconds, ease, straight);
}

Act fadeTo(Weak<Node> node, uint8_t opacity, float seconds, Ease ease) {
    return lead(node, &Node::opacity, fixed(opacity), seconds, ease, [](uint8_t from, uint8_t to, float way) {
        // Blended as floats, then rounded: halfway from 255 to 0 is 127.5, which becomes 128.
        return static_cast<uint8_t>(std::lround(straight(float(from), float(to), way)));
    });
}

Act blink(Weak<Node> node, float seconds, int times) {
    return lead(node, &Node::visible, fixed(true), seconds, linear, [times](bool, bool, float way) {
        // Each round is hidden first, then shown. At the end the remainder would be 0, which is
        // hidden, hence the test for 1.
        return way == 1 || std::fmod(way * static_cast<float>(times), 1.0f) >= 0.5f;
    });
}

Act thenRemove(Weak<Node> node, Act act) {
    co_await act;
    if (node) node->remove();
}

}  // namespace engine
