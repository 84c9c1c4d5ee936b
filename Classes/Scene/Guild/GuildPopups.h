#pragma once

namespace RV {

class MainMenuScene;

/// The player and the guild that the server has last told about (`GuildList`).
void showGuildMemberInfoPopup(MainMenuScene& screen);
void showGuildInfoPopup(MainMenuScene& screen);

}  // namespace RV
