/*
 * Plays sounds into memory and measures what would be heard. The Sound fixture starts the sound
 * system on such an output; its tests start sounds by name, and Listen alternates a game frame
 * with rendering the same stretch of time. Sound files are read by workers, so a test first waits
 * for a tone before it measures. The later tests do without the fixture and look at a mixer of
 * their own, at the length of a file and at the table of names.
 */
#include "engine/Engine.h"
#include "engine/frame/Task.h"
#include "engine/sound/SoundMixer.h"
#include "engine/sound/Sounds.h"
#include "engine/storage/Files.h"
#include <gtest/gtest.h>

using namespace engine;

// Plays into memory, so that what a player hears can be measured.
class Sound : public testing::Test
{
protected:
    void SetUp() override
    {
        StartSound(SoundOutput::OpenMemory());
        ASSERT_TRUE(CurrentSoundOutput());
        ears.Add<SoundListener>();
    }
    void TearDown() override
    {
        StartSound(nullptr);
        DestroyNow(ears);
    }
    // The loudness (root of the mean square) of the next seconds; files are read meanwhile.
    float Listen(float seconds)
    {
        double sum = 0;
        int count = 0;
        for (float t = 0; t < seconds; t += 0.02f)
        {
            RunFrame(0.02f);
            // 960 pairs of left and right are 0.02 s at 48000 a second, as long as the frame just
            // run, so game and sound keep step.
            float samples[2 * 960];
            CurrentSoundOutput()->Render(samples);
            for (float s : samples) sum += s * s, count++;
        }
        // seconds must be above 0, or there would be no samples to divide by.
        return float(std::sqrt(sum / count));
    }
    // Steps on until something is heard, waiting for the workers after each silent step, and then
    // measures. Returns 0 if 500 steps stay silent, which the callers check for.
    float ListenFromTheFirstTone(float seconds)
    {
        for (int i = 0; i < 500; i++)
        {
            if (Listen(0.02f) > 1e-5f) return Listen(seconds);
            WaitForWorkers();
        }
        return 0;
    }
    // Made anew with the fixture for each test, and not moved by them, so distances count from the
    // origin.
    SceneObject& ears = Create("ears");
};

TEST_F(Sound, HalvesWithEachDoublingOfTheDistance)
{
    SceneObject& fire = Create("fire");
    fire.SetPosition({0, 0, 5});
    PlaySound("Fire", fire);
    float near = ListenFromTheFirstTone(8), levels[2];
    fire.SetPosition({0, 0, 10});
    levels[0] = Listen(8);
    fire.SetPosition({0, 0, 20});
    levels[1] = Listen(8);
    // At 5, 10 and 20 m the levels should be as 1, 0.5 and 0.25. A fire flickers, hence the long
    // measuring of 8 s.
    EXPECT_NEAR(levels[0] / near, 0.5f, 0.06f);
    EXPECT_NEAR(levels[1] / near, 0.25f, 0.03f);
    DestroyNow(fire);
    // Leaves a second for fading out before complete silence is demanded.
    Listen(1);
    EXPECT_EQ(Listen(0.1f), 0) << "a fire that is gone is silent";
}

TEST_F(Sound, OfAThingThatGoesAtOnceComesFromItsPlace)
{
    float levels[2];
    for (const bool isFar : {false, true})
    {
        SceneObject& stone = Create("stone");
        stone.SetPosition({0, 0, isFar ? 80.f : 5.f});
        PlaySound("Ore_Dead", stone);
        // The stone is gone before a frame has run, so the sound has to remember the place by
        // itself.
        DestroyNow(stone);
        levels[isFar] = ListenFromTheFirstTone(0.5f);
        // Lets the near sound run out, so that it isn't measured along with the far one.
        Listen(5);
    }
    EXPECT_GT(levels[1], 0);
    // 80 m is 16 times as far as 5 m, so about 1/16 is expected, well below a quarter.
    EXPECT_LT(levels[1], levels[0] / 4);
}

TEST_F(Sound, LeftOfTheCameraIsLeft)
{
    SceneObject& camera = Create("camera");
    camera.SetAngles({50, 90, 0}); // looks along +x, so +z lies to its left
    ears.Get<SoundListener>()->SetFacing(camera);
    SceneObject& fire = Create("fire");
    fire.SetPosition({0, 0, 8});
    PlaySound("Fire", fire);
    ASSERT_GT(ListenFromTheFirstTone(0.1f), 0);
    float samples[2 * 4800], left = 0, right = 0;
    CurrentSoundOutput()->Render(samples);
    // Samples alternate between left and right; 4800 pairs are 0.1 s.
    for (int i = 0; i < 4800; i++) left += std::abs(samples[2 * i]), right += std::abs(samples[2 * i + 1]);
    EXPECT_GT(left, 2 * right);
    DestroyNow(fire);
    DestroyNow(camera);
}

TEST_F(Sound, VolumesFollowTheSettings)
{
    PlaySound("Music_Explorer");
    ASSERT_GT(ListenFromTheFirstTone(5), 0);
    SetSoundParameter("Volume_Sound", 0);
    // Music has a volume of its own and must go on when that of the other sounds is 0.
    EXPECT_GT(Listen(1), 0);
    SetSoundParameter("Volume_Music", 0);
    Listen(0.1f);
    EXPECT_EQ(Listen(0.5f), 0);
    // Both are put back, so that what runs next doesn't start muted.
    SetSoundParameter("Volume_Sound", 100);
    SetSoundParameter("Volume_Music", 100);
}

TEST_F(Sound, MusicFadesIntoTheNextPiece)
{
    PlaySound("Music_Explorer");
    ASSERT_GT(ListenFromTheFirstTone(6), 0);
    PlaySound("Music_Combat");
    PlaySound("Music_Combat"); // said twice, it goes on
    float least = 1;
    // Twelve stretches of 0.5 s cover the change; the quietest shows whether there was a gap
    // between the pieces.
    for (int i = 0; i < 12; i++) least = std::min(least, Listen(0.5f));
    EXPECT_GT(least, 1e-4f);
    PlaySound("Global_Pause");
    Listen(1);
    EXPECT_EQ(Listen(0.5f), 0);
}

TEST_F(Sound, GivesWayToADanger)
{
    SceneObject& stream = Create("stream");
    SceneObject& bear = Create("bear");
    bear.SetPosition({0, 0, 1e6f}); // unheard, so that only the stream is measured
    PlaySound("Stream", stream);
    float before = ListenFromTheFirstTone(7);                 // its whole length: a stream is never quite even
    PlaySound("VenomBear_Attack_Ability_2", bear);
    float during = before;
    // The attack takes effect once its file has been read, so this waits until the stream has
    // dropped below 60 percent, for at most 500 rounds.
    for (int i = 0; i < 500 && during > before * 0.6f; i++)
    {
        WaitForWorkers();
        during = Listen(0.3f);
    }
    EXPECT_NEAR(Listen(1) / before, 0.5f, 0.2f);
    // Time for the danger to pass and the stream to rise again; then 7 s are measured as at the
    // start, to compare like with like.
    Listen(4);
    EXPECT_NEAR(Listen(7) / before, 1, 0.15f);
    DestroyNow(stream);
    DestroyNow(bear);
}

// As when a fight begins and ends while its music is still read.
TEST(SoundMixing, WhatIsCalledOffBeforeItBeginsEndsNoOtherSoundAndIsNeverHeard)
{
    // All three share the slot "music", where a new action replaces the one before; silence names
    // no sound and so just empties it.
    const SoundAction music{.sound = "explore", .slot = "music"}, alarm{.sound = "defeat", .slot = "music"}, silence{.slot = "music"};
    for (const SoundAction* first : {&music, &silence})
    {
        SoundMixer mixer(SoundOutput::OpenMemory(), Settings<SoundTable>("/sounds"));
        auto listen = [&](int steps) {
            // Takes the highest peak, not the mean, so that even a brief trace of the alarm shows.
            float loudest = 0, samples[2 * 960];
            for (int i = 0; i < steps; i++)
            {
                WaitForWorkers();
                mixer.Update(0.02f);
                mixer.Output().Render(samples);
                for (float s : samples) loudest = std::max(loudest, std::abs(s));
            }
            return loudest;
        };
        mixer.Play(*first, "first", nullptr);
        listen(10);
        mixer.Play(alarm, "alarm", nullptr);
        // Follows the alarm without a step between, so the alarm is called off before it could
        // begin.
        mixer.Play(*first, "first", nullptr);
        const float soon = listen(10);
        // 500 steps are 10 s: a late start of the alarm, or a late end of the music, would show
        // afterwards.
        listen(500);
        const float later = listen(50);
        EXPECT_EQ(soon > 0, first == &music);
        EXPECT_EQ(later > 0, first == &music);
    }
}

// The game also gets sounds from servers.
TEST(SoundFile, IsOnlyAsLongAsWhatIsInIt)
{
    std::string bytes = ReadShippedFile("sounds/calendar-1.ogg"); // of several pages: the last one tells the length, from the first one on
    // In the header of an Ogg page the end position lies at byte 6 and the checksum at byte 22.
    // rfind finds the last page, which runs to the end of the file.
    const size_t page = bytes.rfind("OggS"), length = page + 6, checksum = page + 22;
    bytes.replace(length, 8, "\xff\xff\xff\xff\xff\xff\xff\x7f");
    // The checksum is computed with its own field set to zero. It must fit the changed page, or a
    // reader would drop the page and the false length would go untested.
    bytes.replace(checksum, 4, 4, '\0');
    uint32_t sum = 0;
    for (const char byte : bytes.substr(page))
    {
        sum ^= uint32_t(uint8_t(byte)) << 24;
        for (int bit = 0; bit < 8; bit++) sum = sum << 1 ^ (sum >> 31) * 0x04C11DB7;
    }
    // The lowest byte comes first.
    for (size_t i = 0; i < 4; i++) bytes[checksum + i] = char(sum >> 8 * i);
    DataFolder().Write("endless.ogg", bytes);
    const float seconds = ReadSound(FindShippedFile("sounds/calendar-1.ogg")).Seconds();
    EXPECT_NEAR(ReadSound(DataFolder().Of("endless.ogg")).Seconds(), seconds, 0.1f);
}

TEST(SoundNames, AreWrittenDownAndUnknownOnesLoggedOnce)
{
    SceneObject& bear = Create("bear");
    LogCapture log;
    SoundCapture sounds;
    PlaySound("Steps", bear);
    PlaySound("No_Such_Sound", bear);
    // The unknown name is played with and without a source, yet a single line is logged in all.
    PlaySound("No_Such_Sound");
    PlaySound("");
    EXPECT_EQ(sounds.Count("Steps"), 1);
    EXPECT_EQ(sounds.Sounds().size(), 3u);
    EXPECT_EQ(log.Lines().size(), 1u);
    DestroyNow(bear);
}

TEST(SoundNames, AllPlaySoundsThatExist)
{
    Ref<SoundTable> table = Settings<SoundTable>("/sounds");
    ASSERT_TRUE(table);
    // Each sound that the table names needs at least one copy to play.
    for (const std::string& name : table->Sounds()) EXPECT_FALSE(SoundCopies(name).empty()) << name;
    EXPECT_EQ(table->Find("UI_Win_Open")->actions[0].sound, "window");
    EXPECT_EQ(table->Find("UI_Select")->actions[0].sound, "button");
    EXPECT_EQ(table->Find("Nothing"), nullptr);
}
