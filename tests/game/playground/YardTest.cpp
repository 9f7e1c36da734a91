#include "engine/canvas/letters/Texts.h"
#include "engine/script/Script.h"
#include "engine/sound/Sounds.h"
#include "game/playground/Yard.h"
#include <fstream>
#include <gtest/gtest.h>

using namespace playground;

struct Told { std::string text; double at; };

static std::string StepsWithoutPictures()
{
    std::ifstream file("tests/scripts/yard.txt");
    std::string steps;
    for (std::string line; std::getline(file, line);)
        if (!line.starts_with("picture")) steps += line + "\n";
    return steps;
}
// Plays the yard's script without a screen, and notes what is told when.
static std::vector<Told> PlayYard(float frame)
{
    LogCapture log(LogLevel::Info);
    SceneObject* scene = LoadObjects("/playground/yard");
    ScriptRunner& player = scene->Add<ScriptRunner>();
    player.PlayText(StepsWithoutPictures(), "yard.txt");
    std::vector<Told> events;
    for (double start = Time(); !player.HasEnded() && Time() - start < 120;)
    {
        RunFrame(frame);
        while (events.size() < log.Lines().size()) events.push_back({log.Lines()[events.size()], Time() - start});
    }
    EXPECT_TRUE(player.HasEnded());
    EXPECT_EQ(player.Status(), 0) << (events.empty() ? "" : events.back().text);
    DestroyNow(*scene);
    RunFrame(0);
    return events;
}

// Walks, blows, bites and falls happen in the same order, and within a second of each other, however long the frames are.
TEST(YardPlayground, TheSameHappensWithLongAndShortFrames)
{
    ReadTexts("/playground/texts/en");
    SoundCapture sounds;
    std::vector<Told> shorter = PlayYard(1 / 60.f), longer = PlayYard(1 / 25.f);
    EXPECT_EQ(sounds.Count("Tree_Fall"), 2);
    ASSERT_EQ(shorter.size(), longer.size());
    for (size_t i = 0; i < shorter.size(); i++)
    {
        EXPECT_EQ(shorter[i].text, longer[i].text);
        EXPECT_NEAR(shorter[i].at, longer[i].at, 1) << shorter[i].text;
    }
}
