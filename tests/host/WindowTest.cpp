/*
 * Plays in a window of SDL's dummy driver and checks that the clock stops while the window is
 * hidden, though work from another thread still runs. A timer hides the window; the thread then
 * has the clock read twice, half a second apart, shows the window and lets a second timer end the
 * loop.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/scene/Director.h"
#include "engine/time/Clock.h"
#include "host/Window.h"

using namespace engine;

namespace {

// Searches by id, since playInWindow hands out no window.
SDL_Window* window() {
    for (Uint32 id = 1; id < 1000; ++id) {
        if (SDL_Window* found = SDL_GetWindowFromID(id)) return found;
    }
    return nullptr;
}

TEST(Window, StandsStillOutOfSightButListens) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Director& director = Director::main();
    long hiddenAt = 0, shownAt = 0;
    director.run(after(0.1f, [] { SDL_HideWindow(window()); }));
    std::thread server([&] {
        const auto say = [&](std::function<void()> what) {
            std::this_thread::sleep_for(std::chrono::milliseconds(500));
            director.runOnMainThread(std::move(what));
        };
        say([&] {
            EXPECT_TRUE(director.isStopped());
            hiddenAt = Clock::main().now();
        });
        say([&] {
            shownAt = Clock::main().now();
            SDL_ShowWindow(window());
            director.run(after(0.1f, [&] { director.end(); }));
        });
    });
    EXPECT_TRUE(playInWindow({64, 64}));
    server.join();
    EXPECT_GT(hiddenAt, 0);
    EXPECT_EQ(hiddenAt, shownAt);
}

}  // namespace
