#pragma once

#include <string>

namespace kx {

// Music and effects, unless the player has silenced them.

/// Plays this music in place of what plays now; the same music simply goes on.
void playBgm(const std::string& name);
/// Once resumed it goes on; played anew, it starts from the beginning.
void pauseBgm();
void resumeBgm();
bool isBgmPlaying();

void playFx(const std::string& name, int maxInstances = 5);
/// Those that are playing.
void stopFx();
void preloadFx(const std::string& name);

}  // namespace kx
