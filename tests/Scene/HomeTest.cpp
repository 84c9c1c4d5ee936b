#include "Classes/Data/AttendanceInfo.h"
#include "Classes/Data/SeasonInfo.h"
#include "Classes/Scene/Home/TesselLeagueMainScene.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

struct HomeTest : ScreenTest {
    HomeTest() { ask(Req::TesselLeague::info); }

    /// Without what comes up by itself.
    void openCalm() {
        AttendanceInfo::getInstance()->day = 0;
        SeasonInfo::getInstance()->frontPopups.clear();
        open(createTesselLeagueMain());
    }
};

TEST_F(HomeTest, TheScreenCanBeRead) {
    lookAt("home", [&] { openCalm(); });
}

}  // namespace
