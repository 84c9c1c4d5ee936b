#include "tests/InGame/StagePlayer.h"

using namespace RV;

namespace {

constexpr int kEpisodes = 4, kStages = 60;  // in each

class Episode : public testing::TestWithParam<int> {};

/// How often which player wins tells scripts/balance.
TEST_P(Episode, EveryStageCanBeWon) {
    constexpr int kTries = 12;
    for (int id = (GetParam() - 1) * kStages + 1; id <= GetParam() * kStages; ++id) {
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

INSTANTIATE_TEST_SUITE_P(Road, Episode, testing::Range(1, kEpisodes + 1));

}  // namespace
