/*
 * Sets raw controls by name, lets frames pass, and reads back what the actions and axes make of
 * them. Edges such as WasPressed are read after RunFrame, whereas axes answer at once. Controls
 * keep their value until they are set again, so both input tests end by letting go of everything.
 */
#include "engine/frame/Frame.h"
#include "engine/input/Device.h"
#include "engine/input/Input.h"
#include "engine/storage/Files.h"
#include <cstdlib>
#include <gtest/gtest.h>

using namespace engine;

TEST(Input, EdgesHoldForOneFrameAlsoWhenTheyCameTogether)
{
    SetControl("key space", 1);
    SetControl("key space", 0);                          // a quick tap between two frames
    RunFrame(0.02f);
    EXPECT_TRUE(WasPressed("Jump"));
    EXPECT_TRUE(WasReleased("Jump"));
    EXPECT_FALSE(IsHeld("Jump"));
    SetControl("key space", 1);
    SetControl("pad x", 1);
    RunFrame(0.02f);
    EXPECT_TRUE(WasPressed("Jump"));
    SetControl("key space", 0);                          // the gamepad still holds it
    RunFrame(0.02f);
    EXPECT_TRUE(IsHeld("Jump"));
    EXPECT_FALSE(WasPressed("Jump") || WasReleased("Jump"));
    ReleaseInput();
    RunFrame(0.02f);
    EXPECT_TRUE(WasReleased("Jump"));
}

TEST(Input, AxesAddUpAndStayInRange)
{
    SetControl("key d", 1);
    SetControl("pad left x", 0.7f);
    EXPECT_EQ(Axis("Horizontal"), 1);
    SetControl("key a", 1);
    // The keys cancel out and the stick remains: 1 + 0.7 - 1 = 0.7.
    EXPECT_NEAR(Axis("Horizontal"), 0.7f, 1e-5);
    // A held axis replaces the sum instead of adding to it.
    HoldAxis("Horizontal", -0.5f);
    EXPECT_EQ(Axis("Horizontal"), -0.5f);
    ReleaseInput();
    EXPECT_EQ(Axis("Horizontal"), 0);
}

TEST(Device, SpeaksTheLanguageOfItsOwner)
{
    const char* before = std::getenv("LANG");
    // Copied, because setenv may overwrite what getenv points to.
    std::string kept = before ? before : "C";
    for (auto [system, language] : {std::pair{"de_DE.UTF-8", "de"}, {"fr", "fr"}, {"C.UTF-8", "en"}, {"", "en"}})
    {
        setenv("LANG", system, 1);
        EXPECT_EQ(ChosenLanguage(), language) << system;
    }
    setenv("LANG", kept.c_str(), 1);
}
