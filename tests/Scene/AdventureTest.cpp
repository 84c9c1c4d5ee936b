#include "Classes/Data/StageProgress.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

struct AdventureMap : ScreenTest {
    AdventureMap() { StageProgress::currentEpisode = 0; }
};

TEST_F(AdventureMap, ShowsHowFarThePlayerHasCome) {
    for (int stage = 1; stage <= 13; ++stage) StageProgress::record(stage, stage % 3 + 1);
    lookAt("map", [&] { open(createAdventure()); });
}

}  // namespace
