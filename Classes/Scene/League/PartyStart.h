#pragma once

namespace RV {

class MainMenuScene;

/// A battle of the player's party against the AI, without the server. The size of the battle is to be chosen before.
void startTesselLeagueAIMode(MainMenuScene& screen);

}  // namespace RV
