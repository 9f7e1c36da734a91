#include "game/core/timers/Timer.h"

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
    _currentTime = Now();
    if (setup.force || _startTime == DateTime())
        _startTime = setup.startTime.value_or(_currentTime);
    else
        _startTime = std::min(_startTime, _currentTime); // the device's clock may have been ahead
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
    DateTime before = std::exchange(_currentTime, Now());
    if (_startTime > _currentTime && _startTime <= before)
        _startTime = _currentTime; // the clock was set back in the middle of the loop
    int64_t passed = (_currentTime - _startTime).Ticks() / _loopSpan.Ticks();
    int64_t remaining = _setup.loops < 0 ? INT_MAX : _setup.loops - _currentLoop;
    int loops = int(std::clamp<int64_t>(passed, 0, remaining));
    if (_setup.loops >= 0)
        _currentLoop += loops;
    _onTick.Raise(LoopRest(), Progress());
    FinishLoops(loops);
    if (_currentLoop == _setup.loops)
        Finish();
}
void Timer::Complete(int loops)
{
    _pause = true;
    FinishLoops(loops);
    _startTime = Now();
    Finish();
}
void Timer::FinishLoops(int loops)
{
    if (loops <= 0)
        return;
    _startTime += TimeSpan(_loopSpan.Ticks() * loops);
    _onChange(ChangeTypes::Update, *this);
    _onLoopComplete.Raise(loops);
}
void Timer::Finish()
{
    _onChange(ChangeTypes::Complete, *this);
    _onComplete.Raise();
}

}
