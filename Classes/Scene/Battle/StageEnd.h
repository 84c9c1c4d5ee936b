#pragma once

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"

/// How a stage of the adventure ends on screen. Each of these takes the place of what the layer has shown before.
namespace RV {

void showNoMoreTurns(Node& layer);
/// The stage is lost: what it still asks for, and another try.
void showRetryPopup(Node& layer);
/// The stage is won. Keeps the player's progress, counts the score, and goes on to the next stage.
void showVictory(Node& layer);
/// Its last page. A stage pays once.
void showClearPopup(Node& layer, int stars, bool isPaid);
/// Asks before the stage is left half-way.
void showExitPopup(Node& layer);

}  // namespace RV
