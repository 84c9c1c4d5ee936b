/*
 * Lets AutoPlay fight whole battles and compares the text in which they end: the same seed must
 * end alike at other frame rates and with other lengths of motions.
 */
#include <cstdlib>

#include "Classes/InGame/Rules/EnemyAI.h"
#include "tests/InGame/AutoPlay.h"
#include "tests/InGame/CastStage.h"

using namespace RV;

namespace {

std::string fight(int seed, int framesPerSecond) {
    // Seeds run through the moves 1 to 5: seed 7 fights with move 3.
    EnemyAI::currentMove = static_cast<EnemyAI::Move>(seed % 5 + 1);
    return AutoPlay(cast::stageFor(seed), seed, framesPerSecond).play();
}

/// SOAK=500 in the environment fights so many.
int battles() {
    const char* wanted = std::getenv("SOAK");
    return wanted ? std::atoi(wanted) : 12;
}

class Soak : public testing::TestWithParam<int> {};

TEST_P(Soak, EndsAlikeAtEveryFrameRate) {
    const std::string end = fight(GetParam(), 60);
    RecordProperty("end", end);
    for (const int rate : {20, 7}) EXPECT_EQ(fight(GetParam(), rate), end) << rate << " frames a second";
}

TEST_P(Soak, EndsAlikeHoweverLongMotionsTake) {
    const std::string end = fight(GetParam(), 20);
    for (const int seed : {1, 2}) {
        // No two tests share a motion seed, and none gets 0: 3 gives 7 and 8, 4 gives 9 and 10.
        BattleTest::motionSeed = 2 * GetParam() + seed;
        EXPECT_EQ(fight(GetParam(), 20), end);
    }
    // The seed is static and would otherwise stay set for the tests that follow.
    BattleTest::motionSeed = 0;
}

INSTANTIATE_TEST_SUITE_P(Seed, Soak, testing::Range(0, battles()));

}  // namespace
