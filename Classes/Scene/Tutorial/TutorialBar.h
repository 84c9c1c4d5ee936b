#pragma once

#include <string>

#include "Classes/Util/Widgets.h"

namespace RV {

/// Draws the top bar of a lesson anew: its name, its goal and how far the player has come.
void drawTutorialBar(Node& layer, const std::string& name, int step, Callback onExit, Callback onItems);

/// Whoever leaves the first training goes on without it: there is an account to be made.
void askToLeaveTutorial(Node& screen);

}  // namespace RV
