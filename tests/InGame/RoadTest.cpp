#include "Classes/Data/StageProgress.h"
#include "Classes/Util/Json.h"
#include "engine/system/Files.h"
#include "tests/InGame/StagePlayer.h"

using namespace RV;

namespace {

using StageProgress::kEpisodes, StageProgress::kStagesPerEpisode;

class Episode : public testing::TestWithParam<int> {};

/// How often which player wins tells scripts/balance.
TEST_P(Episode, EveryStageCanBeWon) {
    constexpr int kTries = 12;
    for (int id = (GetParam() - 1) * kStagesPerEpisode + 1; id <= GetParam() * kStagesPerEpisode; ++id) {
        const std::string file = format("stage/stage%03d.json", id);
        bool isWon = false;
        for (int seed = 1; seed <= kTries && !isWon; ++seed) {
            StagePlayer player(file, seed);
            ASSERT_TRUE(player.play()) << file << " stands still with seed " << seed;
            isWon = player.seen().ends_with("won ");
        }
        EXPECT_TRUE(isWon) << file;
    }
}

TEST(Road, WhoeverComesLaterIsLedByTheAI) {
    engine::Files::main().addSearchPath("Resources");
    for (int id = 1; id <= StageProgress::kStages; ++id) {
        const std::string file = format("stage/stage%03d.json", id);
        const rapidjson::Document stage = JSON::parse(*engine::Files::main().read(file), file);
        for (const auto& room : stage["rooms"].GetArray()) {
            for (const char* bag : {"r1", "r2", "r3", "r4", "hidden", "randombox"}) {
                const JSON::Value* units = JSON::find(room, bag);
                if (!units) continue;
                for (const auto& unit : units->GetArray()) {
                    const bool isFoe = JSON::getInt(unit, "team") == 2;
                    EXPECT_TRUE(!isFoe || JSON::getInt(unit, "controlType") == 3) << file << ": it would never strike";
                }
            }
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Road, Episode, testing::Range(1, kEpisodes + 1));

}  // namespace
