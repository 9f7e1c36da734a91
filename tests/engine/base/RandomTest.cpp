/*
 * Checks the random generator: equal seeds and copied states repeat the same draws, ranges keep to
 * their ends, and SmoothNoise changes gently without touching the shared generator.
 */
#include "engine/base/Random.h"
#include <gtest/gtest.h>
#include <limits>
#include <set>

using namespace engine;

TEST(Random, StateIsWholeAndSeedsDiffer)
{
    Random random(5), same(5);
    for (int i = 0; i < 10; i++) EXPECT_EQ(random.Value(), same.Value());
    // A copy holds the whole state, so putting it back makes the next draw repeat.
    Random saved = random;
    float next = random.Value();
    random = saved;
    EXPECT_EQ(random.Value(), next);

    std::set<float> firsts;
    for (int seed = -500; seed < 500; seed++) firsts.insert(Random(seed).Value());
    EXPECT_GT(firsts.size(), 990u);
    EXPECT_LT(*firsts.begin(), 0.01f); // neighbouring seeds are spread over the whole range
    EXPECT_GT(*firsts.rbegin(), 0.99f);
    EXPECT_NE(Random(), Random());
}

TEST(Random, RangesReachBothEndsAndNoFurther)
{
    Random random(1);
    // The first bound can be drawn and the second can't, in either direction: (6, 3) gives 4, 5
    // and 6. Equal bounds give that number.
    struct { int from, to; std::set<int> all; } cases[] = {{3, 6, {3, 4, 5}}, {6, 3, {4, 5, 6}}, {-2, 0, {-2, -1}}, {4, 4, {4}}};
    for (auto& [from, to, all] : cases)
    {
        std::set<int> drawn;
        for (int i = 0; i < 200; i++) drawn.insert(random.Range(from, to));
        EXPECT_EQ(drawn, all);
    }
    int least = 0, most = 0;
    for (int i = 0; i < 1000; i++)
    {
        // The width of this range doesn't fit into an int, so a plain subtraction would overflow.
        int value = random.Range(INT_MIN, INT_MAX);
        least = std::min(least, value), most = std::max(most, value);
        for (auto [a, b] : {std::pair(-1.5f, 2.5f), {2.5f, -1.5f}, {0.1f, 0.1f}})
        {
            float drawn = random.Range(a, b);
            EXPECT_TRUE(drawn >= std::min(a, b) && drawn <= std::max(a, b)) << drawn;
        }
        // Leaves a little room for rounding.
        EXPECT_LE(Length(random.InsideUnitCircle()), 1.000001f);
    }
    EXPECT_LT(least, INT_MIN / 2);
    EXPECT_GT(most, INT_MAX / 2);
}

TEST(Random, NoiseIsSmoothAndDrawsNothing)
{
    // A copy to compare at the end: it would differ if the noise had drawn a number.
    Random before = SharedRandom();
    float least = 1, most = 0;
    // The steps aren't whole, so points between whole coordinates are sampled too, on both sides
    // of zero.
    for (float x = -40; x < 40; x += 0.13f)
        for (float y = 1000; y < 1040; y += 0.17f)
        {
            float here = SmoothNoise(x, y);
            least = std::min(least, here), most = std::max(most, here);
            ASSERT_NEAR(SmoothNoise(x + 0.01f, y), here, 0.03f) << x << " " << y;
            ASSERT_NEAR(SmoothNoise(x, y + 0.01f), here, 0.03f) << x << " " << y;
        }
    EXPECT_TRUE(least >= 0 && least < 0.15f) << least;
    EXPECT_TRUE(most <= 1 && most > 0.85f) << most;
    EXPECT_EQ(SharedRandom(), before);
}
