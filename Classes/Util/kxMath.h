#pragma once

#include <random>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Text.h"
#include "engine/scene/Geometry.h"
#include "engine/system/Log.h"

namespace kx {

// The chance of a battle. Two players, and a replay, see the same battle because they seed alike and draw alike: every
// formula here is part of the protocol, down to its rounding and to its rarer end values.
extern std::mt19937 g_randomEngine;
/// Draws since the last seed.
extern int callCount;

void setSeed(long seed);
uint32_t getRandomValue();
/// From 0 to 1, both included.
float getRandom_0_1();
/// From a to b, both included.
int random(long a, long b);
/// From 0 to n, both included. Draws even for 0.
int random_max(int n);
inline std::mt19937 getRandomEngine() {
    return g_randomEngine;
}

/// One of the list, which must not be empty.
template <class List>
typename List::value_type random_value(const List& list) {
    if (list.empty()) {
        logLine(format("%s function:%s line:%d", __FILE__, __func__, __LINE__));
        return {};
    }
    return *std::next(list.begin(), random_max(static_cast<int>(list.size()) - 1));
}

/// The same, taken out of the list.
template <class List>
typename List::value_type random_slice(List& list) {
    if (list.empty()) {
        logLine(format("%s function:%s line:%d", __FILE__, __func__, __LINE__));
        return {};
    }
    const auto place = std::next(list.begin(), random_max(static_cast<int>(list.size()) - 1));
    const auto value = *place;
    list.erase(place);
    return value;
}

// Angles in degrees, from 0 up to 360.
float getDegreeOfTwoVector(Vec2 a, Vec2 b);
/// Clockwise from the positive x axis.
inline float getDegreeOfVector(Vec2 v) {
    return getDegreeOfTwoVector(v, {1, 0});
}
inline float getDegree(Vec2 from, Vec2 to) {
    return getDegreeOfVector(to - from);
}

}  // namespace kx
