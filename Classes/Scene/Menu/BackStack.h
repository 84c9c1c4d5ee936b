#pragma once

#include <string>

#include "engine/scene/Scene.h"

/// Where the player came from, newest on top: screens that only show something lead back there.
namespace RV::BackStack {

/// Not twice in a row. Five are kept.
void push(const std::string& name);
/// A new scene of the newest name, which is taken off. Without one it is the home of the league.
engine::Scene* previous();
bool isEmpty();
void discard();
/// Answers whether it was the newest.
bool discardIf(const std::string& name);
void clear();

}  // namespace RV::BackStack
