/*
 * Runs the game for a stretch of game time without a window, draws the final state at double size,
 * shrinks it by averaging and writes a PNG. Time passes in ticks rather than by the clock, except
 * where loading or the network has to catch up.
 */
#include "host/Screenshot.h"

#include <SDL_image.h>

#include <thread>

#include "engine/scene/Director.h"
#include "engine/system/Http.h"
#include "engine/view/Surface.h"

using namespace engine;

namespace {

/// Every pixel from four of a picture that is twice as large, so that slanted edges are smooth.
Picture halved(const Picture& large) {
    Picture picture{large.width / 2, large.height / 2, {}};
    const auto row = static_cast<size_t>(large.width) * 4;
    // Counts in bytes: `upper` starts the first row of a pair, and the second lies `row` further
    // on. Width and height must be even, which holds here because the caller doubles both.
    for (size_t upper = 0; upper + row < large.rgba.size(); upper += 2 * row) {
        for (size_t pixel = upper; pixel < upper + row; pixel += 8) {
            for (size_t part = pixel; part < pixel + 4; ++part) {
                const uint8_t* p = &large.rgba[part];
                // The 2 rounds to the nearest: 10, 11, 11 and 11 give 45 / 4 = 11, not 10.
                picture.rgba.push_back(static_cast<uint8_t>((p[0] + p[4] + p[row] + p[row + 4] + 2) / 4));
            }
        }
    }
    return picture;
}

bool savePng(Picture picture, const std::string& file) {
    SDL_Surface* pixels = SDL_CreateRGBSurfaceWithFormatFrom(picture.rgba.data(), picture.width, picture.height, 32,
                                                             picture.width * 4, SDL_PIXELFORMAT_RGBA32);
    // SDL borrows the pixels instead of copying them, so `picture` has to outlive the surface.
    const bool saved = IMG_SavePNG(pixels, file.c_str()) == 0;
    SDL_FreeSurface(pixels);
    return saved;
}

void play(float seconds) {
    for (int ticks = ticksIn(seconds); ticks > 0 && !Director::main().hasEnded(); --ticks) {
        while (Textures::main().isLoading()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        // A server answers in real time.
        if (isAwaitingHttp() || isAwaitingNews())
            std::this_thread::sleep_for(std::chrono::duration<float>(1 / kTicksPerSecond));
        Director::main().tick();
    }
}

}  // namespace

bool takeScreenshot(const std::string& file, float seconds, Size size) {
    play(seconds);
    Surface surface({size.width * 2, size.height * 2});
    surface.clear(kBlack, Director::main().visibleArea().size);
    Director::main().draw(surface);
    return savePng(halved(surface.picture()), file);
}
