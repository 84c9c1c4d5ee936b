/*
 * Runs the game in an SDL window until the director has ended. One round passes events to the
 * director's input, advances the game by the real time that has gone by, and draws only if the
 * outcome would look different. To find that out, the scene is first drawn into a `Looks`, which
 * can be compared with the one last shown. `shown` links the two halves: window events empty it,
 * and an empty one forces a fresh picture.
 */
#include "host/Window.h"

#include <SDL.h>

#include <chrono>
#include <optional>

#include "Classes/App/App.h"
#include "engine/scene/Director.h"
#include "engine/system/Host.h"
#include "engine/view/Looks.h"
#include "engine/view/Surface.h"

using namespace engine;

namespace {

// Shares its range of numbers with the fingers, which therefore start at 1.
constexpr int kMouse = 0;
constexpr int kDoze = 2, kSleep = 200;  // milliseconds: until the next tick, and while the game stands still

/// Touch screens number their fingers as they like.
int fingerId(const SDL_TouchFingerEvent& event) {
    return 1 + static_cast<int>(event.fingerId % 1000);
}

/// In shares of the window.
Vec2 mousePlace(Uint32 window, int x, int y) {
    // Ones, so that the division holds even if no size is filled in.
    int width = 1, height = 1;
    SDL_GetWindowSize(SDL_GetWindowFromID(window), &width, &height);
    return {static_cast<float>(x) / static_cast<float>(width), static_cast<float>(y) / static_cast<float>(height)};
}

// Acts only when the window and the director disagree, so moving or resizing a visible, running
// game changes nothing here.
void followSight(Uint32 window) {
    const Uint32 unseen = SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN;
    const bool isAway = (SDL_GetWindowFlags(SDL_GetWindowFromID(window)) & unseen) != 0;
    if (isAway == Director::main().isStopped()) return;
    isAway ? RV::enterBackground() : RV::enterForeground();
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
    // SDL also reports touches as clicks of a made-up mouse. Without the test on `which`, a tap
    // would begin twice, once as a finger and once as the mouse.
    const bool leftButton = event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID;

    switch (event.type) {
        case SDL_QUIT:
            return Director::main().end();
        case SDL_WINDOWEVENT:
            return followSight(event.window.windowID);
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

/// Handles what the player does, or waits a little for it. Whatever happens to the window may have spoilt its picture.
void handleEvents(const Surface& surface, std::optional<Looks>& shown) {
    SDL_Event event;
    const int patience = Director::main().isStopped() ? kSleep : kDoze;
    // Waits for the first event only and then takes the rest of the queue without delay, so a
    // burst of movements is dealt with before the next picture.
    for (bool more = SDL_WaitEventTimeout(&event, patience); more; more = SDL_PollEvent(&event)) {
        handle(event, surface);
        if (event.type == SDL_WINDOWEVENT) shown.reset();
    }
}

}  // namespace

bool playInWindow(Size size) {
    const auto surface = Surface::openWindow("Tessel", size);
    if (!surface) return false;
    Host::main().openUrl = [](const std::string& url) { SDL_OpenURL(url.c_str()); };
    Host::main().copyText = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); };
    Director& director = Director::main();
    using Time = std::chrono::steady_clock;
    auto last = Time::now();
    std::optional<Looks> shown;
    // Events come before the test, so a quit ends the loop without another tick.
    while (handleEvents(*surface, shown), !director.hasEnded()) {
        const long tick = Clock::main().now();
        const auto now = Time::now();
        director.advance(std::chrono::duration<float>(now - last).count());
        last = now;
        // With no tick since the last round the scene counts as unchanged, unless a window event
        // has emptied `shown`.
        if (shown && Clock::main().now() == tick) continue;

        Looks looks(surface->density());
        director.draw(looks);
        // An empty `shown` equals no record, so the first round gets past this line.
        if (looks == shown) continue;
        shown = looks;
        surface->clear(kBlack, director.visibleArea().size);
        director.draw(*surface);
        surface->show();
    }
    return true;
}
