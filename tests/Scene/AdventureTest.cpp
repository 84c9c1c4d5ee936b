#include "Classes/Data/StageProgress.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

struct AdventureMap : ScreenTest {
    AdventureMap() { StageProgress::currentEpisode = 0; }
    /// Opens the map, and the start of this stage.
    void choose(int stageId) {
        StageProgress::currentStage = stageId;
        MainMenuScene::showStartPopup = true;
        open(createAdventure());
    }
};

TEST_F(AdventureMap, ShowsHowFarThePlayerHasCome) {
    for (int stage = 1; stage <= 13; ++stage) StageProgress::record(stage, stage % 3 + 1);
    lookAt("map", [&] { open(createAdventure()); });
    lookAt("start", [&] { choose(20); });
    lookAt("start_cleared", [&] { choose(3); });
    for (int episode = 2; episode <= 4; ++episode) {
        StageProgress::currentEpisode = episode;
        open(createAdventure());
        look(format("map%d_EN", episode));
    }
    lookAt("story", [&] {
        open(createAdventure());
        tap("Button_story");
    });
    arrange({{"heart", 0}});
    lookAt("no_hearts", [&] { choose(3); });
}

}  // namespace
