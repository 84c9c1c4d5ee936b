/*
 * Each function here returns a transition that moves one of the two scenes and leaves the other
 * where it is; the act that it hands back does the moving over time.
 */
#include "Classes/Util/Transitions.h"

#include "engine/scene/Moves.h"

namespace kx {

namespace {

Act slideInAndBounce(Weak<Scene> incoming, float seconds) {
    co_await moveTo(incoming, {}, seconds, easeOut(2));
    co_await moveBy(incoming, {-10, 0}, 0.1f);
    co_await moveBy(incoming, {10, 0}, 0.1f);
}

/// So many widths of the screen to the right.
Transition moveOut(float widths, float seconds) {
    // The leaving scene has to stay on top, or the new one would cover it while it moves.
    return {.play =
                [=](Weak<Scene>, Weak<Scene> outgoing) {
                    return moveTo(outgoing, {widths * outgoing->size.width, 0}, seconds, easeIn(2));
                },
            .incomingOnTop = false};
}

}  // namespace

Transition TransitionMoveInAndBounceL(float seconds) {
    return {.play = [=](Weak<Scene> incoming, Weak<Scene>) {
        // The scene must stand one width to the left before the act begins, as the slide only says
        // where to end.
        incoming->position = {-incoming->size.width, 0};
        return slideInAndBounce(incoming, seconds);
    }};
}

Transition TransitionMoveOutL(float seconds) {
    return moveOut(-1, seconds);
}

Transition TransitionMoveOutR(float seconds) {
    return moveOut(2, seconds);
}

}  // namespace kx
