/*
 * Tests the frame loop by stepping it by hand with RunFrame and chosen lengths of time. A Diary
 * component appends a word to one shared text for every callback, and Read returns that text and
 * empties it, so each expectation covers only what happened since the last Read. The tests go
 * through the order within a frame, routines, tweens and sequences, the time scale, worker tasks
 * and scenes.
 */
#include "engine/Engine.h"
#include "engine/frame/Task.h"
#include "engine/object/Scenes.h"
#include <gtest/gtest.h>
#include <thread>

using namespace engine;

namespace {

// Writes down what happens to it.
class Diary : public Component
{
public:
    // Static, so it can still be read after the diary that wrote it is gone, and it is shared by
    // all diaries.
    static inline std::string all;
    float value = 0;
    void Write(const std::string& what) { all += (all.empty() ? "" : " ") + what; }
    void SetValue(float v) { value = v; }
    void Ring() { Write("ring"); }
    void Created() override { Write("created"); }
    void Enabled() override { Write("enabled"); }
    void Started() override { Write("started"); }
    void FixedUpdate() override { Write("fixed"); }
    void Update() override { Write("update"); }
    void LateUpdate() override { Write("late"); }
    void Disabled() override { Write("disabled"); }
    void Destroyed() override { Write("destroyed"); }
    Routine Each()
    {
        co_await NextFrame();
        Write("next");
        co_await EndOfFrame();
        Write("end");
    }
    // Switches its own object off and then waits, either on an empty handle or on a condition that
    // is already true. "stayed" appears only if the routine gets past that wait.
    Routine Leave(bool waitsForOther)
    {
        Object().SetActive(false);
        if (waitsForOther) co_await RoutineHandle();
        else co_await Until([] { return true; });
        Write("stayed");
    }
    Routine Work(Task<int> task)
    {
        // An exception thrown on the worker comes out of co_await, so result and error both end up
        // as text.
        try { Write(std::to_string(co_await task)); }
        catch (const std::exception& e) { Write(e.what()); }
    }
};
COMPONENT(Diary)

std::string Read() { return std::exchange(Diary::all, {}); }

class FrameTest : public testing::Test
{
protected:
    // The object is created before SetUp runs, so this drops leftovers of the previous test, such
    // as its "destroyed".
    void SetUp() override { Read(); }
    void TearDown() override { DestroyNow(object); RunFrame(0); }
    SceneObject& object = Create("diary");
};

}

TEST_F(FrameTest, PartsComeInTheirOrder)
{
    Diary& diary = object.Add<Diary>();
    diary.Start(diary.Each());
    // Posted work runs inside the next frame, after "enabled" and ahead of "started".
    Post([] { Diary::all += " posted"; });
    RunFrame(0.02f);
    EXPECT_EQ(Read(), "created enabled posted started update next late end"); // no FixedUpdate before it has started
    RunFrame(0.02f);
    EXPECT_EQ(Read(), "fixed update late");
    // Destroy only takes effect later, so nothing is written yet; TearDown uses DestroyNow
    // instead.
    Destroy(object);
    EXPECT_EQ(Read(), "");
}

TEST_F(FrameTest, ARoutineThatSwitchesItsObjectOffEndsAtTheNextWaitWhateverItWaitsFor)
{
    Diary& diary = object.Add<Diary>();
    for (const bool waitsForOther : {false, true})
    {
        // The first round left the object switched off.
        object.SetActive(true);
        diary.Start(diary.Leave(waitsForOther));
        EXPECT_EQ(Read().find("stayed"), std::string::npos) << waitsForOther;
    }
}

TEST_F(FrameTest, TheNewestTweenOnAPropertyWins)
{
    Diary& diary = object.Add<Diary>();
    Tween old = Animate(&diary, &Diary::SetValue, 0, 100, 1);
    RunFrame(0.1f);
    EXPECT_NEAR(diary.value, 10, 0.01);
    // One repeat, run backwards: 5 to 6 in the first second, back to 5 in the second. Starting it
    // ends the older tween on the same property.
    Animate(&diary, &Diary::SetValue, 5, 6, 1).SetRepeats(1, true);
    EXPECT_FALSE(old.IsRunning());
    RunFrame(1);
    EXPECT_EQ(diary.value, 6);
    RunFrame(1);
    EXPECT_EQ(diary.value, 5);

    Sequence steps;                                      // also when all of them begin in the same frame
    steps.Append(Animate(&diary, &Diary::SetValue, 0, 1, 1)).Append(Animate(&diary, &Diary::SetValue, 1, 2, 1));
    // Ends the whole sequence, including the step whose turn had not come. Halfway from 50 to 60
    // gives the 55 below.
    Animate(&diary, &Diary::SetValue, 50, 60, 1);
    EXPECT_FALSE(steps.IsRunning());
    RunFrame(0.5f);
    EXPECT_EQ(diary.value, 55);
}

TEST_F(FrameTest, TheGamesTimeStandsStillWhileWidgetsGoOn)
{
    Diary& diary = object.Add<Diary>();
    RunFrame(0);
    // NaN is taken as 0, which stops the game's time.
    SetTimeScale(NAN);
    EXPECT_EQ(TimeScale(), 0);
    Animate(&diary, &Diary::SetValue, 0, 10, 1).SetUnscaled();
    Tween call = After(0.5f, &diary, &Diary::Ring);
    Read();
    // A full second passes for the unscaled tween, which reaches 10, but none for the call due
    // after 0.5.
    RunFrame(1);
    SetTimeScale(1);
    EXPECT_EQ(diary.value, 10);
    EXPECT_TRUE(call.IsRunning());
    EXPECT_EQ(Read().find("ring"), std::string::npos);
    RunFrame(0.5f);
    EXPECT_NE(Read().find("ring"), std::string::npos);
}

TEST_F(FrameTest, ASequenceRunsInTurn)
{
    Diary& diary = object.Add<Diary>();
    Sequence().Append(Animate(&diary, &Diary::SetValue, 0, 1, 1).SetRepeats(1, true)).Wait(1).Append(Animate(&diary, &Diary::SetValue, 1, 3, 1)).Call({&diary, &Diary::Ring});
    // Values after each half second: up and back in four steps, then a pause of one second. At 3 s
    // the next tween begins at 1, and it reaches 3 at 4 s.
    float expected[] = {0.5f, 1, 0.5f, 0, 0, 1, 2, 3};
    Read();
    for (float value : expected)
    {
        // Reads before stepping, so the ring may come with the last value or in the frame after
        // the loop, but no earlier.
        EXPECT_EQ(Read().find("ring"), std::string::npos);
        RunFrame(0.5f);
        EXPECT_NEAR(diary.value, value, 0.001);
    }
    RunFrame(0.5f);
    EXPECT_NE(Read().find("ring"), std::string::npos);
}

TEST_F(FrameTest, AWorkersAnswerAndItsErrorsArriveInTheRoutine)
{
    Diary& diary = object.Add<Diary>();
    Task<int> good([] { return 42; }), bad([]() -> int { throw std::runtime_error("broken"); });
    diary.Start(diary.Work(good));
    diary.Start(diary.Work(bad));
    // Waiting here blocks until both workers are done, so a single frame is enough to resume both
    // routines. It also shows that Wait and the routine each receive the same result or error.
    EXPECT_EQ(good.Wait(), 42);
    EXPECT_THROW(bad.Wait(), std::runtime_error);
    RunFrame(0);
    std::string seen = Read();
    EXPECT_NE(seen.find("42"), std::string::npos) << seen;
    EXPECT_NE(seen.find("broken"), std::string::npos) << seen;
}

TEST_F(FrameTest, ASceneComesHidesAndGoes)
{
    SceneTask load = LoadScene("frame-scene");
    EXPECT_FALSE(load.IsDone());
    // The limit turns a load that never finishes into a failed assertion instead of a hang.
    for (int i = 0; i < 1000 && !load.IsDone(); i++)
    {
        RunFrame(0);
        std::this_thread::sleep_for(std::chrono::milliseconds(1)); // a worker reads the file
    }
    Ref<SceneObject> scene = load.Scene();
    ASSERT_TRUE(scene);
    EXPECT_EQ(FindScene("frame-scene"), scene);
    // Lets the scene's first callbacks happen, so that Read can clear them before the switching is
    // checked.
    RunFrame(0);
    Read();
    scene->SetActive(false);
    scene->SetActive(true);
    EXPECT_EQ(Read(), "disabled enabled"); // neither created nor started again
    SceneTask unload = UnloadScene(scene);
    for (int i = 0; i < 10 && !unload.IsDone(); i++) RunFrame(0);
    // A Ref does not keep its object alive: it turns null once the scene is gone.
    EXPECT_FALSE(scene);
    EXPECT_FALSE(FindScene("frame-scene"));
}
