#pragma once

namespace RV {

class MainMenuScene;

// The pages that open over any screen of the menus.

void goMailbox(MainMenuScene& screen);
void goOption(MainMenuScene& screen);
void goMission(MainMenuScene& screen);
/// The episodes of the adventure, with what their stars bring.
void showEpisode(MainMenuScene& screen);

}  // namespace RV
