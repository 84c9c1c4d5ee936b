/*
 * Draws numbers from one shared, seeded engine and measures angles between vectors.
 */
#include "Classes/Util/kxMath.h"

#include <algorithm>
#include <cmath>

namespace kx {

std::mt19937 g_randomEngine;
int callCount = 0;

void setSeed(long seed) {
    g_randomEngine.seed(static_cast<uint32_t>(seed));
    callCount = 0;
}

uint32_t getRandomValue() {
    ++callCount;
    return static_cast<uint32_t>(g_randomEngine());
}

float getRandom_0_1() {
    // The largest draws round up to 2^32 as a float, which is how 1 itself can come out.
    return static_cast<float>(getRandomValue()) * 0x1p-32f;
}

int random(long a, long b) {
    const float way = getRandom_0_1() * static_cast<float>(static_cast<int32_t>(b - a));
    // From 1 to 3, a draw of 0.2 gives 1.4 and so 1; 0.5 gives 2.
    return static_cast<int>(std::lround(static_cast<float>(a) + way));
}

int random_max(int n) {
    return random(0, n);
}

float getDegreeOfTwoVector(Vec2 a, Vec2 b) {
    const auto unit = [](Vec2 v) { return v.length() > 0 ? v * (1 / v.length()) : v; };
    a = unit(a);
    b = unit(b);
    const float dot = std::clamp(a.x * b.x + a.y * b.y, -1.0f, 1.0f);
    const auto angle = static_cast<float>(std::acos(dot) * 57.2957795);
    // The sign of the cross product tells the side: (0, 1) against (1, 0) gives 270, not 90.
    return a.x * b.y - b.x * a.y >= 0 ? angle : 360 - angle;
}

}  // namespace kx
