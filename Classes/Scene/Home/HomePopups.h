#pragma once

#include "Classes/Util/Widgets.h"

namespace RV {

class MainMenuScene;

// What comes up by itself over the home screen. Each decides whether it is time for it.

/// Asks for a rating after some victories.
void updateRatingPopup(MainMenuScene& home);
/// What a week of visits brings, with today's part to take.
void updateDailyRewardBanner(MainMenuScene& home);
/// What the server announces.
void updateMainBanner(MainMenuScene& home);
/// What it has cost to leave a league battle.
void tellForfeit(MainMenuScene& home);

/// Makes a button of a picture.
void letTap(Node* picture, Callback onTap);

}  // namespace RV
