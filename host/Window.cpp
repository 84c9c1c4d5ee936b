#include "host/Window.h"

#include <SDL.h>

#include <chrono>

#include "engine/scene/Director.h"
#include "engine/view/Surface.h"

using namespace engine;

namespace {

constexpr int kMouse = 0;

/// Touch screens number their fingers as they like.
int fingerId(const SDL_TouchFingerEvent& event) {
    return 1 + static_cast<int>(event.fingerId % 1000);
}

/// In shares of the window.
Vec2 mousePlace(Uint32 window, int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(SDL_GetWindowFromID(window), &width, &height);
    return {static_cast<float>(x) / static_cast<float>(width), static_cast<float>(y) / static_cast<float>(height)};
}

bool isMinimised(Uint32 window) {
    return (SDL_GetWindowFlags(SDL_GetWindowFromID(window)) & SDL_WINDOW_MINIMIZED) != 0;
}

bool isBack(SDL_Keycode key) {
    return key == SDLK_ESCAPE || key == SDLK_AC_BACK;
}

/// Letters come as text of their own.
const char* typed(SDL_Keycode key) {
    if (key == SDLK_BACKSPACE) return "\b";
    return key == SDLK_RETURN || key == SDLK_KP_ENTER ? "\n" : "";
}

void handle(const SDL_Event& event, const Surface& surface) {
    Input& input = Director::main().input;
    const auto mouse = [&](const auto& from) { return surface.pointAt(mousePlace(from.windowID, from.x, from.y)); };
    const auto finger = [&] { return surface.pointAt({event.tfinger.x, event.tfinger.y}); };
    const bool leftButton = event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID;

    switch (event.type) {
        case SDL_QUIT:
            return Director::main().end();
        case SDL_WINDOWEVENT:
            return isMinimised(event.window.windowID) ? Director::main().stopLoop() : Director::main().startLoop();
        case SDL_MOUSEBUTTONDOWN:
            return leftButton ? input.began(kMouse, mouse(event.button)) : void();
        case SDL_MOUSEMOTION:
            return input.moved(kMouse, mouse(event.motion));
        case SDL_MOUSEBUTTONUP:
            return leftButton ? input.ended(kMouse, mouse(event.button)) : void();
        case SDL_FINGERDOWN:
            return input.began(fingerId(event.tfinger), finger());
        case SDL_FINGERMOTION:
            return input.moved(fingerId(event.tfinger), finger());
        case SDL_FINGERUP:
            return input.ended(fingerId(event.tfinger), finger());
        case SDL_TEXTINPUT:
            return input.textTyped(event.text.text);
        case SDL_KEYDOWN:
            return input.textTyped(typed(event.key.keysym.sym));
        case SDL_KEYUP:
            return input.keyReleased(isBack(event.key.keysym.sym) ? Key::Back : Key::Other);
    }
}

}  // namespace

bool playInWindow(Size size) {
    const auto surface = Surface::openWindow("Tessel", size);
    if (!surface) return false;
    Director& director = Director::main();
    using Time = std::chrono::steady_clock;
    for (auto last = Time::now(); !director.hasEnded();) {
        for (SDL_Event event; SDL_PollEvent(&event);) handle(event, *surface);
        const auto now = Time::now();
        director.advance(std::chrono::duration<float>(now - last).count());
        last = now;
        surface->clear(kBlack, director.visibleArea().size);
        director.draw(*surface);
        surface->show();
    }
    return true;
}
