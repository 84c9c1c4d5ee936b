#pragma once

#include <functional>

#include "engine/scene/Scene.h"

/// How to open the screens again that the player comes back to, newest on top. A screen is put here when it is left
/// for another one that leads back, and taken off on the way back.
namespace RV::BackStack {

/// Five are kept.
void push(std::function<engine::Scene*()> open);
/// The newest screen, opened anew. Without one it is the home of the league.
engine::Scene* previous();
bool isEmpty();
void clear();

}  // namespace RV::BackStack
