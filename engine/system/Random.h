#pragma once

namespace engine {

/// Chance for looks, idle timing and sounds on this device alone. It never touches the draws of a battle.
float cosmeticRandom(float low, float high);
int cosmeticRandom(int low, int high);
/// Otherwise they differ from one start of the program to the next.
void seedCosmetics(unsigned seed);

}  // namespace engine
