#pragma once

namespace RV {

class MainMenuScene;

/// All about one hero, with what can be done for them. Quietly it is simply there.
void showHeroInfo(MainMenuScene& screen, int heroId, bool quiet = false);

}  // namespace RV
