/*
 * Plays short scripts in a ScriptRunner and checks how they end: 0 when they run through or quit,
 * 1 after an error, with a message that names script, line and step.
 */
#include "engine/Engine.h"
#include "engine/script/Script.h"
#include <gtest/gtest.h>

using namespace engine;

// Gives the script at most 100 frames of 0.1 s by default, thus 10 s, and returns -1 if it hasn't
// ended by then.
static int Play(const char* text, int frames = 100)
{
    SceneObject& object = Create("script");
    ScriptRunner& runner = object.Add<ScriptRunner>();
    runner.PlayText(text, "test");
    while (!runner.HasEnded() && frames--) RunFrame(0.1f);
    int status = runner.HasEnded() ? runner.Status() : -1;
    DestroyNow(object);
    return status;
}

TEST(Script, StepsRunInTurnAndFailuresSayWhere)
{
    double before = UnscaledTime();
    // The two waits make 1 s; quit then ends it before the long wait.
    EXPECT_EQ(Play("# a note\nwait 0.5\n\nwait 0.5\nquit\nwait 1000"), 0);
    EXPECT_NEAR(UnscaledTime() - before, 1, 0.2);

    struct { const char* script; const char* message; } slips[] = {
        {"wait 0.1\nwait long", "test:2: wait long: \"long\" is no number"},
        {"wait", "test:1: it reads: wait SECONDS"},
        {"jump 3", "test:1: there is no step \"jump\""},
        {"press Jmup", "test:1: press Jmup: there is no such button"},
        {"expect btnStart New game", "test:1: expect btnStart New game: "},
    };
    for (auto& slip : slips)
    {
        LogCapture log;
        EXPECT_EQ(Play(slip.script), 1);
        EXPECT_TRUE(log.Has(slip.message)) << slip.message;
    }
}

TEST(Script, AnErrorInTheGameEndsItToo)
{
    LogCapture log;
    // Posted, not logged at once, so that the error falls into the script's first wait.
    Post([] { LogError("the bridge has no ground"); });
    EXPECT_EQ(Play("wait 0.1\nwait 1000"), 1);
    EXPECT_TRUE(log.Has("test:1: wait 0.1: there was an error"));
    EXPECT_EQ(Play("wait 0.1"), 0) << "errors before a script aren't its own";
}
