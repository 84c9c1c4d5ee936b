#pragma once

#include "Classes/Util/Engine.h"

/// How far the player has come in the adventure. It is kept on this device, and the server's list renews it.
namespace RV::StageProgress {

constexpr int kEpisodes = 4, kStagesPerEpisode = 60, kStages = kEpisodes * kStagesPerEpisode;

/// The episode that the map shows next; 0: the one that the player has got to.
inline int currentEpisode = 0;

/// The last stage won, 0 before the first.
int clearedStage();
/// Also without a star. What the first clear brings is then paid.
bool isCleared(int stageId);
int stars(int stageId);
/// Keeps the best result. The stage counts as cleared.
void record(int stageId, int stars);
void forget();

int episodeStars(int episode);
int starsForReward(int episode);
/// Whether its stars are together and nobody has taken what they bring.
bool isRewardReady(int episode);
bool isRewardTaken(int episode);
void setRewardTaken(int episode);

}  // namespace RV::StageProgress
