#pragma once

namespace RV {

class MainMenuScene;

// Each leads a new player over one page, from where they have got to. Nobody else is disturbed.

void guideHome(MainMenuScene& home);
void guideHeroes(MainMenuScene& heroes);
void guideMap(MainMenuScene& map);

}  // namespace RV
