#pragma once

#include <string>

#include "Classes/Data/HeroInfo.h"
#include "Classes/Scene/Heroes/HeroInfoPage.h"
#include "Classes/Scene/Menu/MainMenuScene.h"

/// The pages about one hero, each of which takes the place of the one before, and what they lead to.
namespace RV {

void showHeroInfoStory(MainMenuScene& screen, int heroId);
void showHeroRunePopup(MainMenuScene& screen, int heroId);

/// Asks before a hero rises to the next level. The celebration leads back to the page that the player came from.
void showHeroUpgradePopup(MainMenuScene& screen, int heroId);

/// Opens a page with the tabs to the others.
Node* openHeroPage(MainMenuScene& screen, const HeroInfo& hero, const std::string& layout, bool quiet = false);

}  // namespace RV
