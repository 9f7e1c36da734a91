/*
 * Runs a small scene with one listener and several sounding things, and checks from the captured
 * sounds who is heard, how far apart in time, and that the shared random numbers stay untouched.
 * It then silences the near things and moves the listener to a far one.
 */
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/object/Content.h"
#include "engine/sound/Sounds.h"
#include "tests/Fresh.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(NearbySounds, AreHeardOneAtATimeByWhoeverIsNear)
{
    // Saw is 5 away and Chisel 8, both within 20; Trolley at 40 is too far.
    SceneObject& place = *LoadObjectsFrom(R"({ "name": "Place", "children": [
        { "name": "Listener", "NearbySounds": { "_farthest": 20, "_shortestPause": 8, "_longestPause": 14, "_silence": 30 } },
        { "name": "Saw", "position": [5, 0, 0], "SoundingThing": { "_sound": "WoodBench_Work" } }, { "name": "Chisel", "position": [0, 0, 8], "SoundingThing": { "_sound": "StoneBench_Work" } },
        { "name": "Resting", "active": false, "SoundingThing": { "_sound": "WaterBench_Work" } }, { "name": "Mute", "SoundingThing": {} },
        { "name": "Trolley", "position": [40, 0, 0], "SoundingThing": { "_sound": "Trolley_Start" } } ] })", "/test");
    const Random before = SharedRandom();
    SoundCapture sounds;
    // 1200 frames of half a second make ten minutes.
    for (int i = 0; i < 1200; i++)
        RunFrame(0.5f);
    EXPECT_EQ(sounds.Count("WoodBench_Work") + sounds.Count("StoneBench_Work"), int(sounds.Sounds().size()));
    EXPECT_GT(sounds.Count("WoodBench_Work"), 5);
    EXPECT_GT(sounds.Count("StoneBench_Work"), 5);
    // Only two things are heard, so among three sounds in a row one thing comes twice. Its own
    // silence of 30 therefore lies between the first and the third.
    for (size_t i = 2; i < sounds.Sounds().size(); i++)
    {
        EXPECT_GE(sounds.Sounds()[i].time - sounds.Sounds()[i - 1].time, 8);
        EXPECT_GE(sounds.Sounds()[i].time - sounds.Sounds()[i - 2].time, 30);
    }
    EXPECT_EQ(SharedRandom(), before) << "places are generated from it";

    place.FindPart("Saw")->SetActive(false);
    place.FindPart("Chisel")->SetActive(false);
    for (int i = 0; i < 60; i++)
        RunFrame(0.5f);
    // From x = 30 the trolley is 10 away and within hearing.
    place.FindPart("Listener")->SetPosition({30, 0, 0});
    RunFrame(0.5f);
    RunFrame(0.5f);
    EXPECT_EQ(sounds.Count("Trolley_Start"), 1) << "after a silence, whoever comes near is heard at once";
    DestroyNow(place);
}

}
