#pragma once

#include <functional>

#include "engine/time/Act.h"

namespace engine {

/// Bends the course of a tween: `t` runs from 0 to 1.
struct Ease {
    enum class Kind { Linear, In, Out, InOut } kind = Kind::Linear;
    float rate = 1;
    float operator()(float t) const;
};

constexpr Ease linear{};
constexpr Ease easeIn(float rate) { return {Ease::Kind::In, rate}; }
constexpr Ease easeOut(float rate) { return {Ease::Kind::Out, rate}; }
constexpr Ease easeInOut(float rate) { return {Ease::Kind::InOut, rate}; }

/// Hands `step` the eased way gone, once a tick, ending with exactly 1.
Act tween(float seconds, Ease ease, std::function<void(float)> step);

}  // namespace engine
