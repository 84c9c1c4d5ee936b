#pragma once

namespace RV {

class MainMenuScene;

// The pages that open over any screen of the menus.

void goMailbox(MainMenuScene& screen);
/// Its second tab: what is new in the game.
void showMailbox2(MainMenuScene& screen);
void goOption(MainMenuScene& screen);
/// Its second tab: what the player has reached.
void showSettingPopup2(MainMenuScene& screen, bool sound = true);
/// Its third tab: more to read.
void showSettingPopup3(MainMenuScene& screen);
void goMission(MainMenuScene& screen);
/// The task of the day, and those of the week.
void showDailyQuest(MainMenuScene& home);
/// The episodes of the adventure, with what their stars bring.
void showEpisode(MainMenuScene& screen);

// Those of the league, by their first tabs.

void showRecord1(MainMenuScene& screen);
void showRankAllPlayer(MainMenuScene& screen);
void showInfoReward(MainMenuScene& screen);
/// Battles to watch, of a class of leagues: 1 bronze to 6 champion.
void showReplayListPopup(MainMenuScene& screen, int tier);

}  // namespace RV
