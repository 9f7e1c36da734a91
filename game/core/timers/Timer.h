#pragma once
#include "game/core/timers/ITimerManager.h"
#include "game/core/times/ITimeManager.h"

namespace core {

// Why a timer calls its manager: its start has moved, or it has completed.
enum class ChangeTypes { Update = 1, Complete = 2 };

class Timer : public Mortal, public ITimer
{
public:
    Timer(Ref<ITimeManager> timeProvider, std::string name, DateTime startTime, Handler<ChangeTypes, Timer&> onChange)
        : _timeProvider(timeProvider), _name(std::move(name)), _startTime(startTime), _onChange(onChange) {}

    void Setup(const TimerSetup& setup) override;
    void Drop() override;
    void Subscribe(Handler<TimeSpan, float> onTick, Handler<int> onLoopComplete, Handler<> onComplete) override;
    void Unsubscribe(Handler<TimeSpan, float> onTick, Handler<int> onLoopComplete, Handler<> onComplete) override;
    void Pause(bool pause) override { _pause = pause; }
    void Complete(int loops) override;
    // Called when the manager has removed it. Its changes are no longer stored.
    void Dispose();

    const std::string& Name() const override { return _name; }
    bool IsRunning() const override { return _tick.IsRunning(); }
    float Progress() const override { return float(LoopRest() / _loopSpan); }
    TimeSpan LoopRest() const override { return _loopSpan - _passed; }
    TimeSpan LoopSpan() const override { return _loopSpan; }
    DateTime StartTime() const override { return _startTime; }

private:
    void Tick();
    void ReadClock();
    void FinishLoops(int loops);
    void Finish();
    DateTime Now() const { return _timeProvider ? _timeProvider->Time(_setup.local) : _startTime + _passed; }

    Ref<ITimeManager> _timeProvider;
    std::string _name;
    DateTime _startTime;                      // of the present loop; the smallest date before a new timer's first Setup
    Handler<ChangeTypes, Timer&> _onChange;
    TimerSetup _setup;
    TimeSpan _loopSpan = TimeSpan::FromSeconds(1);
    int _currentLoop = 0;
    TimeSpan _passed;                         // the part of the loop that was over at the last tick
    Tween _tick;
    bool _pause = false;
    Event<TimeSpan, float> _onTick;
    Event<int> _onLoopComplete;
    Event<> _onComplete;
};

}
