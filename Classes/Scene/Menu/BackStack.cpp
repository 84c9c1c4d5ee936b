/*
 * Keeps functions that build screens, not the screens themselves, in one list shared by the whole
 * program; a sixth entry pushes out the oldest.
 */
#include "Classes/Scene/Menu/BackStack.h"

#include <deque>

#include "Classes/Scene/Scenes.h"

namespace RV::BackStack {

namespace {

constexpr size_t kMost = 5;
std::deque<std::function<Scene*()>> screens;

}  // namespace

void push(std::function<Scene*()> open) {
    screens.push_back(std::move(open));
    if (screens.size() > kMost) screens.pop_front();
}

Scene* previous() {
    if (screens.empty()) return createTesselLeagueMain();
    // Taken off before it is called, so the screen being built finds the stack already without
    // itself.
    const auto open = std::move(screens.back());
    screens.pop_back();
    return open();
}

bool isEmpty() {
    return screens.empty();
}

void clear() {
    screens.clear();
}

}  // namespace RV::BackStack
