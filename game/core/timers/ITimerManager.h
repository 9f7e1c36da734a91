#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"
#include "game/core/Dependency.h"

namespace core {

struct TimerSetup
{
    std::optional<DateTime> startTime = {};   // none: now
    bool force = false;                       // start anew, also when it runs or has a stored start
    int loops = 1;                            // −1: without end
    bool local = false;                       // by the device's clock
    TimeSpan tickSpan = {}, loopSpan = {};    // 0: a second
};

// Counts loops of a fixed length in real time, also while the game is closed. Get it from ITimerManager; ask there again once it is complete.
struct ITimer
{
    virtual ~ITimer() = default;
    // Starts it, or goes on from its stored start: loops that ran out meanwhile are counted inside this call, or as soon as a server
    // has told the time. When none answers within half a minute, the device's clock has to do.
    virtual void Setup(const TimerSetup& setup) = 0;
    // Stops it; its start stays.
    virtual void Drop() = 0;
    // Handlers may be none. The progress falls from 1 to 0; the rest of the loop is negative when some have just run out.
    virtual void Subscribe(Handler<TimeSpan, float> onTick, Handler<int> onLoopComplete, Handler<> onComplete) = 0;
    virtual void Unsubscribe(Handler<TimeSpan, float> onTick, Handler<int> onLoopComplete, Handler<> onComplete) = 0;
    // Nothing is told meanwhile, but time goes on.
    virtual void Pause(bool pause) = 0;
    // Finishes it now, as if so many loops had run out.
    virtual void Complete(int loops) = 0;

    virtual const std::string& Name() const = 0;
    virtual bool IsRunning() const = 0;
    virtual float Progress() const = 0;
    virtual TimeSpan LoopRest() const = 0;
    virtual TimeSpan LoopSpan() const = 0;
    // Of the loop that runs.
    virtual DateTime StartTime() const = 0;
};

// Timers by name. They outlast the game's runs: after a restart, set up the same name and it goes on.
//     Ref<ITimer> timer = The<ITimerManager>().GetOrCreateTimer("energy_et");
//     timer->Subscribe({}, {this, &Energy::Refill}, {});
//     timer->Setup({.loops = -1, .loopSpan = TimeSpan::FromMinutes(5)});
struct ITimerManager
{
    Event<const std::string&> OnCreateTimer, OnDeleteTimer;

    virtual ~ITimerManager() = default;
    virtual Ref<ITimer> GetOrCreateTimer(const std::string& name) = 0;
    // Throws std::invalid_argument when there is one of that name.
    virtual Ref<ITimer> CreateTimer(const std::string& name) = 0;
    // None when there is none.
    virtual Ref<ITimer> GetTimer(const std::string& name) = 0;
    virtual void RemoveTimer(const std::string& name) = 0;
    virtual bool HasTimer(const std::string& name) const = 0;
    // Forgets all timers, and takes up those of the save that is there now.
    virtual void Clear() = 0;
};

}
