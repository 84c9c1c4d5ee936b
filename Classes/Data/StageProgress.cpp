/*
 * Keeps the adventure's progress as numbers in the main Settings: the highest cleared stage, the
 * stars of a stage and a mark for an episode's reward once it is taken. The rest, such as the
 * current episode or whether a reward is ready, is worked out from these on each call. setData
 * takes over the server's numbers even where they are lower, while record only raises them.
 */
#include "Classes/Data/StageProgress.h"

#include <algorithm>

#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"
#include "engine/system/Settings.h"

namespace RV::StageProgress {

namespace {

constexpr const char* kCleared = "CLEARSTAGE";

std::string starKey(int stageId) {
    return format("STAR%d", stageId);
}

std::string rewardKey(int episode) {
    return format("EPISODE_REWARD_%d", episode);
}

}  // namespace

void setData(const JSON::Value& value) {
    Settings& settings = Settings::main();
    // Without a stage list the stored progress stays, even if "cleared" is there.
    if (const JSON::Value* stages = JSON::find(value, "stage"); stages && stages->IsArray()) {
        int best = JSON::getInt(value, "cleared");  // counts those without a star, too
        for (const JSON::Value& stage : JSON::elements(value, "stage")) {
            const int id = JSON::getInt(stage, "stage"), stars = JSON::getInt(stage, "star");
            settings.set(starKey(id), stars);
            // Stars prove a win: "cleared" at 12 and two stars on stage 14 give 14.
            if (stars > 0) best = std::max(best, id);
        }
        settings.set(kCleared, best);
    }
    for (const JSON::Value& element : JSON::elements(value, "episode")) {
        const int episode = JSON::getInt(element, "episode");
        // Marks are only added here. An episode that the list leaves out keeps the mark it had.
        if (episode != 0) settings.set(rewardKey(episode), 1);
    }
}

int clearedStage() {
    return Settings::main().getInt(kCleared);
}

int currentEpisode() {
    return episodeOf(clearedStage() + 1);
}

int episodeOf(int stageId) {
    // Stage 60 gives 59 / 60 + 1 = 1 and stage 61 gives 2. Stage 241, which currentEpisode asks
    // for after the last win, would give 5 and is held at 4.
    return std::min((stageId - 1) / kStagesPerEpisode + 1, kEpisodes);
}

bool isCleared(int stageId) {
    // One number answers for all stages, so winning a stage clears those before it as well.
    return stageId <= clearedStage();
}

int stars(int stageId) {
    return Settings::main().getInt(starKey(stageId));
}

void record(int stageId, int won) {
    Settings& settings = Settings::main();
    // Playing stage 5 again after stage 20 leaves 20, and one star leaves an earlier three.
    settings.set(kCleared, std::max(stageId, clearedStage()));
    settings.set(starKey(stageId), std::max(won, stars(stageId)));
    settings.flush();
}

void forget() {
    Settings& settings = Settings::main();
    settings.remove(kCleared);
    // The keys are removed one by one, so a new kind of key has to be added here, too.
    for (int id = 1; id <= kStages; ++id) settings.remove(starKey(id));
    for (int episode = 1; episode <= kEpisodes; ++episode) settings.remove(rewardKey(episode));
    settings.flush();
}

int episodeStars(int episode) {
    int sum = 0;
    // Episode 2 adds up stages 61 to 120. A stage without a record should add nothing.
    for (int i = 1; i <= kStagesPerEpisode; ++i) sum += stars((episode - 1) * kStagesPerEpisode + i);
    return sum;
}

int starsForReward(int episode) {
    return Row{"EpisodeList", episode}.i("StarForReward");
}

bool isRewardReady(int episode) {
    return !isRewardTaken(episode) && episodeStars(episode) >= starsForReward(episode);
}

bool isRewardTaken(int episode) {
    return Settings::main().getInt(rewardKey(episode)) != 0;
}

void setRewardTaken(int episode) {
    Settings::main().set(rewardKey(episode), 1);
    Settings::main().flush();
}

}  // namespace RV::StageProgress
