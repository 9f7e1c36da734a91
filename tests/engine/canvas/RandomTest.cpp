#include "tests/engine/canvas/RandomChanges.h"
#include "engine/storage/Files.h"
#include "tests/engine/canvas/CanvasFixture.h"
using namespace engine;

class RandomPictures : public CanvasFixture {};

TEST_F(RandomPictures, AreThoseFromNothing)
{
    SetContentFolders({"content", "build/made", "tests/content"});
    const char* seed = std::getenv("SEED");
    RandomChanges changes(*canvas, {"/trial/inventory", "/trial/craft", "/gallery", "/gallery-play"}, seed ? unsigned(std::atoi(seed)) : 1);
    LogCapture log(LogLevel::Error);             // torn windows complain
    for (int round = 0; round < 200; round++)
        ASSERT_TRUE(changes.Round()) << "round " << round << ", changes " << changes.done;
    EXPECT_GT(changes.quads, 200u * 300);        // there was something to see
}
