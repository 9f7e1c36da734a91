/*
 * Runs 200 rounds of random changes over four windows and stops at the first picture that differs
 * from a fresh one.
 */
#include "tests/engine/canvas/RandomChanges.h"
#include "tests/engine/canvas/CanvasFixture.h"
using namespace engine;

class RandomPictures : public CanvasFixture {};

TEST_F(RandomPictures, AreTheSameAsDrawnAnew)
{
    const char* seed = std::getenv("SEED");
    // SEED chooses another sequence; without it the seed is 1, so ordinary runs repeat the same
    // changes.
    RandomChanges changes(*canvas, {"/windows/inventory", "/windows/craft", "/playground/gallery/widgets", "/playground/gallery/play"}, seed ? unsigned(std::atoi(seed)) : 1);
    LogCapture log(LogLevel::Error);             // windows without their parts log errors
    for (int round = 0; round < 200; round++)
        ASSERT_TRUE(changes.Round()) << "round " << round << ", changes " << changes.done;
    EXPECT_GT(changes.quads, 200u * 300);        // the pictures weren't empty
}
