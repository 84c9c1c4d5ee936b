#include <cstdlib>

#include "tests/InGame/StagePlayer.h"

using namespace RV;

namespace {

constexpr int kEpisodes = 4, kStages = 60;  // in each

std::string fileOf(int stageId) {
    return format("stage/stage%03d.json", stageId);
}

class Episode : public testing::TestWithParam<int> {};

TEST_P(Episode, EveryStageBegins) {
    for (int id = (GetParam() - 1) * kStages + 1; id <= GetParam() * kStages; ++id) {
        StagePlayer player(fileOf(id));
        ASSERT_NE(currentBoard(), nullptr) << fileOf(id);
        EXPECT_TRUE(player.play(stage().turnCount - 1)) << fileOf(id) << " stands still";
    }
}

INSTANTIATE_TEST_SUITE_P(Road, Episode, testing::Range(1, kEpisodes + 1));

int wished(const char* name, int usual) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : usual;
}

/// ADVENTURE=5 in the environment plays every stage so many times, and prints how it went: the turns and the score of
/// each battle. ADVENTURE_FROM and ADVENTURE_TO choose some stages.
TEST(Road, EveryStageCanBeWon) {
    const int tries = wished("ADVENTURE", 0);
    if (!tries) GTEST_SKIP() << "takes minutes: ask for it with ADVENTURE=5";
    for (int id = wished("ADVENTURE_FROM", 1); id <= wished("ADVENTURE_TO", kEpisodes * kStages); ++id) {
        int wins = 0, turns = 0;
        std::string story;
        for (int seed = 1; seed <= tries; ++seed) {
            StagePlayer player(fileOf(id), seed);
            EXPECT_TRUE(player.play()) << fileOf(id) << " stands still with seed " << seed;
            const bool isWon = player.seen().ends_with("won ");
            wins += isWon;
            turns = stage().turnLimit;
            story += format(" %s%d/%d", isWon ? "" : "-", turns - stage().turnCount, stage().score);
        }
        std::printf("%3d: %d won within %d turns:%s\n", id, wins, turns, story.c_str());
        EXPECT_GT(wins, 0) << fileOf(id);
    }
}

}  // namespace
