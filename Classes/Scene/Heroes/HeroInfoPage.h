#pragma once

#include <string>

#include "engine/scene/Node.h"

/// The pages about one hero, each of which takes the place of the one before.
namespace RV {

class MainMenuScene;
struct HeroInfo;

/// Opens a page with the tabs to the others.
engine::Node* openHeroPage(MainMenuScene& screen, const HeroInfo& hero, const std::string& layout, bool quiet = false);

/// All about one hero, with what can be done for them. Quietly it is simply there.
void showHeroInfo(MainMenuScene& screen, int heroId, bool quiet = false);
void showHeroInfoStory(MainMenuScene& screen, int heroId);

}  // namespace RV
