#pragma once

namespace RV {

class MainMenuScene;

/// Asks before a hero rises to the next level. The celebration leads back to the page that the player came from.
void showHeroUpgradePopup(MainMenuScene& screen, int heroId);

}  // namespace RV
