#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"
#include "game/core/Dependency.h"

namespace core {

struct TimerSetup
{
    std::optional<DateTime> startTime = {};   // none: now
    bool force = false;                       // start anew, even when it runs or has a stored start
    int loops = 1;                            // −1: without end
    bool local = false;                       // go by the device's clock
    TimeSpan tickSpan = {}, loopSpan = {};    // how often onTick is called, and how long a loop lasts; 0: a second
};

// Counts loops of a fixed length in real time, also while the game is closed. It comes from ITimerManager; ask there again after it has completed.
struct ITimer
{
    virtual ~ITimer() = default;
    // Starts the timer, or continues from its stored start. Loops that have run out since then are reported inside this call, or as soon as a
    // server has told the time. If none does so within half a minute, the device's clock is used.
    virtual void Setup(const TimerSetup& setup) = 0;
    // Stops the timer; its stored start stays.
    virtual void Drop() = 0;
    // Any handler may be empty. onTick gets the rest of the loop, which is negative when loops have just run out, and the progress, which falls from 1 to 0.
    virtual void Subscribe(Handler<TimeSpan, float> onTick, Handler<int> onLoopComplete, Handler<> onComplete) = 0;
    virtual void Unsubscribe(Handler<TimeSpan, float> onTick, Handler<int> onLoopComplete, Handler<> onComplete) = 0;
    // While it is paused no handler is called, but the time goes on.
    virtual void Pause(bool pause) = 0;
    // Completes the timer now, and reports that many loops as run out.
    virtual void Complete(int loops) = 0;

    virtual const std::string& Name() const = 0;
    virtual bool IsRunning() const = 0;
    virtual float Progress() const = 0;
    virtual TimeSpan LoopRest() const = 0;
    virtual TimeSpan LoopSpan() const = 0;
    // The start of the present loop.
    virtual DateTime StartTime() const = 0;
};

// Timers by name. They outlast the game's runs: after a restart, call Setup for the same name, and the timer continues.
//     Ref<ITimer> timer = The<ITimerManager>().GetOrCreateTimer("energy_et");
//     timer->Subscribe({}, {this, &Energy::Refill}, {});
//     timer->Setup({.loops = -1, .loopSpan = TimeSpan::FromMinutes(5)});
struct ITimerManager
{
    Event<const std::string&> OnCreateTimer, OnDeleteTimer;

    virtual ~ITimerManager() = default;
    virtual Ref<ITimer> GetOrCreateTimer(const std::string& name) = 0;
    // Throws std::invalid_argument when a timer of that name exists.
    virtual Ref<ITimer> CreateTimer(const std::string& name) = 0;
    virtual Ref<ITimer> GetTimer(const std::string& name) = 0;
    virtual void RemoveTimer(const std::string& name) = 0;
    virtual bool HasTimer(const std::string& name) const = 0;
    // Forgets all timers, and reads those of the present save.
    virtual void Clear() = 0;
};

}
