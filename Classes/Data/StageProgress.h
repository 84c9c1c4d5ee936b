#pragma once

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"

/// How far the player has come in the adventure. It is kept on this device.
namespace RV::StageProgress {

constexpr int kEpisodes = 4, kStagesPerEpisode = 60, kStages = kEpisodes * kStagesPerEpisode;

/// Takes over what the server's list says.
void setData(const JSON::Value& value);
/// The last stage won, 0 before the first.
int clearedStage();
/// Of the stage that comes next. After the last one it is the last episode.
int currentEpisode();
int episodeOf(int stageId);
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
