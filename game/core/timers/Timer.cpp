/*
 * Counts loops by comparing the start of the present loop with the clock. Setup starts a repeating
 * Tick, which reads the time that has passed, turns it into whole loops and moves the start on by
 * them. Changes go to the owner through _onChange before the subscribers hear of the loops or the
 * completion.
 */
#include "game/core/timers/Timer.h"
#include "game/core/times/Age.h"

namespace core {

void Timer::Setup(const TimerSetup& setup)
{
    if (IsRunning() && !setup.force)
        return;
    _tick.Stop();
    _setup = setup;
    auto orSecond = [](TimeSpan span) { return span == TimeSpan() ? TimeSpan::FromSeconds(1) : span; };
    _loopSpan = orSecond(setup.loopSpan);
    _pause = false;
    _currentLoop = 0;
    _passed = {};
    // A start given to the constructor wins over setup.startTime unless force is set.
    if (setup.force || _startTime == DateTime())
        _startTime = setup.startTime.value_or(Now());
    _onChange(ChangeTypes::Update, *this);
    _tick = Every(float(orSecond(setup.tickSpan).TotalSeconds()), this, &Timer::Tick).SetUnscaled();
    Tick();
}
void Timer::Drop()
{
    _pause = false;
    _tick.Stop();
}
void Timer::Dispose()
{
    _name.clear();
    _timeProvider = nullptr;
    _onChange = {};
}

void Timer::Subscribe(Handler<TimeSpan, float> onTick, Handler<int> onLoopComplete, Handler<> onComplete)
{
    _onTick.Add(onTick);
    _onLoopComplete.Add(onLoopComplete);
    _onComplete.Add(onComplete);
}
void Timer::Unsubscribe(Handler<TimeSpan, float> onTick, Handler<int> onLoopComplete, Handler<> onComplete)
{
    _onTick.Remove(onTick);
    _onLoopComplete.Remove(onLoopComplete);
    _onComplete.Remove(onComplete);
}

void Timer::Tick()
{
    if (_pause)
        return;
    ReadClock();
    // With loops of 5 minutes and 12 minutes passed this gives 2; FinishLoops then moves the start
    // on by 10 minutes and leaves 2 in _passed. If only 1 loop remains, the clamp below cuts the 2
    // to 1.
    int64_t passed = _passed.Ticks() / _loopSpan.Ticks();
    int64_t remaining = _setup.loops < 0 ? INT_MAX : _setup.loops - _currentLoop;
    int loops = int(std::clamp<int64_t>(passed, 0, remaining));
    if (_setup.loops >= 0)
        _currentLoop += loops;
    // Raised before FinishLoops takes the finished loops off _passed, so in that example the rest
    // is 5 - 12 = -7 minutes.
    _onTick.Raise(LoopRest(), Progress());
    FinishLoops(loops);
    // An endless timer never gets here: its _currentLoop stays 0 while loops is negative.
    if (_currentLoop == _setup.loops)
        Finish();
}
void Timer::ReadClock()
{
    if (!_timeProvider)
        return;
    DateTime before = _startTime;
    if (_setup.local)
    {
        DateTime now = Now();
        ClampToNow(_startTime, now);
        _passed = now - _startTime;
    }
    else if (std::optional<TimeSpan> passed = _timeProvider->Passed(_startTime))
        _passed = std::max(*passed, TimeSpan());
    // The kind is compared as well, because Passed tells by it whether the device or a server gave
    // the start.
    if (_startTime != before || _startTime.Kind() != before.Kind())
        _onChange(ChangeTypes::Update, *this);
}
void Timer::Complete(int loops)
{
    _pause = true;
    FinishLoops(loops);
    // Replaces the start that FinishLoops has moved on, so the Complete change carries the moment
    // of completion.
    _startTime = Now();
    _passed = {};
    Finish();
}
void Timer::FinishLoops(int loops)
{
    if (loops <= 0)
        return;
    _startTime += TimeSpan(_loopSpan.Ticks() * loops);
    _passed -= TimeSpan(_loopSpan.Ticks() * loops);
    _onChange(ChangeTypes::Update, *this);
    _onLoopComplete.Raise(loops);
}
void Timer::Finish()
{
    _onChange(ChangeTypes::Complete, *this);
    _onComplete.Raise();
}

}
