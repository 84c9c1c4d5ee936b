#pragma once

#include <functional>

#include "Classes/Util/Engine.h"
#include "engine/scene/Scene.h"

/// How screens are opened, so that none has to know another.
namespace RV {

/// The battle of the stage that is loaded.
Scene* createInGameScene();

/// Loads a stage of the adventure for it. A seed plays the same battle every time. Null when there is no such stage.
Scene* createAdventureStage(int stageId, long seed);

/// Starts a battle against the AI with so many heroes a side, 3 or 4. Watched, it plays both.
Scene* createTraining(int heroes, bool watched, long seed);

/// The home of the league, where the next battle is chosen. It has no screen yet: another training begins.
Scene* createTesselLeagueMain();

/// Goes dark, and only then makes the next scene: a battle that starts anew takes its units along. A scene is left
/// once. Without a next one the program ends.
void leaveScene(std::function<Scene*()> next = {});

}  // namespace RV
