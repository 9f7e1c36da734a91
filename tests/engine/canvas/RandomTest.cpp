#include "tests/engine/canvas/RandomChanges.h"
#include "tests/engine/canvas/CanvasFixture.h"
using namespace engine;

class RandomPictures : public CanvasFixture {};

TEST_F(RandomPictures, AreThoseFromNothing)
{
    const char* seed = std::getenv("SEED");
    RandomChanges changes(*canvas, {"/windows/inventory", "/windows/craft", "/playground/gallery/widgets", "/playground/gallery/play"}, seed ? unsigned(std::atoi(seed)) : 1);
    LogCapture log(LogLevel::Error);             // torn windows complain
    for (int round = 0; round < 200; round++)
        ASSERT_TRUE(changes.Round()) << "round " << round << ", changes " << changes.done;
    EXPECT_GT(changes.quads, 200u * 300);        // there was something to see
}
