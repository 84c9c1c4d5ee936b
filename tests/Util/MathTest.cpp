/*
 * Pins the random numbers and the angle helpers to exact results. The generator is shared state,
 * so each random test seeds it before drawing; the same seed must give the same sequence,
 * including its rounding to single precision.
 */
#include <gmock/gmock.h>

#include <list>

#include "Classes/Util/kxMath.h"

using namespace testing;

namespace {

/// Its first draw is so high that it rounds to exactly 1.
constexpr long kSeedOfOne = 14784396;

template <class Draw>
auto draws(long seed, int count, Draw draw) {
    // Seeding also sets callCount back to zero, which is why twelve draws are later counted as
    // exactly 12.
    kx::setSeed(seed);
    // The type is taken without calling draw, so no number of the sequence is lost here.
    std::vector<decltype(draw())> result;
    while (count-- > 0) result.push_back(draw());
    return result;
}

TEST(Random, EveryDeviceDrawsTheSame) {
    EXPECT_THAT(draws(5489, 3, kx::getRandomValue), ElementsAre(3499211612u, 581869302u, 3890346734u));
    EXPECT_THAT(draws(42, 12, [] { return kx::random(1, 6); }), ElementsAre(3, 5, 6, 2, 5, 5, 4, 4, 2, 3, 2, 1));
    EXPECT_EQ(kx::callCount, 12);
    // So wide a range shows each rounding to single precision.
    EXPECT_THAT(draws(42, 4, [] { return kx::random(-1000000, 16000001); }),
                ElementsAre(5367182, 12541231, 15162143, 2118391));
}

TEST(Random, HighestDrawGivesTheEndOfTheRange) {
    EXPECT_EQ(draws(kSeedOfOne, 1, kx::getRandom_0_1)[0], 1.0f);
    EXPECT_EQ(draws(kSeedOfOne, 1, [] { return kx::random(3, 7); })[0], 7);
    EXPECT_EQ(draws(kSeedOfOne, 1, [] { return kx::random(7, 3); })[0], 3);
    EXPECT_EQ(draws(kSeedOfOne, 1, [] { return kx::random_max(4); })[0], 4);
}

TEST(Random, EndsComeHalfAsOften) {
    const auto drawn = draws(1, 10000, [] { return kx::random(0, 2); });
    // The counts fit a draw from 0 to 2 rounded to the nearest number: 0 gets the quarter below
    // 0.5, and 1 the half between 0.5 and 1.5.
    EXPECT_NEAR(std::count(drawn.begin(), drawn.end(), 0), 2500, 200);
    EXPECT_NEAR(std::count(drawn.begin(), drawn.end(), 1), 5000, 200);
}

TEST(Random, ListsGiveOneOrLoseIt) {
    std::list<int> list{4, 8, 15};
    kx::setSeed(kSeedOfOne);
    EXPECT_EQ(kx::random_value(list), 15);
    kx::setSeed(kSeedOfOne);
    EXPECT_EQ(kx::random_slice(list), 15);
    EXPECT_THAT(list, ElementsAre(4, 8));

    list = {7};
    EXPECT_EQ(kx::random_slice(list), 7);
    // A list of one still costs a draw. An empty list costs none: it logs the function's name and
    // returns 0.
    EXPECT_EQ(kx::callCount, 2);
    internal::CaptureStderr();
    EXPECT_EQ(kx::random_slice(list), 0);
    EXPECT_EQ(kx::random_value(list), 0);
    EXPECT_THAT(internal::GetCapturedStderr(), AllOf(HasSubstr("function:random_slice"), HasSubstr("random_value")));
    EXPECT_EQ(kx::callCount, 2);
}

TEST(Degree, TurnsClockwiseFromTheRight) {
    const std::pair<engine::Vec2, float> cases[] = {
        {{1, 0}, 0}, {{0, -3}, 90}, {{-2, 0}, 180}, {{0, 1}, 270}, {{0, 0}, 90}, {{5, -5}, 45}, {{5, 5}, 315},
    };
    // Both points are shifted by 10, so the angle must come from their difference. With y pointing
    // up, {0, -3} lies below and gives 90.
    for (const auto& [way, degree] : cases)
        EXPECT_NEAR(kx::getDegree({10, 10}, way + engine::Vec2{10, 10}), degree, 1e-4);
    // Here the product of the two unit vectors comes out above 1.
    for (float x = 0.1f; x < 9; x += 0.1f) EXPECT_NEAR(kx::getDegreeOfTwoVector({x, 0.7f}, {x, 0.7f}), 0, 0.05f) << x;
}

}  // namespace
