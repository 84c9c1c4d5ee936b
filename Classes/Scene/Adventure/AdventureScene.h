#pragma once

#include "Classes/Data/StageProgress.h"
#include "Classes/Scene/Menu/MainMenuScene.h"

namespace RV {

/// The map of an episode: a road from stage to stage, up to the one that comes next. A stage is started from here.
class AdventureScene : public MainMenuScene {
 public:
    explicit AdventureScene(int episode) : episode_(episode) {}
    void init() override;
    void showHeartFullCharge() override;
    /// What the stage asks for and brings. It is loaded from then on (StageStart.cpp).
    void openStart(int stageId);

 protected:
    void onShown() override;

 private:
    void drawDoors();
    void drawStage(int index);
    void drawNextStage(Node& spot, Vec2 place, int index);
    void showEpisodeStory();
    void showUnlockArena();

    void offerMoreHearts(bool isAsked);

    const int episode_, firstStage_ = (episode_ - 1) * StageProgress::kStagesPerEpisode + 1;
    Node* road_ = nullptr;
    int missionRoom_ = 1;  // whose mission is shown
};

/// What the episode is about.
struct EpisodeStoryScene : MainMenuScene {
    explicit EpisodeStoryScene(int episode) : episode(episode) {}
    void init() override;
    void onBackKey() override;

    const int episode;
};

}  // namespace RV
