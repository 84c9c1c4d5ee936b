#pragma once

#include "Classes/Scene/Menu/MainMenuScene.h"

namespace RV {

/// 1: options, 2: the player's record, 3: all news.
Node* openSettingTab(MainMenuScene& screen, int tab, bool sound = true);

}  // namespace RV
