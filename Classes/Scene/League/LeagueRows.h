#pragma once

#include "Classes/Data/UserInfo.h"
#include "Classes/Scene/Menu/MainMenuScene.h"

/// What the lists of the league have in common.
namespace RV {

/// A side of a battle that was played, 1 or 2: who it was, with which heroes and which spell.
void drawSide(Node* row, int side, const UserInfo& player);

/// A medal for each of the first three, and the number.
void showRank(Node* row, int rank);

/// The season that runs and the time left of it.
void showSeason(Node* node);

/// A popup whose tabs take each other's place.
Node* openTab(MainMenuScene& screen, const std::string& layout, const std::string& page, Callback onClose = {});

}  // namespace RV
