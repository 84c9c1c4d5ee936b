#pragma once

namespace RV {

class MainMenuScene;

/// All about one hero, with what can be done for them.
void showHeroInfo(MainMenuScene& screen, int heroId);
/// Opens the page of a hero whose new level has just been celebrated again, once.
void showUpgradedHero(MainMenuScene& screen);

}  // namespace RV
