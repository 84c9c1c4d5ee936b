/*
 * Plays one piece of music at a time and remembers the ids of started effects, so that later calls
 * can stop them. The player's settings are read anew at each start.
 */
#include "Classes/Util/Sound.h"

#include "Classes/Util/Engine.h"
#include "engine/system/Audio.h"
#include "engine/system/Settings.h"

namespace kx {

namespace {

std::string g_bgmName;
Audio::Id g_bgmId = Audio::kInvalid;
std::vector<Audio::Id> g_effects;

}  // namespace

void playBgm(const std::string& name) {
    if (name.empty() || name == g_bgmName || Settings::main().getBool("BGMPAUSE")) return;
    g_bgmName = name;
    Audio::main().stop(g_bgmId);
    g_bgmId = Audio::main().playMusic(name, 0.3f);
}

void pauseBgm() {
    Audio::main().pause(g_bgmId);
    // Without a name the same music passes the check in `playBgm` and starts again; the id stays
    // for `resumeBgm`.
    g_bgmName.clear();
}

void resumeBgm() {
    if (!Settings::main().getBool("BGMPAUSE")) Audio::main().resume(g_bgmId);
}

bool isBgmPlaying() {
    return Audio::main().state(g_bgmId) == Audio::State::Playing;
}

void playFx(const std::string& name, int maxInstances) {
    if (name.empty() || Settings::main().getBool("FXPAUSE")) return;
    // Drops the ids of effects that are over, or the list would grow with each one played.
    std::erase_if(g_effects, [](Audio::Id id) { return Audio::main().state(id) == Audio::State::None; });
    g_effects.push_back(Audio::main().play(name, maxInstances));
}

void stopFx() {
    for (const Audio::Id id : g_effects) Audio::main().stop(id);
}

void preloadFx(const std::string& name) {
    Audio::main().preload(name);
}

}  // namespace kx
