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
    EXPECT_NEAR(Axis("Horizontal"), 0.7f, 1e-5);
    HoldAxis("Horizontal", -0.5f);
    EXPECT_EQ(Axis("Horizontal"), -0.5f);
    SetInputOn(false);
    EXPECT_EQ(Axis("Horizontal"), 0);
    SetControl("key d", 1);                              // nothing comes in meanwhile
    SetInputOn(true);
    EXPECT_EQ(Axis("Horizontal"), 0);
}

TEST(Input, SeveralFingersKeepApart)
{
    TouchDown(1, {10, 10});
    TouchDown(2, {50, 50});
    RunFrame(0.02f);
    TouchMoved(2, {55, 50});
    TouchMoved(2, {60, 50});
    TouchUp(1);
    RunFrame(0.02f);
    auto touches = Touches();
    ASSERT_EQ(touches.size(), 2u);
    EXPECT_TRUE(touches[0].ended);
    EXPECT_EQ(touches[1].delta, (Vector2{10, 0}));
    EXPECT_EQ(touches[1].start, (Vector2{50, 50}));
    RunFrame(0.02f);
    ASSERT_EQ(Touches().size(), 1u);
    EXPECT_EQ(Touches()[0].delta, (Vector2{}));
    TouchUp(2);
    RunFrame(0.02f);
    RunFrame(0.02f);
    EXPECT_TRUE(Touches().empty());
}

TEST(Device, SpeaksTheLanguageOfItsOwner)
{
    const char* before = std::getenv("LANG");
    std::string kept = before ? before : "C";
    for (auto [system, language] : {std::pair{"de_DE.UTF-8", "de"}, {"fr", "fr"}, {"C.UTF-8", "en"}, {"", "en"}})
    {
        setenv("LANG", system, 1);
        EXPECT_EQ(ChosenLanguage(), language) << system;
    }
    setenv("LANG", kept.c_str(), 1);
}
