/*
 * Runs an eased course from 0 to 1 as a coroutine that calls its step after each awaited tick.
 */
#include "engine/time/Tween.h"

#include <cmath>

namespace engine {

float Ease::operator()(float t) const {
    switch (kind) {
        case Kind::Linear: return t;
        case Kind::In: return std::pow(t, rate);
        case Kind::Out: return std::pow(t, 1 / rate);
        case Kind::InOut: break;
    }
    // Rate 2 turns 0.25 into 0.125 and 0.75 into 0.875.
    return t < 0.5f ? 0.5f * std::pow(2 * t, rate) : 1 - 0.5f * std::pow(2 - 2 * t, rate);
}

Act tween(float seconds, Ease ease, std::function<void(float)> step) {
    const int ticks = ticksIn(seconds);
    for (int tick = 1; tick <= ticks; ++tick) {
        co_await nextTick();
        step(tick == ticks ? 1 : ease(static_cast<float>(tick) / static_cast<float>(ticks)));
    }
}

}  // namespace engine
