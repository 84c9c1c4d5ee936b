/*
 * Draws numbers from one shared generator, which is seeded from the random device on first use and
 * can be seeded anew.
 */
#include "engine/system/Random.h"

#include <random>

namespace engine {

namespace {

std::mt19937& source() {
    static std::mt19937 source{std::random_device{}()};
    return source;
}

}  // namespace

float cosmeticRandom(float low, float high) {
    return std::uniform_real_distribution<float>(low, high)(source());
}

// Both ends can come up: (1, 6) gives 1 to 6.
int cosmeticRandom(int low, int high) {
    return std::uniform_int_distribution<int>(low, high)(source());
}

void seedCosmetics(unsigned seed) {
    source().seed(seed);
}

}  // namespace engine
