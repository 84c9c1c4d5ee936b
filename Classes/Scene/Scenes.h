#pragma once

#include <functional>
#include <vector>

#include "Classes/Util/Engine.h"
#include "engine/scene/Scene.h"

/// How screens are opened, so that none has to know another.
namespace RV {

enum class Box;

// --- the way into the game ---
Scene* createLogo();
Scene* createTitle();
Scene* createNickname();

// --- home ---
Scene* createTesselLeagueMain();
Scene* createReward();          // what `RewardQueue` holds
Scene* createBoxOpen(Box box);  // and then the same
Scene* createArenaMVP();        // of the league battle just won
/// What battles have brought: out of its chest, if there is one.
Scene* createWinnings();

// --- the adventure, and what else can be challenged ---
/// The map, where the player has got to.
Scene* createAdventure();
Scene* createEpisode(int episode);
/// The map, with the start of this stage open.
Scene* createStageStart(int stageId);
Scene* createChallenge();
Scene* createTeamHero();

// --- the league ---
Scene* createMakeTeam();
Scene* createSearching();

// --- what the player owns ---
Scene* createMyHeroes();
Scene* createMySpell();
Scene* createInventory();
Scene* createShop();

// --- the guild ---
Scene* createGuildMain();
Scene* createGuildSearch();

// --- battles ---
/// Loads what the stage and the sides that stand ready need, then opens the battle.
Scene* createLoading();
/// The battle of the stage that is loaded.
Scene* createInGameScene();
/// The instructor has something to say about the present before the first lesson.
Scene* createTutorialPromotion();
/// A lesson over the first stage, by its "TUTORIALSTEP".
constexpr int kFirstStageLesson = 100;
/// Loads what the player is to learn next.
void loadTutorial();
/// The lesson that is loaded.
Scene* createTutorial();
/// Loads a stage of the adventure for it. A seed plays the same battle every time. False when there is no such stage.
bool loadAdventureStage(int stageId, long seed);
/// Null when there is no such stage.
Scene* createAdventureStage(int stageId, long seed);
/// Sets up a battle of these heroes against the AI. Its size is to be chosen before.
void loadTraining(const std::vector<int>& party, long seed);
/// Starts a battle against the AI with so many heroes a side, 3 or 4. Watched, it plays both.
Scene* createTraining(int heroes, bool watched, long seed);

/// Goes dark, and only then makes the next scene: a battle that starts anew takes its units along. A scene is left
/// once. Without a next one the program ends.
void leaveScene(std::function<Scene*()> next = {});

}  // namespace RV
