/*
 * Moves the clocks and then runs all work of a frame in a fixed order. The clocks change only at
 * the start of RunFrame, so every step of one frame reads the same time. Other parts join through
 * AddToPhase and Post; what these throw is logged here and doesn't end the frame.
 */
#include "engine/frame/Frame.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Schedule.h"
#include "engine/object/World.h"
#include <mutex>

namespace engine {

static double now = 0, unscaledNow = 0;
static int64_t fixedSteps = 0;
static float delta = 0, unscaledDelta = 0, scale = 1;
static int frames = 0;
float DeltaTime() { return delta; }
double Time() { return now; }
float TimeScale() { return scale; }
void SetTimeScale(float value) { scale = value > 0 ? value : 0; } // 0 also for NaN, after which no clock would ever go again
float UnscaledDeltaTime() { return unscaledDelta; }
double UnscaledTime() { return unscaledNow; }
int FrameCount() { return frames; }

static std::vector<void (*)()> phases[int(Phase::Count)];
// Don't call this from work of the same phase: push_back may move the list while RunPhase goes
// through it.
void AddToPhase(Phase phase, void (*work)()) { phases[int(phase)].push_back(work); }
static void RunPhase(Phase phase)
{
    for (auto work : phases[int(phase)])
        try { work(); }
        catch (...) { LogFailure(LifeMark{}, "a part of the frame"); }
}

static std::vector<std::function<void()>> posted;
static std::mutex postedLock;
void Post(std::function<void()> action)
{
    std::lock_guard guard(postedLock);
    posted.push_back(std::move(action));
}
static void RunPosted()
{
    // The list is taken under the lock but run without it. An action can therefore call Post
    // itself without blocking on the mutex, and what it posts runs in the next frame.
    std::vector<std::function<void()>> actions;
    {
        std::lock_guard guard(postedLock);
        actions.swap(posted);
    }
    for (auto& action : actions)
        try { action(); }
        catch (...) { LogFailure(LifeMark{}, "posted action"); }
}

void RunFrame(float seconds)
{
    frames++;
    unscaledDelta = seconds;
    unscaledNow += seconds;
    delta = seconds * scale;
    now += delta;

    BeginRoutines();
    // Steps are counted and multiplied, so rounding errors don't add up, and the small tolerance
    // keeps a step that is just due from slipping a frame. When the time goes from 0 to 0.05, the
    // steps at 0.02 and 0.04 run and the one at 0.06 waits. A long frame runs all that it missed,
    // and at scale 0 none becomes due.
    for (; (fixedSteps + 1) * 0.02 <= now + 1e-4; fixedSteps++)
    {
        World::Run(Callback::FixedUpdate);
        RunPhase(Phase::Physics);
        ResumeRoutines(Moment::FixedStep);
    }
    RunPosted();
    World::StartPending();
    RunPhase(Phase::Navigation);
    World::Run(Callback::Update);
    ResumeRoutines(Moment::Time);
    RunTweens(delta, unscaledDelta);
    RunPhase(Phase::Animation);
    World::Run(Callback::LateUpdate);
    RunPhase(Phase::Drawing);
    ResumeRoutines(Moment::EndOfFrame);
    World::DestroyDoomed();
}

void TellPaused(bool paused)
{
    if (paused) World::TellAll(WritesPaused, [](Component& c) { c.Paused(true); });
    else World::TellAll(WritesPaused, [](Component& c) { c.Paused(false); });
}
void TellFocusChanged(bool focused)
{
    if (focused) World::TellAll(WritesFocus, [](Component& c) { c.FocusChanged(true); });
    else World::TellAll(WritesFocus, [](Component& c) { c.FocusChanged(false); });
}
void TellQuitting()
{
    World::TellAll(WritesQuitting, [](Component& c) { c.Quitting(); });
}
void StartEngine()
{
    StartClasses();
}

}
