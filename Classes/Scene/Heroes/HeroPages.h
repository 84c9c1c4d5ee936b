#pragma once

namespace RV {

class MainMenuScene;

/// All about one hero, with what can be done for them.
void showHeroInfo(MainMenuScene& screen, int heroId);

}  // namespace RV
