#pragma once

#include <chrono>
#include <thread>

#include "engine/scene/Director.h"
#include "engine/system/Http.h"
#include "engine/view/Texture.h"

/// The game's time runs here as fast as it can, but never away from what takes real time: a picture is decoded within a
/// tick, and an answer of the server has as many ticks to come as while somebody plays.
inline void letTick() {
    using namespace std::chrono;
    constexpr milliseconds kTick{16};
    constexpr microseconds kPause{100};
    while (engine::Textures::main().isLoading()) std::this_thread::sleep_for(kPause);
    const auto latest = steady_clock::now() + kTick;
    while (engine::isAwaitingHttp() && steady_clock::now() < latest) std::this_thread::sleep_for(kPause);
    engine::Director::main().tick();
}

inline void letPass(float seconds) {
    for (int ticks = engine::ticksIn(seconds); ticks > 0; --ticks) letTick();
}

/// False when it does not come about, however long one waits.
bool letPassUntil(auto&& holds) {
    using namespace std::chrono;
    const auto latest = steady_clock::now() + seconds(20);
    while (!holds()) {
        if (steady_clock::now() > latest) return false;
        // Others need time to have some.
        if (engine::isAwaitingNews()) std::this_thread::sleep_for(microseconds(100));
        letTick();
    }
    return true;
}
